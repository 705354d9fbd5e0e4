#include "simulator/simulated_link.h"

#include <QPointer>

#include "platform/clock.h"

namespace {

constexpr int ConnectTime = 20;

}  // namespace

SimulatedLink::SimulatedLink(SimulatedNetwork& network) : network_(network) {
  connect(&network, &SimulatedNetwork::Said, this, [this](const QByteArray& bytes) {
    if (state_ == State::Open) emit BytesArrived(bytes);
  });
  connect(&network, &SimulatedNetwork::HungUp, this, [this] {
    if (state_ != State::Open) return;
    Close();
    emit ClosedByPeer();
  });
}

void SimulatedLink::Open() {
  state_ = State::Opening;
  Clock::After(ConnectTime, [this, alive = QPointer(this)] {
    if (!alive || state_ != State::Opening) return;
    state_ = network_.refusesConnections ? State::Closed : State::Open;
    if (state_ == State::Closed) {
      emit Failed(ConnectionRefused, "Connection is forcefully rejected");
    } else {
      network_.ToolConnected();
      emit Opened();
    }
  });
}

void SimulatedLink::Close() {
  if (state_ == State::Open) network_.ToolLeft();
  state_ = State::Closed;
}

void SimulatedLink::Write(const QByteArray& bytes) {
  if (state_ == State::Open) network_.Hear(bytes);
}
