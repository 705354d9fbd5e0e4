#include "orva/values/orva_device.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/versions.h"

namespace {

// The version comes from the bus, and the key becomes part of a file's name: digits only.
QString KeyOfDigits(const QString& version) {
  const auto digit = [&](int place) {
    return place < version.size() && version[place] >= '0' && version[place] <= '9';
  };
  return digit(0) && digit(2) ? QString("v%1_%2").arg(version[0]).arg(version[2]) : QString();
}

QString RooftopKey(const QString& version) {
  constexpr struct {
    const char *first, *last, *key;
  } early[] = {{"1.00", "1.02", "v1_0"},
               {"1.03", "2.99", "v1_1"},
               {"3.03", "3.03", "v3_0"},
               {"3.04", "3.05", "v3_1"},
               {"4.00", "4.00", "v4"}};
  for (const auto& group : early)
    if (IsBetween(version, group.first, group.last)) return group.key;
  return IsFrom(version, "4.01") ? KeyOfDigits(version) : QString();
}

}  // namespace

int HeatingBlockOf(int type) {
  if (type == NTCType) return BlockA1;
  return IsTHxType(type) ? 1 : IsTCxType(type) ? 2 : 3;
}

OrvaDevice OrvaDevice::Controller(Address unit) {
  const int type = GetDeviceType(unit);
  return {IsVRXType(type)   ? Rooftop
          : type == NTCType ? Thermostat
                            : None,
          WithoutBoards(type), IsVersionKnown(unit) ? GetVersionText(unit) : " ", unit};
}

OrvaDevice OrvaDevice::SensorOf(Address unit, int zoneSlot) {
  return {Sensor, 0, ZoneNames[unit][zoneSlot], unit, zoneSlot};
}

OrvaDevice OrvaDevice::ZoneLinkOf(Address unit) { return {ZoneLink, 0, ZoneSensorNames[unit], unit}; }

QList<int> OrvaDevice::Blocks() const {
  switch (kind) {
    case Rooftop:
      if (!IsFrom(version, FirstWith::Blocks0To9)) return {HeatingBlockOf(type), 4, 5, 6};
      return {0, HeatingBlockOf(type), 4, 5, 6, 7, 8, 9};
    case Thermostat:
      return {BlockA1, BlockA2, BlockA3, BlockA4};
    case Sensor:
      return {SensorBlock};
    case ZoneLink:
      return {ZoneLinkBlock, TimeClockBlock};
    case None:
      break;
  }
  return {};
}

bool OrvaDevice::Shows(int block) const {
  return Blocks().contains(block) && (block != 6 || IsFrom(version, FirstWith::TableOfBlock6));
}

int OrvaDevice::BlockInSlot(OrvaSlot slot) const {
  for (const int block : Blocks())
    if (OrvaSlot(block) == slot) return block;
  return -1;
}

QString OrvaDevice::ControllerVersionKey() const {
  if (kind == Rooftop) return RooftopKey(version);
  if (kind == Thermostat) return KeyOfDigits(version);
  return kind == None ? QString() : "v1_0";
}

bool OrvaDevice::FitsVersion(const QString& other) const {
  if (other.trimmed().isEmpty()) return false;  // not known yet, so it could be any
  const QString key = ControllerVersionKey();
  return other == version || (!key.isEmpty() && key == OrvaDevice{kind, type, other}.ControllerVersionKey());
}
