#include "status/header/header_screen.h"

#include <functional>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/versions.h"
#include "core/zone_tables.h"
#include "status/zone_source.h"

using namespace HeaderField;

namespace {

bool WantsBoth(Address unit) { return IsHeatingWanted(unit) && IsCoolingWanted(unit); }
bool HasAlarm(Address unit) { return DeviceAlarmFlag[unit]; }
bool IsInStandby(Address unit) { return GetSystemModeCode(unit) == RemoteStandby; }
bool HeatsFreshAirForW1(Address unit) { return IsW1InputOn(unit) && IsFreshAirHeating(unit); }
bool WarmsUp(Address unit) { return IsWarmUpCoolDownActive(unit) && IsHeatingWanted(unit); }
bool CoolsDown(Address unit) { return IsWarmUpCoolDownActive(unit) && IsCoolingWanted(unit); }
bool OnlyBlows(Address unit) { return GetSystemModeCode(unit) == AirHandler && IsBlowerOn(unit); }
bool Always(Address) { return true; }

// Who follows which rules. Rooftop controllers learned new states with their software, and those of 4.00 are
// told apart by whether the controller or a zone under it is selected.
enum Follower {
  Rooftop3 = 0x01,  // before 4.00
  Rooftop400 = 0x02,
  Rooftop400Zone = 0x04,
  Rooftop401 = 0x08,  // and later
  Thermostat = 0x10,
  BuildingController = 0x20,
  Rooftops = Rooftop3 | Rooftop400 | Rooftop400Zone | Rooftop401,
  Units = Rooftops | Thermostat,
  Everyone = Units | BuildingController,
};

struct StateRule {
  int followers;
  std::function<bool(Address)> holds;
  const char* text;
  const Color& colour;
};

// The first rule that holds names the state. Lists have room for a word only: GetUnitStateText.
const StateRule StateRules[] = {
    {Everyone, IsOffline, "Offline", StatusForeColor},
    {BuildingController, HasAlarm, "Alarm", StatusForeColor},
    {BuildingController, Always, "Online", DarkGrey},
    {Units, std::not_fn(HasSentStatus), "", DarkGrey},
    {Units, IsInStandby, "Standby", Blue},
    {Units, IsSmokeAlarmOn, "Smoke Lockout", StatusForeColor},
    {Units, IsNoRunLockout, "No Run Lockout", Red},
    {Units, IsAnyCompressorLockedOut, "Compressor Lockout", StatusForeColor},
    {Rooftop401, IsFreshAirReheat, "Fresh Air Reheat", Blue},
    {Rooftop401, IsSupermarketReheatWithRH, "Supermarket Reheat with RH Sensor", Blue},
    {Rooftop401, IsSupermarketReheatNoRH, "Supermarket Reheat with no RH Sensor", Blue},
    {Rooftop401, WantsBoth, "Siccavel Reheat", Blue},
    {Rooftop401, IsReheatValve1On, "Siccavel Reheat", Blue},
    {Rooftop400, IsFreshAirHeating, "Fresh Air Heating", Blue},
    {Rooftop400Zone | Rooftop401, HeatsFreshAirForW1, "Fresh Air Heating", Blue},
    {Rooftop400Zone | Rooftop401, IsFreshAirCooling, "Fresh Air Cooling", Blue},
    {Units, WantsBoth, "Reheat", Blue},
    {Units, IsDefrostBit4On, "Defrost", Blue},
    {Units, IsDefrostBit5On, "Defrost", Blue},
    {Units, WarmsUp, "WarmUp", Blue},
    {Units, IsHeatingWanted, "Heating", Blue},
    {Units, CoolsDown, "CoolDown", Blue},
    {Units, IsCoolingWanted, "Cooling", Blue},
    {Thermostat, OnlyBlows, "Blower On", DarkGrey},
    {Units, Always, "Idle", DarkGrey},
};

Follower FollowerOf(Address unit, bool zoneSelected) {
  const int type = GetDeviceType(unit);
  if (type == BCType) return BuildingController;
  if (type == NTCType) return Thermostat;
  if (!IsFrom(unit, FirstWith::FreshAirState)) return Rooftop3;
  if (IsFrom(unit, FirstWith::FullStatus)) return Rooftop401;
  return zoneSelected ? Rooftop400Zone : Rooftop400;
}

void ShowUnitState(Screen& header, Address unit, bool zoneSelected) {
  const Follower follower = FollowerOf(unit, zoneSelected);
  const auto rule = std::find_if(std::begin(StateRules), std::end(StateRules), [&](const StateRule& each) {
    return each.followers & follower && each.holds(unit);
  });
  const bool alarm = follower & Rooftops && !zoneSelected && HasAlarm(unit) && !IsOffline(unit);
  header.Say(Status, alarm ? "Alarm" : rule->text, {}, alarm ? StatusForeColor : rule->colour);
}

void ShowController(Screen& header, Address unit, bool zoneSelected) {
  const int type = GetDeviceType(unit);
  if (IsControllerType(type)) header.Say(Kind, GetDeviceClassName(type).trimmed());
  header.Say(Version, GetVersionText(unit));
  if (type != BCType && HasSentStatus(unit)) header.Say(Mode, GetSystemModeName(GetSystemModeCode(unit)));
  ShowUnitState(header, unit, zoneSelected);
}

void ShowZoneLink(Screen& header, Address unit) {
  header.Say(Name, "ZL" + QString::number(unit));
  header.Say(Status, "Online", {}, Blue);
  header.Say(Kind, "ZL");
  header.Say(Version, ZoneSensorNames[unit]);
}

QString Description(Address unit, int slot) { return " - " + ZoneDescriptions[unit][slot]; }

}  // namespace

Screen Header(Address unit, int zone) {
  static const Screen start({{Name}, {Status}, {Kind}, {Version}, {Mode}});
  Screen header = start;
  if (!IsUnitAddress(unit)) return header;
  if (zone == ZoneLinkNode) {
    ShowZoneLink(header, unit);
    return header;
  }

  const int type = GetDeviceType(unit);
  QString& address = header[Name].caption;
  address = QString::number(unit) + ' ' + GetUnitTypeName(type, unit);
  ShowController(header, unit, zone > 0);
  if (zone == 0) {
    if (type == BCType) address += Description(unit, 0);
    return header;
  }

  const ZoneSource source = FindZoneSource(unit, zone);
  if (!source.IsSensor()) {
    address += " - ZON" + QString::number(zone) + Description(unit, 0);
    return header;
  }
  const bool zoning = RunsZoning(unit, source.slot);
  const QString kind = zoning ? "CSZ" : "CS";
  address += " - " + kind + QString::number(zone);
  if (source.descriptionSlot >= 0) address += Description(unit, source.descriptionSlot);
  header.Say(Kind, kind);
  header.Say(Version, ZoneNames[unit][source.slot]);
  if (zoning) {
    header.Say(Mode, GetZoneModeText(unit, source.slot));
    header.Say(Status, GetZoneStateText(unit, source.slot), {}, Blue);
  }
  return header;
}
