#include "equipment/equipment_panel.h"

#include <QHBoxLayout>

#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "equipment/equipment_fields.h"
#include "equipment/equipment_layout.h"
#include "equipment/equipment_report.h"
#include "equipment/no_answer.h"
#include "orva/values/orva_tables.h"
#include "orva/values/stored_parameters.h"

static constexpr std::pair<const char*, StagedBy> StagingButtons[] = {
    {Equip::SensorStagingButton, StagedBy::ZoneSensor},
    {Equip::ThermostatStagingButton, StagedBy::Thermostat},
    {Equip::DischargeStagingButton, StagedBy::DischargeAir},
    {Equip::FreshAirStagingButton, StagedBy::FreshAir}};

// A rooftop controller's blocks are asked for once; a thermostat control's at every visit.
static QList<Frame> QuestionsFor(Address unit) {
  const bool thermostat = GetDeviceType(unit) == NTCType;
  QList<Frame> questions;
  if (!thermostat) questions << Question(unit, GroupUnitTest, UnitTest::AskEquipment);
  for (const int block : EquipmentBlocks(unit)) {
    if (thermostat || !HasStoredBlock(unit, block)) questions << BlockQuestion(unit, block);
  }
  return questions;
}

EquipmentPanel::EquipmentPanel(QWidget* parent) : DevicePanel(parent) {
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->addWidget(MakeEquipmentFrames());
  for (const auto& [name, control] : StagingButtons) {
    connect(findChild<QAbstractButton*>(name), &QAbstractButton::clicked, this, [this, control = control] {
      if (!staging_.Get()) emit OwnWindowOpened(&staging_.Open(control, unit_));
    });
  }

  connect(&download_, &Download::Answered, this, [this] {
    Refresh();
    emit Waiting(true);
  });
  connect(&download_, &Download::Finished, this, &EquipmentPanel::OnAllAnswered);
  connect(&download_, &Download::Refused, this, &EquipmentPanel::GoOnWithout);
  connect(&download_, &Download::TimedOut, this, [this](const Frame& question) {
    if (download_.IsHopeless()) return GiveUp();
    const bool isFirst = reading_ == Reading::Unfinished;
    GoOnWithout(question);
    // Nobody waits for block 6 any longer, but its answer may only have been lost.
    if (isFirst && reading_ == Reading::Complete) download_.Start({BlockQuestion(unit_, 6)});
  });
}

std::optional<Notice> EquipmentPanel::WhyNotAvailable(const Selection& device, Arrival) const {
  if (!device.IsController()) {
    return Notice{"Equipment Configuration is not available on this controller.",
                  "Equipment configuration is not available on this controller."};
  }
  if (GetDeviceType(device.unit) == BCType)
    return Notice{"Equipment Configuration is not available on the BC."};
  return {};
}

void EquipmentPanel::Enter(const Selection& device, Arrival) {
  unit_ = device.unit;
  reading_ = Reading::Unfinished;
  isIncomplete_ = false;
  ReportMissingTables(OrvaDevice::Controller(unit_));
  Refresh();
  emit Said("Please wait. Processing equipment configuration data.");
  emit Waiting(true);
  download_.Start(QuestionsFor(unit_));
}

// A controller that has just been reset can answer with blocks that are not yet filled.
void EquipmentPanel::OnAllAnswered() {
  if (isIncomplete_) return GiveUp();
  reading_ = Reading::Complete;
  Refresh();
  EndWait(IsEquipmentRead(unit_)
              ? "Equipment configuration data processing complete."
              : "Controller is resetting. Equipment configuration data processing incomplete. "
                "Please click on Equipment Configuration tab to refresh.");
}

void EquipmentPanel::GiveUp() {
  download_.Stop();
  if (reading_ == Reading::Unfinished) EndWait(NoAnswerText);
}

// What the others tell is shown all the same.
void EquipmentPanel::GoOnWithout(const Frame& question) {
  isIncomplete_ |= question != BlockQuestion(unit_, 6) || !MayLackBlock6(unit_);
  download_.Skip();
  if (!download_.IsRunning() && reading_ == Reading::Unfinished) OnAllAnswered();
}

// The download says when an answer is overdue: it knows whether another master kept the question from the
// unit.
void EquipmentPanel::OnNoAnswer() { emit Waiting(download_.IsRunning()); }

void EquipmentPanel::EndWait(const QString& message) {
  emit Waiting(false);
  emit Said(message);
}

void EquipmentPanel::Leave(Departure, Address) {
  download_.Stop();
  unit_ = 0;
  if (StagingWindow* staging = staging_.Get()) staging->Unload();
}

void EquipmentPanel::Refresh() {
  if (unit_) ShowChanges(this, shown_, EquipmentScreen(unit_, reading_));
}

// Screen and report then agree.
bool EquipmentPanel::PrintReport() {
  Refresh();
  return PrintOrSay(EquipmentReport(ReportFor::Printer, unit_));
}

bool EquipmentPanel::SaveReport() {
  Refresh();
  return SaveReportAs(EquipmentReport(ReportFor::File, unit_));
}
