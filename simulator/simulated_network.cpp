#include "simulator/simulated_network.h"

#include <QPointer>

#include "platform/clock.h"
#include "simulator/building_controller.h"
#include "simulator/rooftop_unit.h"
#include "simulator/zone_link.h"

namespace {

constexpr Address AllZones = FirstZoneDevice - 1;
constexpr int HeardLimit = 100'000;

// From 5 to 30 ms, always the same for the same question.
int AnswerTime(const Frame& frame) { return 5 + (frame.receiver * 7 + frame.command * 3) % 26; }

}  // namespace

SimulatedNetwork::SimulatedNetwork(const QString& text) {
  const NetworkDescription network = ParseNetwork(text);
  error_ = network.error;
  for (const DeviceDescription& device : network.devices) Add(device);
  ConnectController();
}

void SimulatedNetwork::Replace(const QString& device) {
  for (const DeviceDescription& description : ParseNetwork(device).devices) {
    devices_.erase(description.address);
    Add(description);
  }
}

void SimulatedNetwork::Add(const DeviceDescription& description) {
  const QString& kind = description.kind;
  const Address address = description.address;
  std::shared_ptr<Device>& device = devices_[address];
  if (device) {
    error_ = QString("Address %1 is taken twice").arg(address);
  } else if (kind == "TGx" || kind == "TCx" || kind == "THx" || kind == "NTC") {
    device = std::make_shared<RooftopUnit>(description);
    AddZoneDevices(description);
  } else if (kind == "BC") {
    device = std::make_shared<BuildingController>(description);
  } else if (kind == "CS") {
    device = std::make_shared<ComfortSensor>(address, description.version, false);
  } else if (kind == "Master") {
    master_ = std::make_unique<BusMaster>(address, [this](const Frame& frame) { Say(frame); });
    if (description.Has("short-polls")) master_->asksBefore = [this, address] { AskForMaster(address); };
    device = std::make_shared<ZoneLink>(description);
  } else {
    error_ = "Unknown kind of device: " + kind;
  }
  if (description.Has("offline")) leaving_[address] = description.Number("offline", 0);
}

void SimulatedNetwork::AddZoneDevices(const DeviceDescription& description) {
  RooftopUnit& unit = *At<RooftopUnit>(description.address);
  const auto sensor = [&](Address address, bool runsZoning) {
    const auto made = std::make_shared<ComfortSensor>(address, "1.05", runsZoning);
    made->dead = description.Has("dead-sensors");
    made->tellsStatus = !description.Has("silent-sensors");
    unit.zoneDevices[address] = made;
    return made;
  };
  int config = 0;
  const Address ownSensor = OwnSensorAddress(description.address);
  if (description.Has("sensor")) {
    config = OwnSensorBit;
    if (devices_.contains(ownSensor)) error_ = QString("Address %1 is taken twice").arg(ownSensor);
    devices_[ownSensor] = sensor(ownSensor, false);
  }
  if (description.Has("zones") || description.Has("relayed-sensor") || description.Has("relay")) {
    const auto zoneLink = std::make_shared<ZoneLink>(description);
    zoneLink->units = {description.address};
    unit.zoneDevices[NetworkController] = zoneLink;
    for (const int zone : description.Numbers("zones")) {
      zoneLink->zones[zone] = sensor(FirstZoneDevice - 1 + zone, true);
      config |= ZoneLinkBit | 1 << (zone - 1) / ZonesInStatusBlock;
    }
    if (description.Has("relay")) config = RelayBit;
    if (description.Has("relayed-sensor")) {
      config = RelayBit | OwnSensorBit;
      zoneLink->zones[OwnSensorSlot(description.address) + 1] = sensor(ownSensor, false);
    }
  }
  unit.status.Set(GetZoneDeviceConfig, config);
}

// A network controller has all zone devices on its own bus, and answers for them.
void SimulatedNetwork::ConnectController() {
  ZoneLink* controller = At<ZoneLink>(NetworkController);
  if (!controller) return;
  for (const Address address : Addresses()) {
    if (At<Controller>(address)) controller->units.append(address);
    const RooftopUnit* unit = At<RooftopUnit>(address);
    if (!unit) continue;
    for (const auto& [sensor, device] : unit->zoneDevices) {
      if (sensor == NetworkController) continue;
      devices_[sensor] = device;
      controller->owners[sensor - FirstZoneDevice + 1] = address;
    }
  }
  for (Address sensor = FirstZoneDevice; sensor < FirstZoneDevice + UnitsInBlock; ++sensor)
    if (const auto device = std::dynamic_pointer_cast<ComfortSensor>(devices_[sensor]))
      controller->zones[sensor - FirstZoneDevice + 1] = device;
}

