#include "status/status_panel.h"

#include <QHBoxLayout>

#include "bus/bus_events.h"
#include "bus/send.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/ticket.h"
#include "core/unit_tables.h"
#include "platform/clock.h"
#include "status/status_frames.h"
#include "status/status_report.h"
#include "status/unit_status.h"

namespace {

// The parameters that the status screens read: the uses of the inputs, and the exhaust fan's control.
constexpr int InputsBlock = 5;
constexpr int ExhaustFanBlock = 8;

}  // namespace

StatusPanel::StatusPanel(QWidget* parent)
    : DevicePanel(parent), fraUnitStatus_(MakeUnitStatusFrames()), fraBCStatus_(MakeBCStatusFrames()) {
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->addWidget(fraUnitStatus_);
  layout->addWidget(fraBCStatus_);
  fraBCStatus_->hide();

  connect(&OnBus(), &BusEvents::EquipmentArrived, this, [this](Address unit) {
    if (unit == unit_) Complete();
  });
  connect(&OnBus(), &BusEvents::ParameterBlockArrived, this, [this](Address unit, int block) {
    if (unit == unit_ && block == InputsBlock && GetDeviceType(unit) == NTCType) Complete();
  });
}

QString StatusPanel::WhyNotAvailable(Address unit, int zone) const {
  return IsUnitAddress(unit) && zone >= 0 ? QString() : "Status is not available on this controller.";
}

void StatusPanel::Enter(Address unit, int zone) {
  unit_ = unit;
  zone_ = zone;
  Refresh();
  AskForMissing();
}

void StatusPanel::AskForMissing() {
  const Ticket ticket;
  const Address unit = unit_;
  const int type = GetDeviceType(unit);
  const auto isStored = [unit](int block) { return OrvaBlockReceived[block][unit]; };
  const auto ask = [unit](int block) {
    SendBusMessage(High, unit, GroupOrvaBlock, OrvaBlock::AskBlock + block);
  };

  if (type == BCType || (type == NTCType && isStored(InputsBlock))) return Complete();
  SetWaiting(true);
  if (type == NTCType) return ask(InputsBlock);
  if (GetVersionText(unit) >= "5.00") {
    for (const int block : {InputsBlock, ExhaustFanBlock}) {
      if (isStored(block)) continue;
      ask(block);
      WaitHalfSecond();
      if (!ticket.Current() || unit_ != unit) return;
    }
  }
  SendBusMessage(High, unit, GroupUnitTest, UnitTest::AskEquipment);
}

void StatusPanel::Complete() {
  Refresh();
  SetWaiting(false);
  emit Said("Status data processing complete.");
}

void StatusPanel::SetWaiting(bool waiting) {
  if (waiting) emit Said("Please wait. Processing status data.");
  if (waiting != std::exchange(waiting_, waiting)) emit Waiting(waiting);
}

void StatusPanel::Leave() {
  unit_ = 0;
  SetWaiting(false);
}

void StatusPanel::Refresh() {
  if (!unit_) return;
  const bool isBC = GetDeviceType(unit_) == BCType;
  if (isBC)
    ShowChanges(fraBCStatus_, shownBC_, BCStatus(unit_));
  else
    ShowChanges(fraUnitStatus_, shownUnit_, UnitStatus(unit_, zone_));
  if (IsShown(fraBCStatus_) == isBC) return;
  fraBCStatus_->setVisible(isBC);
  fraUnitStatus_->setVisible(!isBC);
}

bool StatusPanel::PrintReport() { return PrintOrSay(StatusReport(ReportFor::Printer, unit_, zone_)); }

bool StatusPanel::SaveReport() { return SaveReportAs(StatusReport(ReportFor::File, unit_, zone_)); }
