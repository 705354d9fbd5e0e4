#include "status/zone_source.h"

#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"

namespace {

QString ZoneTemperatureText(int fahrenheit) {
  return fahrenheit == 100 ? NoValue : TemperatureText(fahrenheit);
}

QString InRange(int value, int last, int factor, const char* unit) {
  return value < 1 || value > last ? NoValue : QString::number(value * factor) + QLatin1String(unit);
}

}  // namespace

ZoneSource FindZoneSource(Address unit, int zone) {
  const int config = GetZoneDeviceConfig(unit);
  const int numbered = zone - 1;
  const int own = OwnSensorSlot(unit);
  const PerZone<bool>& present = ZonePresent[unit];

  const Zones zones = ZonesOf(unit, AsOnStatusTab);
  if (zones == Zones::None) return {};
  if (NetworkControllerMaster) {
    if (zones == Zones::OwnSensor) return {own, true};
    return {numbered, present[numbered], config & OwnSensorBit ? 0 : numbered};
  }
  const bool linkBit = config & ZoneLinkBit;
  if (zones == Zones::OwnSensor) return {own, present[own] && !linkBit, 0, true};
  return {numbered, present[numbered] && linkBit, numbered};
}

ZoneTexts ReadZone(Address unit, int slot) {
  return {.zoning = RunsZoning(unit, slot),
          .temperature = ZoneTemperatureText(GetZoneTemperature(unit, slot)),
          .heatSetpoint = ZoneTemperatureText(GetZoneHeatSetpoint(unit, slot)),
          .coolSetpoint = ZoneTemperatureText(GetZoneCoolSetpoint(unit, slot)),
          .co2 = InRange(GetZoneCO2(unit, slot), 200, 10, " ppm"),
          .humidity = InRange(GetZoneRH(unit, slot), 100, 1, " %"),
          .damper = QString::number(GetZoneDamperPosition(unit, slot)) + " %",
          .boxFan = IsZoneVAVBoxFanOn(unit, slot) ? On : Off,
          .boxHeat = IsZoneVAVBoxHeatOn(unit, slot) ? On : Off};
}
