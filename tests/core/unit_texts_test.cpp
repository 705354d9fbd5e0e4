// The texts made of what units and zones report, and numbers as the screens write them.
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/temperature.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "tests/support/expect.h"

namespace {
constexpr Address Unit = 5;
}

TEST(Temperature, GoesToTheNearestDegreeAndBack) {
  const struct {
    int fahrenheit, celsius;
  } cases[] = {{-40, -40}, {31, -1}, {32, 0}, {50, 10}, {68, 20}, {72, 22}, {212, 100}};
  for (const auto& [fahrenheit, celsius] : cases) EXPECT_EQ(FahrenheitToCelsius(fahrenheit), celsius);
  EXPECT_EQ(CelsiusToFahrenheit(0), 32);
  EXPECT_EQ(CelsiusToFahrenheit(20), 68);
  for (int celsius = -100; celsius <= 200; ++celsius)
    EXPECT_EQ(FahrenheitToCelsius(CelsiusToFahrenheit(celsius)), celsius);
}

TEST(FormatNumber, FollowsTheFormat) {
  const struct {
    double value;
    const char* format;
    const char* text;
  } cases[] = {
      {0, "##0.00", "0.00"},
      {1999.965, "##0.00", "1999.96"},
      {0.125, "##0.00", "0.12"},
      {2.675, "##0.00", "2.68"},
      {-0.001, "##0.00", "0.00"},
      {-8.746, "##0.0", "-8.7"},
      {2.5, "0", "2"},
      {3.5, "##0", "4"},
      {7, "00", "07"},
      {0.5, "#.0#", ".5"},
      {12.25, "0.0##", "12.25"},
  };
  for (const auto& [value, format, text] : cases) EXPECT_EQ(FormatNumber(value, format), text) << value;
}

TEST(Path, EndsInTheFilesNameOnEverySystem) {
  for (const char* path :
       {"C:\\ORVAUserFiles\\Roof 1.dat", "/home/user/Roof 1.dat", "C:/a\\Roof 1.dat", "Roof 1.dat"})
    EXPECT_EQ(GetFileNameFromPath(path), "Roof 1.dat");
  EXPECT_EQ(GetFileNameFromPath("C:\\"), "");
}

TEST(DeviceTypes, HaveTheirTexts) {
  const struct {
    int type;
    const char* deviceClass;
    const char* code;
  } cases[] = {{47, "N/A", "UNKNOWN OR N/A"},
               {48, "VRX", "TGx"},
               {79, "VRX", "TCx"},
               {82, "VRX", "THx"},
               {96, "NTC", "NTC"},
               {100, "N/A", "UNKNOWN OR N/A"},
               {104, "BC ", "BC "}};
  for (const auto& [type, deviceClass, code] : cases) {
    EXPECT_EQ(GetDeviceClassName(type), deviceClass);
    EXPECT_EQ(GetUnitTypeCode(type, Unit), code);
  }
  EXPECT_EQ(GetSystemModeName(209), "Remote Standby Mode");
  EXPECT_EQ(GetSystemModeName(19), "Unknown System Operational Mode");
}

TEST(DeviceTypes, ThermostatTellsItsEquipment) {
  const struct {
    int equipment;
    const char* code;
  } cases[] = {{192, "AHU"}, {1, "HP1"}, {2, "HP2"}, {3, "GHT"}, {36, "EHT"}};
  for (const auto& [equipment, code] : cases) {
    StoreStatusReply(Unit, QByteArray(72, 0));
    UnitStatusTable[Unit][0] = static_cast<quint8>(equipment);
    EXPECT_EQ(GetUnitTypeCode(NTCType, Unit), code);
  }
  SetDataLevel(Unit, 30);
  EXPECT_EQ(GetUnitTypeCode(NTCType, Unit), "NTC");
  EXPECT_EQ(GetUnitTypeName(NTCType, Unit), "");
}

TEST(BoardNames, FollowTheTypeAndTheUnit) {
  VAVBoardPresent[Unit] = true;
  EXPECT_EQ(
      GetBoardNames(61, Unit),
      "Main Board A55\nCompressor Board 1 A57\nGas Heat Board A58\nEconomizer Board A56\nVAV Board A133\n");
  VAVBoardPresent[Unit] = false;
  EXPECT_EQ(GetBoardNames(96, Unit), "NTC Board A113\n");
  EXPECT_EQ(GetBoardNames(90, Unit), "Device Type not found\n") << "no heat pump has the second board";
}

