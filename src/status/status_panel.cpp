#include "status/status_panel.h"

#include <QHBoxLayout>
#include <QPushButton>

#include "bus/bus_events.h"
#include "bus/polling/identity.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "platform/clock.h"
#include "status/report/status_report.h"
#include "status/status_frames.h"
#include "status/unit_status.h"

// A controller that has just started answers with blocks that aren't filled yet.
static constexpr int AskAgainAfter = 10'000;
static constexpr int MostBlankAnswers = 3;  // about its equipment; then it has nothing else to tell

StatusPanel::StatusPanel(QWidget* parent)
    : DevicePanel(parent), unitLayout_{MakeUnitStatusFrames()}, bcLayout_{MakeBCStatusFrames()} {
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->addWidget(unitLayout_.frames);
  layout->addWidget(bcLayout_.frames);
  bcLayout_.frames->hide();

  connect(findChild<QPushButton*>("cmdBCSetup"), &QPushButton::clicked, this, [this] {
    if (unit_) emit BCSetupAsked(unit_);
  });
  connect(&download_, &Download::Answered, this, [this](const Frame& question) {
    if (question.group == GroupUnitTest) equipmentAnswers_ += HasToldEquipment(unit_) ? MostBlankAnswers : 1;
  });
  connect(&download_, &Download::Finished, this, &StatusPanel::OnAllAnswered);
  connect(&download_, &Download::TimedOut, this, &StatusPanel::GoOnWithout);
  connect(&download_, &Download::Refused, this, [this](const Frame& question) {
    refused_ << question;
    GoOnWithout();
  });
  // As long as the unit reports, it is asked again for what is missing.
  connect(&OnBus(), &BusEvents::StatusArrived, this, [this](Address unit) {
    if (unit == unit_ && !download_.IsRunning()) AskForMissing();
  });
}

std::optional<Notice> StatusPanel::WhyNotAvailable(const Selection& device, Arrival) const {
  if (IsUnitAddress(device.unit) && device.zone != ZoneLinkNode) return {};
  return Notice{"Status is not available on this controller."};
}

void StatusPanel::Enter(const Selection& device, Arrival) {
  unit_ = device.unit;
  zone_ = device.zone;
  complete_ = false;
  equipmentAnswers_ = 0;
  askAgainAt_ = 0;
  refused_.clear();
  Refresh();
  AskForMissing();
  SetWaiting(download_.IsRunning());
}

// The screens read more than the status bytes.
QList<Frame> StatusPanel::Missing() const {
  const int type = GetDeviceType(unit_);
  const bool rooftop = type != BCType && type != NTCType;
  QList<Frame> questions;
  const auto need = [&](int block) {
    if (!HasOrvaBlock(unit_, block)) questions << BlockQuestion(unit_, block);
  };
  if (type == NTCType) need(BlockA3);
  if (rooftop && IsFrom(unit_, FirstWith::VentilationInput)) need(InputsBlock);
  if (rooftop && IsFrom(unit_, FirstWith::Blocks0To9)) need(ExhaustFanBlock);
  if (rooftop && equipmentAnswers_ < MostBlankAnswers)
    questions << Question(unit_, GroupUnitTest, UnitTest::AskEquipment);
  return questions;
}

void StatusPanel::AskForMissing() {
  QList<Frame> missing = Missing();
  if (missing.isEmpty()) return OnAllAnswered();
  if (std::exchange(complete_, false)) emit Said({});
  missing.removeIf([this](const Frame& question) { return refused_.contains(question); });
  if (missing.isEmpty() || !IsIdentityKnown(unit_) || Clock::Milliseconds() < askAgainAt_) return;
  askAgainAt_ = Clock::Milliseconds() + AskAgainAfter;
  download_.Start(missing);
}

void StatusPanel::OnAllAnswered() {
  if (complete_ || !HasSentStatus(unit_)) return;
  complete_ = Missing().isEmpty();
  if (!complete_) return GoOnWithout();
  Refresh();
  SetWaiting(false);
  emit Said("Status data processing complete.");
}

// The user needn't wait any longer, but what is left is still asked: one lost answer must not leave the other
// parts empty.
void StatusPanel::GoOnWithout() {
  if (waiting_) emit Said({});
  SetWaiting(false);
  download_.Skip();
}

void StatusPanel::SetWaiting(bool waiting) {
  if (waiting) emit Said("Please wait. Processing status data.");
  if (waiting != std::exchange(waiting_, waiting)) emit Waiting(waiting);
}

void StatusPanel::Leave(Departure, Address) {
  download_.Stop();
  unit_ = 0;
  SetWaiting(false);
}

void StatusPanel::Refresh() {
  if (!unit_) return;
  const bool isBC = GetDeviceType(unit_) == BCType;
  Layout& layout = isBC ? bcLayout_ : unitLayout_;
  ShowChanges(layout.frames, layout.shown, UnitStatus(unit_, zone_));
  (isBC ? unitLayout_ : bcLayout_).frames->hide();  // first, or there would have to be room for both
  layout.frames->show();
}

// Screen and report then agree.
bool StatusPanel::PrintReport() {
  Refresh();
  return PrintOrSay(StatusReport(ReportFor::Printer, unit_, zone_));
}

bool StatusPanel::SaveReport() {
  Refresh();
  return SaveReportAs(StatusReport(ReportFor::File, unit_, zone_));
}
