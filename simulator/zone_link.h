// A zone link: it runs the dampers of up to 31 zones for one or more units. A network controller answers the
// same questions for all sensors on the bus.
#pragma once

#include <map>
#include <memory>

#include "simulator/comfort_sensor.h"
#include "simulator/network_file.h"

class ZoneLink : public Device {
 public:
  explicit ZoneLink(const DeviceDescription& description);

  std::optional<Message> Answer(const Message& message) override;

  std::map<int, std::shared_ptr<ComfortSensor>> zones;  // by number, from 1
  std::map<int, Address> owners;                        // of the zones that are there for one unit only
  QList<Address> units;
  QByteArray parameters, clockParameters;

 private:
  QByteArray Versions() const;
  QByteArray Presence(Address unit) const;
  QByteArray UnitList() const;
  QByteArray ZoneStatus(int block) const;

  const QString version_;
  QByteArray state_;  // the mode of the dampers, then mode and status of two inputs and two relays
};
