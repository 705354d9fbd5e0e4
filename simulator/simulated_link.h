// The tool's end of a simulated network: a link without a port or a socket, on the same clock as everything.
#pragma once

#include "platform/links/link.h"
#include "simulator/simulated_network.h"

class SimulatedLink : public Link {
  Q_OBJECT

 public:
  explicit SimulatedLink(SimulatedNetwork& network);

  void Open() override;
  void Close() override;
  void Write(const QByteArray& bytes) override;
  State CurrentState() const override { return state_; }

 private:
  SimulatedNetwork& network_;
  State state_ = State::Closed;
};
