// A bus full of devices that answer as real ones do. Whoever stands between it and the tool, a link in a test
// or a socket, hands over the bytes in both directions.
#pragma once

#include <QObject>
#include <QSet>
#include <map>
#include <memory>

#include "bus/line/frame_parser.h"
#include "simulator/bus_master.h"
#include "simulator/device.h"
#include "simulator/network_file.h"

class SimulatedNetwork : public QObject {
  Q_OBJECT

 public:
  explicit SimulatedNetwork(const QString& description);  // the text of a network file

  QString Error() const { return error_; }  // what is wrong with the description

  void ToolConnected();
  void ToolLeft();
  void Hear(const QByteArray& bytes);  // from the tool

  // The device at an address as what it is, such as At<RooftopUnit>(5); null when there is none of the kind.
  template <class Kind>
  Kind* At(Address address) const {
    const auto device = devices_.find(address);
    return device == devices_.end() ? nullptr : dynamic_cast<Kind*>(device->second.get());
  }
  QList<Address> Addresses() const;

  // What the tool has sent, the oldest first; to one receiver, or to all.
  const QList<Frame>& Heard() const { return heard_; }
  QList<Frame> HeardBy(Address receiver) const;
  void ForgetHeard() { heard_.clear(); }

  // Another device has the address from now on: a line of a network file, without zone devices.
  void Replace(const QString& device);
  void Unplug(Address address) { unplugged_.insert(address); }
  void Plug(Address address) { unplugged_.remove(address); }

  // Each strikes so many of the next answers.
  struct Faults {
    int swallowed = 0;
    int damaged = 0;
    int joined = 0;      // held back, and sent in one write with the next one
    int extraDelay = 0;  // milliseconds, for all answers until it is 0 again
    int pause = 0;       // the same in the middle of each
  } faults;

  void Say(const Frame& frame);  // at once, asked or not
  void HangUp() { emit HungUp(); }
  bool refusesConnections = false;

 signals:
  void Said(const QByteArray& bytes);
  void HungUp();

 private:
  void Add(const DeviceDescription& description);
  void AddZoneDevices(const DeviceDescription& unit);
  void ConnectController();
  void Take(const Frame& frame);
  void AskForMaster(Address master);
  void SayInPieces(const QByteArray& bytes);

  std::map<Address, std::shared_ptr<Device>> devices_;
  std::unique_ptr<BusMaster> master_;
  Address polledForMaster_ = LastUnit;
  QSet<Address> unplugged_;
  QMap<Address, int> leaving_;  // seconds after the tool has come
  FrameParser parser_;
  QList<Frame> heard_;
  QByteArray heldBack_;
  qint64 saidUntil_ = 0;  // with its pauses
  QString error_;
};
