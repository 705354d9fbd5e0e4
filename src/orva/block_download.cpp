#include "orva/block_download.h"

#include "bus/bus_events.h"
#include "bus/unit_commands.h"
#include "bus/zone_commands.h"

namespace {

constexpr int MostRepeats = 6;  // a minute

Frame QuestionFor(const OrvaDevice& device, int block) {
  if (device.IsController()) return BlockQuestion(device.unit, block);
  if (block == SensorBlock) return ParametersQuestion(SensorInSlot(device.unit, device.zoneSlot));
  return FrameFor(ZoneLinkOf(device.unit), GroupNetworkService,
                  block == ZoneLinkBlock ? NetworkService::AskZoneLink : NetworkService::AskZoneLinkClock);
}

}  // namespace

BlockDownload::BlockDownload()
    : end_(1, [this] {
        Stop();
        emit Ended();
      }) {
  connect(&download_, &Download::Answered, this, [this] { isNotReady_ = false; });
  connect(&download_, &Download::Finished, this, &BlockDownload::AskAgainOrEnd);
  connect(&download_, &Download::TimedOut, this, &BlockDownload::OnTimedOut);
  connect(&download_, &Download::Refused, this, &BlockDownload::GoOnWithout);
  connect(&OnBus(), &BusEvents::BlocksNotReady, this,
          [this](Address unit) { isNotReady_ |= unit == device_.unit && download_.IsRunning(); });
}

void BlockDownload::Start(const OrvaDevice& device) {
  Stop();
  device_ = device;
  repeats_ = MostRepeats;
  AskForAll();
}

void BlockDownload::AskForAll() {
  unanswered_.clear();
  isSecondTry_ = false;
  QList<Frame> questions;
  for (const int block : device_.Blocks()) questions.append(QuestionFor(device_, block));
  download_.Start(questions);
}

void BlockDownload::Stop() {
  download_.Stop();
  end_.SetEnabled(false);
  isNotReady_ = false;
}

// A controller that isn't ready is changing its parameters, so those that came before are asked for again
// too.
void BlockDownload::OnTimedOut(const Frame& question) {
  if (isNotReady_ && repeats_-- > 0) return AskForAll();
  if (isSecondTry_ || download_.IsHopeless()) return end_.Restart();
  unanswered_ << question;
  GoOnWithout();
}

void BlockDownload::GoOnWithout() {
  download_.Skip();
  if (!download_.IsRunning()) AskAgainOrEnd();
}

// A gap keeps the whole set from being saved, and a lost answer is its usual reason.
void BlockDownload::AskAgainOrEnd() {
  const bool mostHaveCome = 2 * unanswered_.size() < device_.Blocks().size();
  if (unanswered_.isEmpty() || !mostHaveCome) return end_.Restart();
  isSecondTry_ = true;
  download_.Start(std::exchange(unanswered_, {}));
}