TEST(UnitState, FirstRuleThatHoldsNamesIt) {
  enum { Mode = 27, Inputs = 4, W1 = 2, W2 = 4, Y1 = 8 };
  const struct {
    const char* text;
    int mode, inputs;
    int otherByte = 0, otherValue = 0;
  } cases[] = {
      {"Idle", 0, 0},
      {"W2", 0, W2},
      {"W1 W2", 0, W1 | W2},
      {"Reheat", 0, W2 | Y1},
      {"Idle", 0, W1, 39, 1},  // four stages: the FS board reads the inputs, and none is on
      {"FS CL", 0, 0, 40, 4},
      {"Heating", 16, W1},
      {"WarmUp", 16, W1, 26, 0x80},
      {"Cooling", 16, Y1},
      {"FAT Heat", 16, W1, 34, 1},
      {"Lockout", 16, Y1, 5, 4},
      {"Defrost", 16, W1, 6, 0x20},
      {"Blower On", 176, 0, 16, 0x40},
      {"Idle", 16, 0, 16, 0x40},
      {"Standby", 209, W1},
  };
  for (const auto& [text, mode, inputs, otherByte, otherValue] : cases) {
    UnitStatusTable[Unit] = {};
    UnitStatusTable[Unit][StatusStoredRow] = 1;
    UnitStatusTable[Unit][39] = otherByte == 40;
    UnitStatusTable[Unit][Mode] = static_cast<quint8>(mode);
    UnitStatusTable[Unit][otherByte] = static_cast<quint8>(otherValue);
    UnitStatusTable[Unit][Inputs] = static_cast<quint8>(inputs);
    EXPECT_EQ(GetUnitStateText(Unit), text) << mode << " " << inputs;
  }
  EXPECT_EQ(GetUnitLinkText(Unit), "Online");
  UnitStatusTable[Unit][NoResponseRow] = 3;
  EXPECT_EQ(GetUnitStateText(Unit), "Offline");
  EXPECT_EQ(GetUnitLinkText(Unit), "Offline");
  DeviceAlarmFlag[Unit] = true;
  EXPECT_EQ(GetUnitStateText(Unit), "Alarm");
  EXPECT_EQ(GetUnitLinkText(Unit), "Alarm");
}

TEST(ZoneFields, AreRoundedAsTheyAreShown) {
  Bytes<176>& zone = ZoneStatusTable[Unit][30];
  const struct {
    int raw, degrees, damper;
  } cases[] = {{0, 100, 0}, {2, 100, 1}, {3, 99, 1}, {6, 98, 2}, {128, 68, 50}, {255, 36, 100}};
  for (const auto& [raw, degrees, damper] : cases) {
    zone[6] = zone[18] = zone[19] = static_cast<quint8>(raw);
    EXPECT_EQ(GetZoneHeatSetpoint(Unit, 30), degrees);
    EXPECT_EQ(GetZoneTemperature(Unit, 30), degrees);
    EXPECT_EQ(GetZoneDamperPosition(Unit, 30), damper);
  }
  zone[1] = 2;
  zone[12] = 2;
  EXPECT_EQ(GetZoneModeText(Unit, 30), "Unknown mode");
  EXPECT_FALSE(IsZoneVAVBoxHeatOn(Unit, 30));
  EXPECT_TRUE(IsZoneVAVBoxFanOn(Unit, 30));
  EXPECT_EQ(GetZoneStateText(0, 0), "");
  EXPECT_EQ(GetZoneCO2(94, 31), 0);
}

// Each device keeps as many parameters as it sent, and an upload later sends as many.
TEST(ZoneParameters, KeepTheirOwnCount) {
  StoreCSOrva(3, 0, QByteArray(56, 1));
  StoreCSOrva(3, 1, QByteArray(120, 2));
  StoreZLOrva(4, QByteArray(201, 3));
  EXPECT_EQ(ZoneDeviceBlocks.CS[3][0].lastRow, 55);
  EXPECT_EQ(ZoneDeviceBlocks.CS[3][1].lastRow, 119);
  EXPECT_EQ(ZoneDeviceBlocks.ZL[4].lastRow, 175);
}
