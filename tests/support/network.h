// A simulated network on the other end of the tool.
#pragma once

#include "bus/line/connect.h"
#include "bus/questions.h"
#include "simulator/building_controller.h"
#include "simulator/rooftop_unit.h"
#include "simulator/shipped_networks.h"
#include "simulator/simulated_link.h"
#include "simulator/zone_link.h"

// Whatever the tool connects to from now on, it is this network.
inline void PutOnTheLine(SimulatedNetwork& network) {
  UseLinkForTests([&](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(network); });
}

// Asks a device as the tool would, without a tool.
inline std::optional<Frame> AskDevice(SimulatedNetwork& network, Address receiver, int group, int command,
                                      const QByteArray& data = {}) {
  QByteArray bytes;
  const auto connection =
      QObject::connect(&network, &SimulatedNetwork::Said, [&](const QByteArray& said) { bytes += said; });
  network.Hear(Frame{receiver, group, command, OwnAddress, data}.Bytes());
  Clock::Run(100);
  QObject::disconnect(connection);
  FrameParser answer;
  answer.Append(bytes);
  return answer.Next();
}
