// What the network view's grid says of each device, and when its first fill is complete.
#include "network_view/device_rows.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "network_view/first_fill.h"
#include "tests/support/support.h"

namespace {

// Units as they are after the search, without a bus.
class NetworkRowsTest : public ToolTest {
 protected:
  void Add(Address unit, int type, std::map<int, int> status = {}) {
    UnitPresent[unit] = true;
    StoreStatusReply(unit, "5.01");
    StoreStatusReply(unit, QByteArray(StatusKnown, '\0'));
    UnitStatusTable[unit][DeviceTypeRow] = type;
    for (const auto& [byte, value] : status) UnitStatusTable[unit][byte] = value;
  }
  // A row as one text: "07|VRX-...|...".
  static QString Text(const DeviceRow& row) {
    QStringList cells;
    for (const GridCell& cell : row.cells) cells.append(cell.text);
    return cells.join('|');
  }
  static QStringList Rows(Address unit, GridFill fill = GridFill::Refresh) {
    QStringList rows;
    for (const DeviceRow& row : DeviceRows(unit, fill)) rows.append(Text(row));
    return rows;
  }
};

constexpr int TGxWithEconomizer = 0x38;
constexpr int ThermostatMode = 0, ZoneSensorMode = 16;

}  // namespace

TEST_F(NetworkRowsTest, AControllerWithoutSensorShowsItsOwnZone) {
  Add(7, TGxWithEconomizer, {{7, 128}, {8, 255}, {12, 128}, {13, 104}, {27, ZoneSensorMode}, {71, 112}});
  EXPECT_EQ(Rows(7), (QStringList{"07|VRX-Gas/Electric RTU||||||||0%|78 °F|---|Idle",
                                  "|ZON 01||74 °F|72 °F|68 °F|---|---|||||Idle"}));
  UnitStatusTable[7][27] = ThermostatMode;
  EXPECT_EQ(Rows(7)[1], "|ZON 01||---|72 °F|---|---|---|||||Idle");
  TemperatureUnit = "C";
  EXPECT_EQ(Rows(7)[1], "|ZON 01||---|22 °C|---|---|---|||||Idle");
}

TEST_F(NetworkRowsTest, NothingIsSaidOfAUnitBeforeItsFirstStatus) {
  UnitPresent[7] = true;
  StoreStatusReply(7, QByteArray(1, TGxWithEconomizer));
  EXPECT_EQ(Rows(7),
            (QStringList{"07|VRX-Gas/Electric RTU|||||||||---|---|", "|ZON 01||---|---|---|---|---|||||"}));
  for (const DeviceRow& row : DeviceRows(7, GridFill::First)) EXPECT_EQ(row.cells.last().backColor, White);
  UnitStatusTable[7][NoResponseRow] = MissedPollsOfSilent;
  EXPECT_EQ(Rows(7)[0], "07|VRX-Gas/Electric RTU|||||||||---|---|Offline");

  StoreStatusReply(7, QByteArray(StatusKnown, '\0'));
  StoreStatusReply(7, "5.01");  // another master has asked for its version
  EXPECT_EQ(Rows(7)[0], "07|VRX-Gas/Electric RTU||||||||0%|---|---|Idle");
}

TEST_F(NetworkRowsTest, AnOwnSensorAbove31IsReadFromItsSlotAndTheUnitFillsItsGaps) {
  constexpr int OwnSensor = 0x40;
  Add(40, 0x30, {{27, ZoneSensorMode}, {59, OwnSensor}, {35, 51}});
  ZonePresent[40][8] = true;
  ZoneStatusTable[40][8][19] = 100;  // 75 deg F
  ZoneStatusTable[40][8][16] = 60;   // 600 ppm
  ZoneDescriptions[40][0] = "Office";
  EXPECT_EQ(Rows(40)[1], "|CS 01|Office|---|75 °F|---|20%|600 ppm|||||Idle");
}

TEST_F(NetworkRowsTest, ZonesOfAZoneLinkKeepTheirNumberForTheClick) {
  constexpr int ZoneLinkWithTwoBlocks = 0x23;
  Add(3, 0x50, {{59, ZoneLinkWithTwoBlocks}});
  ZonePresent[3][0] = ZonePresent[3][9] = true;
  ZoneStatusTable[3][9][0] = 1;  // runs zoning
  ZoneStatusTable[3][9][2] = 1;  // heating
  ZoneStatusTable[3][9][18] = 128;
  ZoneDescriptions[3][0] = "Lobby";
  ZoneDescriptions[3][9] = "Attic";
  const QList<DeviceRow> rows = DeviceRows(3, GridFill::Refresh);
  ASSERT_EQ(rows.size(), 3);
  EXPECT_EQ(Text(rows[2]), "|CSZ 10|Attic|---|---|---|---|---|50 %||||Heating");
  EXPECT_EQ(Text(rows[1]), "|CS 01|Lobby|---|---|---|---|---|||||") << "it has said nothing";
  EXPECT_EQ(rows[2].unit, 3);
  EXPECT_EQ(rows[2].zone, 10);
}

