// What is learnt about zones: by way of a unit, from a network controller, and from comfort sensors
// themselves.
#include "bus/polling/polling.h"
#include "bus/polling/zone_questions.h"
#include "bus/router/sensor_owner.h"
#include "bus/zone_commands.h"
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "tests/bus/router_support.h"

namespace {

void SetMode(Address unit, int mode) { UnitStatusTable[unit][27] = static_cast<quint8>(mode); }
void SetZoneConfiguration(Address unit, int bits) { UnitStatusTable[unit][59] = static_cast<quint8>(bits); }

QByteArray Versions() {
  QByteArray versions("102");
  for (int zone = 1; zone <= 31; ++zone) versions += '2' + QByteArray::number(zone).rightJustified(2, '0');
  return versions;
}

// 31 places behind a first byte.
QByteArray List(int first, std::initializer_list<int> places) {
  QByteArray list(1, char(first));
  for (const int place : places) list += char(place);
  return list.leftJustified(32, 0);
}

class RouterZones : public RouterTest {};

}  // namespace

TEST_F(RouterZones, HaveVersions) {
  ZoneDeviceKind[40] = 102;
  HearThrough(40, 176, 0xC0, 0xC1, Versions());
  EXPECT_EQ(ZoneSensorNames[40], "1.02");
  EXPECT_EQ(ZoneNames[40][30], "2.31");
  EXPECT_TRUE(ZoneDataFlags.Versions[40]);
  EXPECT_EQ(ZoneDeviceKind[40], 100) << "the zones are looked for again";

  ZoneLinkPresent[3] = ZoneLinkPresent[7] = true;
  Hear(176, 0xC0, 0xC1, Versions());
  EXPECT_EQ(ZoneSensorNames[3], "1.02");
  EXPECT_EQ(ZoneNames[9][8], "2.09") << "each zone is some unit's own sensor";
  EXPECT_TRUE(ZoneDataFlags.Versions[31]);
  SetMode(3, RemoteDemand);
  Hear(176, 0xC0, 0xC1, Versions());
  EXPECT_EQ(ZoneNames[3][8], "2.09") << "a zoning system runs the unit";
}

TEST_F(RouterZones, ArePresentOrNot) {
  HearThrough(7, 176, 0xC0, 0xC3, List(7, {1, 0, 1}));
  EXPECT_TRUE(ZonePresent[7][0] && !ZonePresent[7][1] && ZonePresent[7][2]);
  EXPECT_EQ(ZoneDeviceKind[7], 101);

  Hear(176, 0xC0, 0xC3, List(5, {1, 1, 1, 1, 1}));
  EXPECT_TRUE(ZonePresent[5][4]);
  EXPECT_FALSE(ZonePresent[5][0]);
  EXPECT_EQ(ZoneDeviceFlag[5], 101);
  Hear(176, 0xC0, 0xC3, List(40, {1, 1, 1}));
  EXPECT_EQ(ZoneDeviceFlag[40], 101);
  Hear(130, 0xC0, 0xC3, List(6, {1, 1, 1, 1, 1, 1}));
  EXPECT_EQ(ZoneDeviceFlag[6], ZonesUnknown) << "only a network controller knows";
}

TEST_F(RouterZones, BelongToUnitsThatAreListedTogether) {
  HearThrough(3, 176, 0xC0, 0xC9, List(3, {3, 7, 0, 9}));
  EXPECT_EQ(ZoneReplyValues[3], 3);
  EXPECT_EQ(ZoneReplyValues[9], 3);

  NetworkControllerMaster = true;
  Hear(176, 0xC0, 0xC9, List(0, {0, 35, 36}));
  EXPECT_EQ(ZoneReplyValues[4], 4);
  EXPECT_EQ(ZoneReplyValues[5], 4);
  EXPECT_TRUE(IsPolled(2) && IsPolled(3) && !IsPolled(1) && !IsPolled(35));
  EXPECT_TRUE(IsPolling());
  Hear(176, 0xC0, 0xC9, List(0, {70, 71}));
  EXPECT_EQ(ZoneReplyValues[9], 8);
}

