// What the zones behind a unit said, field by field, and the one-word states of units and zones. A zone's
// slot is its number less 1.
#pragma once

#include <QString>

#include "core/told_by_units.h"

inline ToldByUnits<PerZone<Bytes<176>>> ZoneStatusTable;  // [address][slot]

// A zone link tells how its zones are in blocks: so many zones, and so many bytes of each.
inline constexpr int ZonesInStatusBlock = 8;
inline constexpr int BytesOfEachZone = 20;

struct ZoneByte {
  int byte;
  int operator()(Address unit, int slot) const;
};

struct ZoneBit {
  int byte;
  int mask;
  bool operator()(Address unit, int slot) const;
};

// base + byte / divisor, to the nearest whole number.
struct ZoneValue {
  int byte;
  double base;
  double divisor;
  int operator()(Address unit, int slot) const;
};

inline constexpr ZoneByte GetZoneStatusByte0{0};  // its lowest bit is set on a sensor that runs zoning
inline constexpr ZoneByte GetZoneModeCode{1};
inline constexpr ZoneByte GetZoneStateCode{2};
inline constexpr ZoneByte GetZoneStatusByte3{3};             // 0x40: occupied
inline constexpr ZoneValue GetZoneHeatSetpoint{6, 100, -4};  // deg F; 100: none
inline constexpr ZoneValue GetZoneCoolSetpoint{7, 100, -4};  // deg F; 100: none
inline constexpr ZoneBit IsZoneVAVBoxHeatOn{12, 0x01};
inline constexpr ZoneBit IsZoneVAVBoxFanOn{12, 0x02};
inline constexpr ZoneByte GetZoneRH{15};                        // percent; a value outside 1 to 100: none
inline constexpr ZoneByte GetZoneCO2{16};                       // tens of ppm; a value outside 1 to 200: none
inline constexpr ZoneValue GetZoneDamperPosition{18, 0, 2.55};  // percent
inline constexpr ZoneValue GetZoneTemperature{19, 100, -4};     // deg F; 100: none

// Until then all its fields read as 0, which is no reading, and it has neither mode nor state.
bool HasZoneReported(Address unit, int slot);

QString GetZoneModeText(Address unit, int slot);
QString GetZoneStateText(Address unit, int slot);

QString GetUnitStateText(Address unit);  // "Alarm", "Offline", "Heating" ...; empty while nothing is known
QString GetUnitLinkText(Address unit);   // "Alarm", "Online" or "Offline"