TEST_F(NetworkRowsTest, StatesHaveTheirColours) {
  Add(1, 0x30);
  DeviceAlarmFlag[1] = true;
  EXPECT_EQ(DeviceRows(1, GridFill::First)[0].cells[12].text, "Alarm!");
  const GridCell alarm = DeviceRows(1, GridFill::Refresh)[0].cells[12];
  EXPECT_EQ(alarm.text, "Alarm");
  EXPECT_EQ(alarm.backColor, 0x0000FFu);

  Add(2, 104, {{NoResponseRow, 3}});
  DeviceAlarmFlag[2] = true;
  EXPECT_EQ(Rows(2), QStringList{"02|BC -Building Controller|||||||||||Alarm"});
  UnitStatusTable[2][NoResponseRow] = 4;
  EXPECT_TRUE(Rows(2)[0].endsWith("Offline"));
}

TEST_F(NetworkRowsTest, BehindANetworkControllerTheUnitsModeDecidesWhatIsListed) {
  NetworkControllerMaster = true;
  Add(5, 0x30, {{27, RemoteDemand}});
  ZoneDescriptions[5][0] = "Office";
  EXPECT_EQ(Rows(5).size(), 1) << "no zone is known yet";
  ZonePresent[5][1] = true;
  EXPECT_EQ(Rows(5).value(1), "|CS 02||---|---|---|---|---|||||" + GetUnitStateText(5));

  UnitStatusTable[5][27] = ZoneSensorMode;
  EXPECT_EQ(Rows(5).value(1), "|ZON 01||---|---|---|---|---|||||Idle");
  ZonePresent[5][4] = true;
  EXPECT_EQ(Rows(5, GridFill::First).value(1), "|CS 01|Office|---|---|---|---|---|||||Idle");
  EXPECT_EQ(Rows(5).value(1), "|CS 01|Office|---|---|---|---|---|||||") << "the sensor has said nothing";
  ZoneStatusTable[5][4][19] = 100;
  EXPECT_EQ(Rows(5).value(1), "|CS 01|Office|---|75 °F|---|---|---|||||Satisfied, Start Up");
}

TEST_F(NetworkRowsTest, TheFirstFillWaitsForTheZonesThatAUnitSaysItHas) {
  const struct {
    int level, zoneConfig, search;
    bool zonesPolled;
    int missedPolls;
    bool complete;
  } cases[] = {
      {VersionKnown, 0x00, ZonesUnknown, false, 0, false}, {VersionKnown, 0x00, ZonesUnknown, false, 3, true},
      {StatusKnown, 0x00, ZonesUnknown, false, 0, true},   {StatusKnown, 0xC0, ZonesUnknown, true, 0, false},
      {StatusKnown, 0xC0, ZonesKnown, false, 0, false},    {StatusKnown, 0xC0, ZonesPolled, true, 0, true},
      {StatusKnown, 0x80, ZonesUnknown, false, 0, true},   {StatusKnown, 0x21, ZonesUnknown, true, 0, false},
      {StatusKnown, 0x21, ZonesKnown, true, 0, true},      {StatusKnown, 0x20, ZonesUnknown, false, 0, true},
      {StatusKnown, 0x40, ZonesUnknown, false, 0, false},  {StatusKnown, 0x40, ZonesUnknown, true, 0, true},
  };
  for (const auto& unit : cases) {
    Add(5, 0x30, {{59, unit.zoneConfig}});
    SetDataLevel(5, unit.level);
    UnitStatusTable[5][NoResponseRow] = unit.missedPolls;
    ZoneDeviceKind[5] = unit.search;
    ZonePolled[5] = unit.zonesPolled;
    EXPECT_EQ(FirstFill().IsComplete(), unit.complete)
        << std::hex << unit.zoneConfig << " level " << unit.level << " search " << unit.search;
  }

  // A network controller that hasn't told of the unit's zones holds nobody up, unless it has begun to.
  NetworkControllerMaster = true;
  FirstFill fill;
  ZonePolled[5] = false;
  ZoneDeviceFlag[5] = ZonesUnknown;
  EXPECT_TRUE(fill.IsComplete());
  ZoneDeviceFlag[5] = ZonesKnown;
  EXPECT_FALSE(fill.IsComplete());
  ZoneDeviceFlag[5] = ZonesUnknown;
  EXPECT_FALSE(fill.IsComplete());
  UnitPresent[5] = false;
  EXPECT_TRUE(fill.IsComplete()) << "nor does a unit that is gone";
}
