// The header above the tabs: who is selected, and in one word what it does.
#include "core/shared_state.h"
#include "core/zone_tables.h"
#include "status/header/header_screen.h"
#include "tests/status/status_support.h"
#include "tests/support/support.h"

namespace {
constexpr Address Unit = 5;
enum Byte { Inputs = 4, Lockouts = 5, Defrost = 6, NoRun = 25, WarmUp = 26, Mode = 27, FreshAir = 34 };
enum Input { W1 = 2, W2 = 4, Y1 = 8, Y2 = 16, Smoke = 32 };
}  // namespace

TEST(StatusHeader, FirstRuleThatHoldsNamesTheState) {
  const struct {
    const char* text;
    Color colour;
    int zone;
    StatusBytes status;
  } cases[] = {
      {"Offline", Black, 0, {0x30, "4.11", {{NoResponseRow, 4}, {Mode, 209}}}},
      {"Standby", Blue, 0, {0x30, "4.11", {{NoResponseRow, 3}, {Mode, 209}, {Inputs, Smoke}}}},
      {"Smoke Lockout", Black, 0, {0x30, "4.11", {{Inputs, Smoke}, {Lockouts, 1}}}},
      {"No Run Lockout", Red, 0, {0x30, "4.11", {{NoRun, 0x20}, {Lockouts, 1}}}},
      {"Compressor Lockout", Black, 0, {0x30, "4.11", {{Lockouts, 4}, {Inputs, W1 | Y1}}}},
      {"Siccavel Reheat", Blue, 0, {0x30, "4.01", {{Inputs, W1 | Y1}}}},
      {"Siccavel Reheat", Blue, 0, {0x30, "4.01", {{37, 1}}}},
      {"Reheat", Blue, 0, {0x30, "3.03", {{Inputs, W2 | Y2}, {Defrost, 0x10}}}},
      {"Fresh Air Heating", Blue, 0, {0x30, "4.00", {{FreshAir, 1}}}},
      {"Idle", DarkGrey, 1, {0x30, "4.00", {{FreshAir, 1}}}},
      {"Fresh Air Cooling", Blue, 1, {0x30, "4.00", {{43, 0x40}}}},
      {"Idle", DarkGrey, 0, {0x30, "4.00", {{43, 0x40}}}},
      {"WarmUp", Blue, 0, {0x30, "3.03", {{WarmUp, 0x80}, {Inputs, W2}}}},
      {"Idle", DarkGrey, 0, {0x30, "3.03", {{WarmUp, 0x80}}}},
      {"CoolDown", Blue, 0, {96, "1.02", {{WarmUp, 0x80}, {Inputs, Y1}}}},
      {"Blower On", DarkGrey, 0, {96, "1.02", {{Mode, 176}, {16, 0x40}}}},
      {"Online", DarkGrey, 0, {104, "1.04", {{Inputs, Smoke}}}},
  };
  for (const auto& [text, colour, zone, status] : cases) {
    StoreUnit(Unit, status);
    const Screen header = Header(Unit, zone);
    EXPECT_EQ(header.Caption("lblunitinfo(2)"), text) << status.version;
    EXPECT_EQ(header["lblunitinfo(2)"].colour, colour) << text;
  }
}

TEST(StatusHeader, AlarmStandsBeforeAllButOffline) {
  DeviceAlarmFlag[Unit] = true;
  for (const int type : {0x30, 104}) {
    StoreUnit(Unit, {type, "4.11", {{Mode, 209}}});
    EXPECT_EQ(Header(Unit, 0).Caption("lblunitinfo(2)"), "Alarm");
    UnitStatusTable[Unit][NoResponseRow] = 4;
    EXPECT_EQ(Header(Unit, 0).Caption("lblunitinfo(2)"), "Offline");
  }
  StoreUnit(Unit, {0x30, "4.11", {{Mode, 209}}});
  EXPECT_EQ(Header(Unit, 1).Caption("lblunitinfo(2)"), "Standby") << "a zone under it has no alarms";
}

TEST(StatusHeader, NamesEveryNode) {
  StoreUnit(40, {0x30, "5.00", {{Mode, 16}, {59, 0x40}}});
  ZoneDescriptions[40][0] = "Gym";
  ZoneNames[40][8] = "1.05";
  ZoneSensorNames[40] = "2.01";
  ZoneStatusTable[40][8][2] = 1;
  const auto line = [](int zone) {
    const Screen header = Header(40, zone);
    QStringList texts;
    for (const char* control :
         {"lblunitinfo(1)", "lblunitinfo(2)", "lblunitinfo(3)", "lblunitinfo(4)", "lblSystemMode"})
      texts << header.Caption(control);
    return texts.join('|');
  };
  const QString mode = "Zone Sensor Control Mode With No Backup";
  EXPECT_EQ(line(0), "40 Gas/Electric RTU|Idle|VRX|5.00|" + mode);
  EXPECT_EQ(line(1), "40 Gas/Electric RTU - CS1 - Gym|Idle|CS|1.05|" + mode);
  ZoneStatusTable[40][8][0] = 1;
  EXPECT_EQ(line(1), "40 Gas/Electric RTU - CSZ1 - Gym|Heating|CSZ|1.05|Start Up");
  EXPECT_EQ(line(ZoneLinkNode), "ZL40|Online|ZL|2.01|");

  UnitStatusTable[40][59] = 0;
  EXPECT_EQ(line(1), "40 Gas/Electric RTU - ZON1 - Gym|Idle|VRX|5.00|" + mode);
  StoreUnit(40, {104, "1.04"});
  EXPECT_EQ(line(0), "40 Building Controller - Gym|Online|BC|1.04|");
}
