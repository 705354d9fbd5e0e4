#include "equipment/economizer/economizer_panel.h"

#include <QHBoxLayout>

#include "bus/bus_events.h"
#include "bus/economizer_loop.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "equipment/economizer/economizer_layout.h"
#include "equipment/economizer/economizer_report.h"
#include "platform/message_box.h"

// No heat pump has the second compressor board: of such a type nothing is known.
static bool HasEconomizer(int type) {
  return HasBoard(type, EconomizerBoard) && !(IsTHxType(type) && HasBoard(type, CompressorBoard2));
}

EconomizerPanel::EconomizerPanel(QWidget* parent) : DevicePanel(parent) {
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->addWidget(MakeEconomizerFrames());

  connect(&OnBus(), &BusEvents::EconomizerDetailArrived, this, &EconomizerPanel::OnDetail);
  connect(&download_, &Download::Answered, this, [this] {
    Refresh();
    download_.IsRunning() ? Wait() : Complete();
  });
}

std::optional<Notice> EconomizerPanel::WhyNotAvailable(const Selection& device, Arrival) const {
  const int type = device.IsController() ? GetDeviceType(device.unit) : 0;
  if (HasEconomizer(type)) return {};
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
    AskForMissingBlocks();
  }
  Refresh();
}

void EconomizerPanel::AskForMissingBlocks() {
  QList<Frame> questions;
  for (const int block : {InputsBlock, ExhaustFanBlock})
    if (!OrvaBlockReceived[block][unit_])
      questions << Question(unit_, GroupOrvaBlock, OrvaBlock::AskBlock + block);
  download_.Start(questions);
  questions.isEmpty() ? Complete() : Wait();
}

// One bad answer is forgiven. The screen keeps the last good one.
void EconomizerPanel::OnDetail(Address sender, bool sound) {
  if (!unit_ || sender != unit_ || source_ != EconomizerSource::DetailReply) return;
  if (sound) {
    badReplies_ = 0;
    Refresh();
    Complete();
  } else if (++badReplies_ == 2) {
    badReplies_ = 0;
    OnNoAnswer();
    PostMessageBox("Error processing the command. Please press the corresponding tab to retry!",
                   "Economizer Detail Error");
  }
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

// The loop goes on asking, and its next good answer takes this back.
void EconomizerPanel::OnNoAnswer() {
  download_.Stop();
  complete_ = false;
  emit Waiting(false);
  emit Said("Error processing command. Please press the corresponding tab to retry.");
}

void EconomizerPanel::Leave(Departure) {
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
