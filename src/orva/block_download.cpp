#include "orva/block_download.h"

#include "bus/bus_events.h"
#include "bus/unit_commands.h"
#include "bus/zone_commands.h"

namespace {

constexpr int RepeatsForNotReady = 6;  // a minute of silence; then it is dead

Frame QuestionFor(const OrvaDevice& device, int block) {
  if (device.IsController()) return BlockQuestion(device.unit, block);
  if (block == SensorBlock)
    return FrameFor(SensorInSlot(device.unit, device.zoneSlot), GroupZoneDevice, ZoneDevice::AskParameters);
  return FrameFor(ZoneLinkOf(device.unit), GroupNetworkService,
                  block == ZoneLinkBlock ? NetworkService::AskZoneLink : NetworkService::AskZoneLinkClock);
}

}  // namespace

BlockDownload::BlockDownload()
    : end_(1, [this] {
        Stop();
        emit Ended();
      }) {
  connect(&download_, &Download::Answered, this, [this] { repeats_ = 0; });
  connect(&download_, &Download::Finished, this, [this] { end_.Restart(); });
  connect(&download_, &Download::TimedOut, this, &BlockDownload::OnTimedOut);
  connect(&OnBus(), &BusEvents::BlocksNotReady, this, [this](Address unit) {
    if (unit == device_.unit && download_.IsRunning()) repeats_ = RepeatsForNotReady;
  });
}

void BlockDownload::Start(const OrvaDevice& device) {
  Stop();
  device_ = device;
  QList<Frame> questions;
  for (const int block : device.Blocks()) questions.append(QuestionFor(device, block));
  download_.Start(questions);
}

void BlockDownload::Stop() {
  download_.Stop();
  end_.SetEnabled(false);
  repeats_ = 0;
}

// A controller that isn't ready is changing its parameters, so those that came before are asked for again
// too.
void BlockDownload::OnTimedOut() {
  if (!repeats_) return end_.Restart();
  const int left = repeats_ - 1;
  Start(device_);
  repeats_ = left;
}
