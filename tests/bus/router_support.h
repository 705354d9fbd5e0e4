// Frames from the devices of a bus, straight into the router, and what the tool then asks.
#pragma once

#include "bus/bus_events.h"
#include "bus/line/frame_parser.h"
#include "bus/messages.h"
#include "bus/router/router.h"
#include "core/shared_state.h"
#include "tests/support/support.h"

class RouterTest : public ToolTest {
 protected:
  RouterTest();

  void Hear(Address sender, int group, int command, const QByteArray& data = {},
            Address receiver = OwnAddress) {
    RouteFrame({receiver, group, command, sender, data});
  }
  // From a device behind a unit.
  void HearThrough(Address unit, Address sender, int group, int command, const QByteArray& data = {}) {
    Hear(unit, GroupNetworkService, NetworkService::CmdForwardReply,
         QByteArray() + char(sender) + char(group) + char(command) + data);
  }

  // What the tool has sent since the last call, as "receiver group/command data", in hexadecimal but for the
  // receiver.
  QStringList Asked();

 private:
  FrameParser sent_;
};

inline QByteArray Filled(int count, int value) { return QByteArray(count, static_cast<char>(value)); }
