#include "orva/block_download.h"

#include "bus/bus_events.h"

BlockDownload::BlockDownload()
    : end_(1, [this] {
        Stop();
        emit Ended();
      }) {
  connect(&download_, &Download::Answered, this, [this] { notReady_ = false; });
  connect(&download_, &Download::Finished, this, [this] { end_.Restart(); });
  connect(&download_, &Download::TimedOut, this, &BlockDownload::OnTimedOut);
  connect(&OnBus(), &BusEvents::BlocksNotReady, this, [this](Address unit) {
    if (unit == controller_.unit && download_.IsRunning()) notReady_ = true;
  });
}

void BlockDownload::Start(const OrvaDevice& controller) {
  Stop();
  controller_ = controller;
  QList<Frame> questions;
  for (const int block : controller.Blocks())
    questions.append(Question(controller.unit, GroupOrvaBlock, OrvaBlock::AskBlock + OrvaBlockOnBus(block)));
  download_.Start(questions);
}

void BlockDownload::Stop() {
  download_.Stop();
  end_.SetEnabled(false);
  notReady_ = false;
}

// A controller that isn't ready is changing its parameters, so those that came before are asked for again
// too.
void BlockDownload::OnTimedOut() {
  if (!notReady_) return end_.Restart();
  Start(controller_);
  notReady_ = true;
}