TEST_F(RouterZones, SendTheirStatusInBlocks) {
  QByteArray block(1, 3);
  for (int zone = 0; zone < 8; ++zone) block += Filled(20, 100 + zone);
  HearThrough(7, 176, 0xC0, 0x06, block);
  EXPECT_EQ(GetZoneCO2(7, 24), 100);
  EXPECT_EQ(GetZoneCO2(7, 30), 106);
  EXPECT_EQ(GetZoneCO2(8, 0), 0) << "there is no zone 32";
  EXPECT_TRUE(ZonePolled[7]);
  block[0] = 4;
  HearThrough(8, 176, 0xC0, 0x06, block);
  EXPECT_FALSE(ZonePolled[8]);
}

// Units 9, 40 and 71 give their own sensors the same address, 105.
TEST_F(RouterZones, SensorsBelongToTheUnitThatHasOne) {
  constexpr int OwnSensor = 0x40, ThroughUnit = 0xC0;
  const struct {
    const char* what;
    int configurations[3];
    Address asked;
    Address owner;
  } cases[] = {
      {"nobody is known to have one", {0, 0, 0}, 0, 9},
      {"one unit has it", {0, OwnSensor, 0}, 0, 40},
      {"one has it, another reaches its sensor itself", {ThroughUnit, 0, OwnSensor}, 0, 71},
      {"several: the one asked last", {OwnSensor, OwnSensor, OwnSensor}, 71, 71},
      {"the one asked last has none any more", {0, OwnSensor, 0}, 71, 40},
  };
  for (const auto& row : cases) {
    for (int i = 0; i < 3; ++i) SetZoneConfiguration(9 + 31 * i, row.configurations[i]);
    if (row.asked) RememberZoneQuestion({105, 0xE0, 0x86, OwnAddress, {}, row.asked});
    ZonePolled.ForgetAll();
    ZoneStatusTable.ForgetAll();
    ZoneDeviceKind.ForgetAll();
    Hear(105, 0xE0, 0x06, Filled(20, 45));
    for (const Address unit : {9, 40, 71}) {
      EXPECT_EQ(ZonePolled[unit], unit == row.owner) << row.what << ", unit " << unit;
      EXPECT_EQ(GetZoneCO2(unit, 8), unit == row.owner ? 45 : 0) << row.what << ", unit " << unit;
    }
    EXPECT_EQ(ZoneDeviceKind[row.owner], 101) << row.what;
  }
}

TEST_F(RouterZones, SensorsOfANetworkController) {
  NetworkControllerMaster = true;
  ZoneLinkPresent[4] = ZoneLinkPresent[9] = true;
  Hear(101, 0xE0, 0x06, Filled(20, 45), 176);
  EXPECT_EQ(GetZoneCO2(9, 4), 45) << "a zone of the last zone link";
  EXPECT_FALSE(ZonePolled[9]);
  Hear(101, 0xE0, 0x06, Filled(20, 45));
  EXPECT_TRUE(ZonePolled[9]);
  ZoneReplyValues[5] = 5;
  Hear(101, 0xE0, 0x06, Filled(20, 46));
  EXPECT_EQ(GetZoneCO2(5, 4), 46) << "a listed unit's own";
}

// Every unit is polled as if it had a zone link, and listed: neither tells whose a zone is.
TEST_F(RouterZones, OfANetworkControllerBelongToTheUnitThatHasThem) {
  NetworkControllerMaster = true;
  for (const Address unit : {2, 3, 4, 40, 60}) {
    ZoneLinkPresent[unit] = true;
    ZoneReplyValues[unit] = 2;
  }
  SetMode(3, RemoteDemand);
  SetMode(60, RemoteDemand);
  Hear(176, 0xC0, 0xC3, List(2, {0, 1}));
  Hear(176, 0xC0, 0xC3, List(3, {0, 0, 1, 1}));
  Hear(176, 0xC0, 0xC3, List(40, {0, 0, 0, 0, 0, 0, 0, 0, 1}));
  Hear(176, 0xC0, 0xC3, List(60, {0, 0, 0, 0, 1}));
  Hear(176, 0xC0, 0xC1, Versions());
  const struct { Address sensor, unit; } owners[] = {{98, 2}, {99, 3}, {100, 3}, {105, 40}, {101, 60}};
  for (const auto& [sensor, unit] : owners) {
    const int zone = sensor - 97;
    Hear(sensor, 0xE0, 0x06, Filled(20, sensor));
    EXPECT_EQ(GetZoneCO2(unit, zone), sensor) << sensor;
    EXPECT_TRUE(ZonePolled[unit]) << sensor;
    EXPECT_FALSE(ZoneNames[unit][zone].isEmpty()) << sensor;
  }
  EXPECT_EQ(ZoneSensorNames[60], "1.02");
  EXPECT_FALSE(ZonePolled[4]);

  UnitStatusTable[60][72] = StatusKnown;
  ZoneDeviceFlag[60] = ZonesKnown;
  EXPECT_EQ(ZoneQuestions(60).value(0), (Frame{101, 0xE0, 0x86})) << "no zone lives below 97";
}

