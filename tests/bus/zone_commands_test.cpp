// Which zones a unit has, and by which road a frame reaches one of their devices.
#include "bus/zone_commands.h"

#include "bus/download.h"
#include "bus/line/send.h"
#include "core/orva_blocks.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "tests/bus/router_support.h"

namespace {

void Configure(Address unit, int bits) { UnitStatusTable[unit][GetZoneDeviceConfig.byte] = bits; }

class ZoneCommands : public RouterTest {};

}  // namespace

TEST_F(ZoneCommands, TheRulesDifferOnlyWhereAConfigurationIsUnusual) {
  using enum Zones;
  const struct {
    int configuration;
    Zones listed, polled, onStatusTab, awaited;
  } cases[] = {
      {0x00, None, None, None, None},
      {0x23, Numbered, Numbered, Numbered, Numbered},
      {0xC0, OwnSensor, OwnSensor, OwnSensor, OwnSensor},
      {0x20, Numbered, None, None, None},
      {0x03, None, Numbered, Numbered, None},
      {0x43, OwnSensor, OwnSensor, OwnSensor, OwnSensor},
      {0x63, OwnSensor, OwnSensor, Numbered, Numbered},
      {0xA3, Numbered, Numbered, Numbered, None},
  };
  for (const auto& row : cases) {
    Configure(5, row.configuration);
    EXPECT_EQ(
        (QList{ZonesOf(5, AsListed), ZonesOf(5, AsPolled), ZonesOf(5, AsOnStatusTab), ZonesOf(5, AsAwaited)}),
        (QList{row.listed, row.polled, row.onStatusTab, row.awaited}))
        << std::hex << row.configuration;
  }
}

TEST_F(ZoneCommands, AFrameTakesTheRoadOfItsDevice) {
  const struct {
    const char* what;
    bool behindController;
    int configuration;
    Selection node;
    const char* sent;
  } cases[] = {
      {"an own sensor", false, 0x40, {5, 1}, "101 5/f0"},
      {"one in the second block", false, 0x40, {40, 1}, "105 5/f0"},
      {"one that only its unit reaches", false, 0xC0, {93, 1}, "93 c0/70 7f05f0"},
      {"a zone of a zone link", false, 0x21, {40, 3}, "40 c0/70 6305f0"},
      {"a zone that the link hasn't", false, 0x21, {40, 4}, ""},
      {"the zone link", false, 0x21, {40, ZoneLinkNode}, "40 c0/70 b005f0"},
      {"a plain zone", false, 0x00, {5, 1}, ""},
      {"a controller", false, 0x40, {5, 0}, ""},
      {"a network controller's zone", true, 0x21, {5, 3}, "99 5/f0"},
      {"an own sensor behind one", true, 0xC0, {5, 1}, "101 5/f0"},
      {"the network controller", true, 0x21, {5, ZoneLinkNode}, "176 5/f0"},
  };
  for (const auto& row : cases) {
    NetworkControllerMaster = row.behindController;
    Configure(row.node.unit, row.configuration);
    ZoneLinkPresent[row.node.unit] = ZonePresent[row.node.unit][2] = true;
    if (const auto device = FindZoneDevice(row.node))
      SendFrame(High, FrameFor(*device, GroupUnitCommand, UnitCommand::Reset));
    EXPECT_EQ(Asked().join(','), row.sent) << row.what;
  }
}

// Units 9 and 40 give their own sensors the same address.
TEST_F(ZoneCommands, TheAnswerGoesToTheDevicesUnit) {
  for (const Address unit : {9, 40}) Configure(unit, OwnSensorBit);
  Download download;
  download.Start({FrameFor(OwnSensorOf(40), GroupZoneDevice, ZoneDevice::AskParameters)});
  Hear(105, GroupZoneDevice, ZoneDevice::Parameters, Filled(40, 8));
  EXPECT_TRUE(ZoneDataFlags.CS[40][8]);
  EXPECT_FALSE(ZoneDataFlags.CS[9][8]);
}
