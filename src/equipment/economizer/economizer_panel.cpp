#include "equipment/economizer/economizer_panel.h"

#include <QHBoxLayout>
#include <QPointer>

#include "bus/bus_events.h"
#include "bus/economizer_loop.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "equipment/economizer/economizer_layout.h"
#include "equipment/economizer/economizer_report.h"
#include "equipment/no_answer.h"
#include "equipment/unit_setup.h"
#include "platform/clock.h"
#include "platform/message_box.h"

static QList<Frame> QuestionsForMissingBlocks(Address unit) {
  QList<Frame> questions;
  for (const int block : {InputsBlock, ExhaustFanBlock})
    if (!HasOrvaBlock(unit, block)) questions << BlockQuestion(unit, block);
  return questions;
}

EconomizerPanel::EconomizerPanel(QWidget* parent) : DevicePanel(parent) {
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->addWidget(MakeEconomizerFrames());

  connect(&OnBus(), &BusEvents::EconomizerDetailArrived, this, &EconomizerPanel::OnDetail);
  connect(&download_, &Download::Answered, this, [this] {
    Refresh();
    Wait();
  });
  // A controller that has just been reset can answer with blocks that are not yet filled.
  connect(&download_, &Download::Finished, this,
          [this] { QuestionsForMissingBlocks(unit_).isEmpty() ? Complete() : GiveUp(); });
  connect(&download_, &Download::TimedOut, this, &EconomizerPanel::GiveUp);
}

std::optional<Notice> EconomizerPanel::WhyNotAvailable(const Selection& device, Arrival) const {
  if (device.IsController() && UnitSetup(device.unit).HasEconomizer()) return {};
  const int type = device.IsController() ? GetDeviceType(device.unit) : 0;
  if (type == BCType) return Notice{"Economizer Detail is not available on the BC."};
  if (type != NTCType) return Notice{"Economizer Detail is not available on this controller."};
  return Notice{
      "Economizer Detail is not available on the NTC. For damper position. Please refer to the Status "
      "screen.",
      "Economizer Detail is not available on the NTC. For damper position, please refer to the Status "
      "screen."};
}

void EconomizerPanel::Enter(const Selection& device, Arrival) {
  unit_ = device.unit;
  source_ = EconomizerSourceOf(unit_);
  complete_ = false;
  badReplies_ = 0;
  if (source_ == EconomizerSource::DetailReply) {
    BeginEconomizerLoop(unit_);
    Wait();
  } else {
    download_.Start(QuestionsForMissingBlocks(unit_));
    download_.IsRunning() ? Wait() : Complete();
  }
  Refresh();
}

// One bad answer is forgiven. The screen keeps the last good one.
void EconomizerPanel::OnDetail(Address sender, bool sound) {
  if (!unit_ || sender != unit_ || source_ != EconomizerSource::DetailReply) return;
  if (sound) {
    badReplies_ = 0;
    Refresh();
    Complete();
  } else if (!complaining_ && ++badReplies_ == 2) {
    badReplies_ = 0;
    GiveUp();
    Complain();
  }
}

// The loop goes on behind the box. Were its answers counted, each box would have the next one waiting, and
// the user could never leave the tab.
void EconomizerPanel::Complain() {
  complaining_ = true;
  Clock::After(0, [panel = QPointer(this)] {
    ShowMessage("Error processing the command. Please press the corresponding tab to retry!",
                "Economizer Detail Error");
    if (panel) panel->complaining_ = false;
  });
}

void EconomizerPanel::Wait() {
  emit Said("Please Wait. Processing economizer detail data.");
  emit Waiting(true);
}

void EconomizerPanel::Complete() {
  if (std::exchange(complete_, true)) return;
  emit Waiting(false);
  emit Said("Economizer detail data processing complete.");
}

// A download says itself when an answer is overdue: another master may keep the question from the unit.
void EconomizerPanel::OnNoAnswer() { download_.IsRunning() ? Wait() : GiveUp(); }

// The loop goes on asking, and its next good answer takes this back.
void EconomizerPanel::GiveUp() {
  download_.Stop();
  complete_ = false;
  emit Waiting(false);
  emit Said(NoAnswerText);
}

void EconomizerPanel::Leave(Departure, Address) {
  unit_ = 0;
  download_.Stop();
  EndEconomizerLoop();
}

void EconomizerPanel::Refresh() {
  if (unit_) ShowChanges(this, shown_, EconomizerScreen(unit_, source_));
}

// Screen and report then agree.
bool EconomizerPanel::PrintReport() {
  Refresh();
  return PrintOrSay(EconomizerReport(ReportFor::Printer, unit_, *shown_));
}

bool EconomizerPanel::SaveReport() {
  Refresh();
  return SaveReportAs(EconomizerReport(ReportFor::File, unit_, *shown_));
}
