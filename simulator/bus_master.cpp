#include "simulator/bus_master.h"

#include "bus/messages.h"

BusMaster::BusMaster(Address address, std::function<void(const Frame&)> say)
    : address_(address), say_(std::move(say)), announcements_(FirstAfter, [this] {
        asksBefore();
        say_({AnnouncementReceiver, GroupBusControl, BusControl::AskIdentity, address_, {}});
        announcements_.SetInterval(NextPeriod());
      }) {}

void BusMaster::Start() {
  announcements_.SetInterval(FirstAfter);
  announcements_.Restart();
}

void BusMaster::AnnounceSoon() { announcements_.SetInterval(SoonAfter); }

void BusMaster::Hear(const Frame& frame) {
  if (frame.receiver != address_ || frame.group != GroupBusControl) return;
  if (frame.command == BusControl::RequestBus || frame.command == BusControl::ReleaseBus)
    say_({frame.sender, GroupBusControl, BusControl::GrantBus, address_, {}});
}