TEST_F(RouterZones, WhatAUnitPassesOnIsOfItsOwnDevices) {
  for (const Address unit : {12, 20}) {
    HearThrough(unit, 176, 0xC0, 0x44, Filled(120, unit));
    HearThrough(unit, 176, 0xC0, 0x45, Filled(60, unit));
    HearThrough(unit, 99, 0xE0, 0x14, Filled(40, unit));
    HearThrough(unit, 176, 0xC0, 0xCB, Filled(11, unit));
    EXPECT_TRUE(ZoneDataFlags.ZL[unit] && ZoneDataFlags.ZLTC[unit] && ZoneDataFlags.CS[unit][2]) << unit;
    EXPECT_EQ(ZoneDeviceBlocks.ZL[unit].bytes[119], unit);
  }
  EXPECT_EQ(ZLReplyData[12][10], 12);
  EXPECT_EQ(ZoneDeviceBlocks.ZL[12].lastRow, 119);
}

TEST_F(RouterZones, ParametersFromANetworkControllerAreForTheUnitThatTheyWereAskedFor) {
  NetworkControllerMaster = true;
  ZoneLinkPresent[3] = ZoneLinkPresent[7] = true;
  SendFrame(High, FrameFor(ZoneLinkOf(3), GroupNetworkService, NetworkService::AskZoneLink));
  SendFrame(Low, FrameFor(ZoneLinkOf(7), GroupNetworkService, NetworkService::AskZonePresence, "\7"));
  Hear(176, 0xC0, 0x44, Filled(120, 5));
  Hear(176, 0xC0, 0x45, Filled(120, 6));
  EXPECT_EQ(ZoneDeviceBlocks.ZL[3].bytes[119], 5);
  EXPECT_EQ(ZoneDeviceBlocks.ZLTC[3].bytes[119], 6);
  EXPECT_FALSE(ZoneDataFlags.ZL[7]);
}

TEST_F(RouterZones, SensorParametersBelongToTheUnitThatTheyWereAskedFor) {
  RememberZoneQuestion({105, 0xE0, 0x13, OwnAddress, {}, 40});
  RememberZoneQuestion({105, 0xE0, 0x86, OwnAddress, {}, 9});
  Hear(105, 0xE0, 0x14, Filled(40, 8));
  EXPECT_TRUE(ZoneDataFlags.CS[40][8]);
  EXPECT_FALSE(ZoneDataFlags.CS[9][8]);
}

TEST_F(RouterZones, ASingleSensorIsHeardWhenItAnswersTheTool) {
  SingleSensorMode = true;
  Hear(105, 0xE0, 0x14, Filled(27, 3), 176);
  EXPECT_FALSE(SingleSensorFound);
  Hear(105, 0xE0, 0x14, Filled(27, 3));
  EXPECT_TRUE(SingleSensorFound);
  EXPECT_EQ(SingleSensorZone, 9);
  EXPECT_EQ(ZoneDeviceBlocks.CS[9][8].lastRow, 26);
  Hear(105, 6, 0x40, "2.04");
  EXPECT_EQ(ZoneNames[9][8], "2.04");
  Hear(105, 0xE0, 0x06, Filled(20, 45));
  EXPECT_EQ(GetZoneCO2(9, 8), 45);
}