QList<Address> SimulatedNetwork::Addresses() const {
  QList<Address> addresses;
  for (const auto& [address, device] : devices_)
    if (device) addresses.append(address);
  return addresses;
}

QList<Frame> SimulatedNetwork::HeardBy(Address receiver) const {
  QList<Frame> frames;
  for (const Frame& frame : heard_)
    if (frame.receiver == receiver) frames.append(frame);
  return frames;
}

void SimulatedNetwork::ToolConnected() {
  if (master_) master_->Start();
  for (auto device = leaving_.cbegin(); device != leaving_.cend(); ++device) {
    Plug(device.key());
    Clock::After(device.value() * 1000, [this, address = device.key(), alive = QPointer(this)] {
      if (alive) Unplug(address);
    });
  }
}

void SimulatedNetwork::ToolLeft() {
  if (master_) master_->Stop();
}

void SimulatedNetwork::Hear(const QByteArray& bytes) {
  parser_.Append(bytes);
  while (const std::optional<Frame> heard = parser_.Next()) {
    const Frame& frame = *heard;
    heard_.append(frame);
    if (heard_.size() > HeardLimit) heard_.removeFirst();
    Clock::After(AnswerTime(frame) + faults.extraDelay, [this, frame, alive = QPointer(this)] {
      if (alive) Take(frame);
    });
  }
}

void SimulatedNetwork::Take(const Frame& frame) {
  if (master_) master_->Hear(frame);
  const Message question{frame.group, frame.command, frame.data};
  if (frame.receiver == AllZones) {
    for (const auto& [address, device] : devices_)
      if (address >= FirstZoneDevice && device) device->Answer(question);
  }
  const auto device = devices_.find(frame.receiver);
  if (device == devices_.end() || !device->second || unplugged_.contains(frame.receiver)) return;
  const auto answer = device->second->Answer(question);
  if (!answer) return;
  QByteArray bytes =
      heldBack_ + Frame{frame.sender, answer->group, answer->command, frame.receiver, answer->data}.Bytes();
  heldBack_.clear();
  if (faults.swallowed > 0) {
    --faults.swallowed;
  } else if (faults.joined > 0) {
    --faults.joined;
    heldBack_ = bytes;
  } else {
    if (faults.damaged > 0) bytes.back() = static_cast<char>(bytes.back() + 1);
    faults.damaged = std::max(0, faults.damaged - 1);
    faults.pause ? SayInPieces(bytes) : Said(bytes);
  }
  if (master_ && frame.receiver == NetworkController) master_->AnnounceSoon();
}

// As through a mobile converter, which keeps the order.
void SimulatedNetwork::SayInPieces(const QByteArray& bytes) {
  const qint64 now = Clock::Milliseconds();
  const auto say = [&](const QByteArray& piece, qint64 time) {
    Clock::After(static_cast<int>(time - now), [this, piece, alive = QPointer(this)] {
      if (alive) emit Said(piece);
    });
  };
  const qsizetype half = bytes.size() / 2;
  say(bytes.left(half), std::max(now, saidUntil_));
  saidUntil_ = std::max(now, saidUntil_) + faults.pause;
  say(bytes.mid(half), saidUntil_);
}

void SimulatedNetwork::Say(const Frame& frame) { emit Said(frame.Bytes()); }

// One unit each time. The tool hears both the question and the answer.
void SimulatedNetwork::AskForMaster(Address master) {
  for (int i = 0; i < LastUnit; ++i) {
    polledForMaster_ = polledForMaster_ == LastUnit ? FirstUnit : polledForMaster_ + 1;
    if (At<Controller>(polledForMaster_)) break;
  }
  if (!At<Controller>(polledForMaster_)) return;
  const Frame question{polledForMaster_, GroupStatusRequest, StatusRequest::AskShortStatus, master};
  Say(question);
  if (unplugged_.contains(question.receiver)) return;
  if (const auto answer = At<Controller>(question.receiver)->Answer({question.group, question.command, {}}))
    Say({master, answer->group, answer->command, question.receiver, answer->data});
}
