// What the Status tab says of a unit, from the bytes that the unit sent.
#include "core/shared_state.h"
#include "core/zone_tables.h"
#include "status/unit_status.h"
#include "tests/status/status_support.h"
#include "tests/support/support.h"

namespace {

constexpr Address Unit = 5;
enum Type {
  Gas = 0x30,
  Electric = 0x40,
  HeatPump = 0x50,
  NTC = 96,
  Compressor2 = 1,
  Compressors34 = 2,
  Heat2 = 4,
  Economizer = 8
};  // the low bits name boards

struct ScreenCase {
  const char* why;
  StatusBytes status;
  const char* control;
  const char* caption;
  const char* toolTip = nullptr;
  Color colour = StatusForeColor;
};

void ExpectCell(const Screen& screen, const ScreenCase& expected) {
  const ScreenCell& cell = screen[expected.control];
  EXPECT_EQ(cell.caption, expected.caption) << expected.why;
  if (expected.toolTip) {
    EXPECT_EQ(cell.toolTip, expected.toolTip) << expected.why;
  }
  EXPECT_EQ(cell.colour, expected.colour) << expected.why;
}

}  // namespace

TEST(StatusScreen, CompressorsAndHeat) {
  EquipmentConfigReply[Unit][0] = Gas;
  EquipmentConfigReply[Unit][1] = 0xC0;  // compressors 3 and 4
  const ScreenCase cases[] = {
      {"running", {Gas, "4.11", {{17, 1}}}, "lblK1", "ON", "K1 - ON"},
      {"must run on", {Gas, "4.11", {{17, 1}, {6, 1}}}, "lblK1", "MRT", "K1 - MINIMUM RUN TIME DELAY"},
      {"delay before lockout", {Gas, "4.11", {{6, 1}, {5, 1}}}, "lblK1", "DLY", "K1 - DELAY", Blue},
      {"locked out", {Gas, "4.11", {{5, 1}}}, "lblK1", "LKO", "K1 - LOCKOUT"},
      {"cold before load", {Gas, "4.11", {{6, 1}, {43, 0x82}}}, "lblK1", "LAL", "K1 - Low Ambient Lockout"},
      {"the fourth sheds",
       {Gas | Compressors34, "4.11", {{43, 0x80}}},
       "lblK146",
       "LS",
       "K146 - Load Shedding"},
      {"gas units don't defrost", {Gas, "4.11", {{17, 0x11}, {4, 0x0A}}}, "lblK1", "ON"},
      {"defrost", {HeatPump, "4.11", {{17, 0x11}, {4, 0x12}}}, "lblK1", "DEF", "K1 - DEFROST", Blue},
      {"second circuit",
       {HeatPump | Compressor2, "4.11", {{17, 0x22}, {4, 0x12}}},
       "lblK2",
       "DEF",
       "K2 - DEFROST",
       Blue},
      {"its valve rests", {HeatPump | Compressor2, "4.11", {{17, 0x12}, {4, 0x12}}}, "lblK2", "ON"},
      {"it isn't held back", {HeatPump | Compressor2, "4.11", {{43, 0x82}}}, "lblK2", "OFF"},
      {"two-stage compressor", {Gas | Compressor2, "4.11", {{41, 0x80}, {22, 0xFF}}}, "lblS7", ""},
      {"freezestat", {Gas, "4.11", {{21, 0x0E}}}, "lblS49", "OPN", "S49 - OPEN"},
      {"gas relay", {Gas, "4.11", {}}, "lblA12", "OFF", "W2 - OFF"},
      {"electric relay", {Electric, "4.11", {}}, "lblA12", "OFF", "K16 - OFF"},
      {"burner off", {Gas, "4.11", {{20, 0x0F}}}, "lblS18", ""},
      {"roll-out hides the next", {Gas, "4.11", {{18, 1}, {20, 0x0B}}}, "lblS18", ""},
      {"roll-out", {Gas, "4.11", {{18, 1}, {20, 0x0B}}}, "lblS47", "OPN", "S47 - OPEN"},
      {"combustion air", {Gas, "4.11", {{18, 1}, {20, 0x07}}}, "lblS18", "OPN", "S18 - OPEN"},
      {"second burner", {Gas | Heat2, "4.11", {{18, 4}, {19, 0x07}}}, "lblS45", "OPN", "S45 - OPEN"},
      {"primary hides secondary", {Gas, "4.11", {{20, 0x0C}}}, "lblS21", ""},
      {"no electric heat on", {Electric | Heat2, "4.11", {{20, 0x0F}}}, "lblGV1", ""},
      {"electric limit 1", {Electric, "4.11", {{18, 8}, {20, 0x0B}}}, "lblGV1", "OPN", "S15 - OPEN"},
      {"limit 2 behind 1", {HeatPump, "4.11", {{18, 1}, {20, 0x03}}}, "lblGV3", ""},
      {"electric limit 2", {HeatPump, "4.11", {{18, 1}, {20, 0x07}}}, "lblGV3", "OPN", "S63 - OPEN"},
      {"blower off, no flow", {Gas, "4.11", {{0, 0x20}}}, "lblFanBlower(7)", ""},
      {"belt torn", {Gas, "4.11", {{16, 0x40}}}, "lblFanBlower(7)", "OPN", "S52 - OPEN"},
  };
  for (const ScreenCase& each : cases) {
    StoreUnit(Unit, each.status);
    ExpectCell(UnitStatus(Unit, 0), each);
  }
}

TEST(StatusScreen, AirAndEconomizer) {
  StoreBlock(Unit, 5, 26, 2);  // A24 is the OAC input
  StoreBlock(Unit, 8, 16, 9);  // two exhaust fan stages
  StoreBlock(Unit + 1, 5, 26, 1);
  VAVBoardPresent[Unit] = true;
  UnitExpandedTable[Unit][0] = 12;  // the length of its record
  const int econ = Gas | Economizer;
  const ScreenCase cases[] = {
      {"outdoor air", {Gas, "4.11", {{10, 100}}}, "lblSensors(0)", "68 °F", "RT17"},
      {"half to even", {Gas, "4.11", {{71, 110}}}, "lblSensors(5)", "72 °F", "A2"},
      {"sensor broken", {Gas, "4.11", {{7, 255}}}, "lblSensors(2)", "---"},
      {"old software has no A2", {Gas, "2.99", {{71, 110}}}, "lblSensors(5)", ""},
      {"5.26 counts from 5.00", {Gas, "4.11", {{9, 128}}}, "lblSensors(3)", "1004 ppm", "A63"},
      {"not read yet", {Gas, "5.00", {{47, 128}}}, "lblSensors(3)", "", "A24"},
      {"OAC", {Gas, "5.01", {{47, 128}}}, "lblSensors(3)", "5.02 V", "A24"},
      {"humidity", {Gas, "4.11", {{35, 51}}}, "lblSensors(4)", "20 %", "A91"},
      {"sensor error", {Gas, "4.11", {{35, 1}}}, "lblSensors(4)", "Error", "A91"},
      {"one relay", {econ, "4.11", {{24, 0x10}}}, "lbxFan(0)", "ON", "K65 - ON"},
      {"its name", {econ, "4.11", {}}, "lblunitstatus(12)", "Exhaust Fan Relay"},
      {"second stage", {econ, "5.00", {}}, "lbxFan(1)", "OFF", ""},
      {"damper", {econ, "4.11", {{23, 128}}}, "lblDPos", "50 %travel"},
      {"no lockout before 4.00", {econ, "3.03", {{24, 7}, {34, 2}}}, "lblEconState", "MIN DAMPER"},
      {"all lines",
       {econ, "5.00", {{24, 7}, {34, 2}, {56, 32}}},
       "lblEconState",
       "MIN DAMPER\nFREE COOLING LOCKOUT\nGLO"},
      {"dry bulb",
       {econ, "5.00", {{24, 5}, {56, 8}, {51, 1}, {63, 240}}},
       "lblEconState",
       "FREE COOLING\nTMP"},
      {"offset",
       {econ, "5.00", {{24, 5}, {56, 8}, {51, 1}, {63, 241}}},
       "lblEconState",
       "FREE COOLING\nTMP OFFSET"},
      {"a state without a name", {econ, "5.00", {{24, 6}, {56, 4}}}, "lblEconState", "\nODE DIFF"},
  };
  for (const ScreenCase& each : cases) {
    StoreUnit(Unit, each.status);
    ExpectCell(UnitStatus(Unit, 0), each);
  }
}

// Bytes that never came must not be read as open safety switches.
TEST(StatusScreen, SaysNothingOfAUnitThatHasSaidNothing) {
  for (const int type : {int(Gas), int(NTC), 104}) {
    StoreUnit(Unit, {type});
    UnitStatusTable[Unit][70] = 0;
    const Screen screen = UnitStatus(Unit, 0);
    EXPECT_EQ(screen.Caption(type == 104 ? "lblTemperatures(0)" : "lblS4"), "") << type;
  }
}

// What one unit said of its equipment must not be shown for the next.
TEST(StatusScreen, EachUnitHasItsOwnParts) {
  StoreUnit(Unit, {Gas | Compressor2 | Compressors34});
  StoreUnit(Unit + 1, {Gas | Compressor2 | Compressors34});
  StoreUnit(Unit + 2, {HeatPump | Compressor2});
  EquipmentConfigReply[Unit][0] = EquipmentConfigReply[Unit + 2][0] = Gas;
  EquipmentConfigReply[Unit][1] = 0x40;
  EquipmentConfigReply[Unit][2] = 4;
  EquipmentConfigReply[Unit + 2][2] = 2;

  const auto greyed = [](Address unit) {
    const Screen screen = UnitStatus(unit, 0);
    QStringList titles;
    for (const char* title : {"lblCompressor2", "lblCompressor3", "lblCompressor4", "lblunitstatus(21)",
                              "lblunitstatus(22)", "lblunitstatus(23)", "lblunitstatus(24)"})
      if (!screen[title].enabled) titles << screen.Caption(title);
    return titles.join(", ");
  };
  EXPECT_EQ(greyed(Unit), "4, Fan 5");
  EquipmentConfigReply[Unit][1] = 0x80;
  EXPECT_EQ(greyed(Unit), "Fan 5") << "who has a fourth compressor has a third";
  EXPECT_EQ(greyed(Unit + 1), "") << "it hasn't answered yet, and may have them all";
  for (const char* state : {"lblK14", "lblK146", "lblFanBlower(1)", "lblFanBlower(3)"})
    EXPECT_EQ(UnitStatus(Unit + 1, 0).Caption(state), "") << state;
  EXPECT_EQ(greyed(Unit + 2), "3, 4, Fan 2, Fan 4, Fan 5") << "the second fan of a heat pump is its fan 3";
}

TEST(StatusScreen, ThermostatInputsInTheirRows) {
  StoreUnit(Unit, {Gas, "5.00", {{4, 0x42}, {39, 3}, {40, 0x50}, {27, 16}}});
  Screen screen = UnitStatus(Unit, 1);
  EXPECT_EQ(screen.Caption("fraustatus(0)"), "Four Stage TStat") << "in every mode";
  EXPECT_EQ(screen["lblDemand(1)"].toolTip, "W1 - ON") << "the FS board reads it";
  EXPECT_EQ(screen["lblDemand(3)"].toolTip, "W3 - ON");
  EXPECT_EQ(screen["lblDemand(9)"].toolTip, "G - OFF");
  EXPECT_FALSE(UnitStatus(Unit, 0)["fraustatus(0)"].visible);

  StoreUnit(Unit, {Gas, "4.11", {{4, 0x0A}, {39, 3}}});
  screen = UnitStatus(Unit, 1);
  EXPECT_EQ(screen.Caption("fraustatus(0)"), "Thermostat");
  EXPECT_EQ(screen["lblDemand(1)"].toolTip, "W1 - ON");
  EXPECT_EQ(screen["lblDemand(3)"].toolTip, "Y1 - ON");
  EXPECT_FALSE(screen["lblunitstatus(4)"].visible);
  EXPECT_TRUE(screen["lblunitstatus(17)"].enabled);
}

TEST(StatusScreen, GreysTheZoneSensorThatOldSoftwareDoesNotKnow) {
  for (const auto& [version, knows] : {std::pair("2.99", false), {"3.00", true}}) {
    StoreUnit(Unit, {Gas, version});
    EXPECT_EQ(UnitStatus(Unit, 1)["lblunitstatus(17)"].enabled, knows);
    StoreUnit(Unit, {Gas, version, {{27, 16}}});
    const Screen screen = UnitStatus(Unit, 1);
    for (const char* title : {"lblunitstatus(1)", "lblunitstatus(2)", "lblunitstatus(28)"})
      EXPECT_EQ(screen[title].enabled, knows) << title;
  }
}

TEST(StatusScreen, ZoneShowsTheRightSensor) {
  enum { Mode = 27, Config = 59 };
  const struct {
    const char* why;
    Address unit;
    int zone;
    bool networkController;
    int mode, config;
    int slot;  // the only sensor that is there
    int occupancy;
    const char* frame;
    const char* occupied;
  } cases[] = {
      {"remote demand", 5, 3, true, 129, 0, 2, 1, "Comfort Sensor Zoning", "YES"},
      {"its zone isn't there", 5, 3, true, 129, 0, 1, 1, "Zone Sensor", "setup"},
      {"own sensor, network controller", 40, 1, true, 16, 0, 8, 1, "Comfort Sensor Zoning", "YES"},
      {"none: the unit's inputs", 40, 1, true, 16, 0, 7, 1, "Zone Sensor", "NO"},
      {"own sensor", 40, 1, false, 16, 0x41, 8, 64, "Comfort Sensor Zoning", "YES"},
      {"only bit 6 means occupied", 93, 1, false, 16, 0x40, 30, 1, "Comfort Sensor Zoning", "NO"},
      {"zone link", 5, 2, false, 16, 0x62, 1, 1, "Comfort Sensor Zoning", "YES"},
      {"no source", 5, 1, false, 16, 0x01, 0, 1, "Zone Sensor", "setup"},
      {"unit's inputs", 5, 1, false, 16, 0x80, 0, 1, "Zone Sensor", "NO"},
  };
  for (const auto& each : cases) {
    StoreUnit(each.unit, {Gas, "4.11", {{Mode, each.mode}, {Config, each.config}}});
    NetworkControllerMaster = each.networkController;
    ZonePresent[each.unit] = {};
    ZonePresent[each.unit][each.slot] = true;
    ZoneStatusTable[each.unit][each.slot][0] = 1;
    ZoneStatusTable[each.unit][each.slot][3] = static_cast<quint8>(each.occupancy);
    const Screen screen = UnitStatus(each.unit, each.zone);
    EXPECT_EQ(screen.Caption("fraustatus(0)"), each.frame) << each.why;
    EXPECT_EQ(screen.Caption("lblDemand(0)"), each.occupied) << each.why;
  }
}

TEST(StatusScreen, ZoneValuesThatAreMissing) {
  StoreUnit(Unit, {Gas, "4.11", {{27, 16}, {59, 0x40}}});
  ZonePresent[Unit][4] = true;
  auto& zone = ZoneStatusTable[Unit][4];
  TemperatureUnit = "C";
  const struct {
    int temperature, co2, humidity;
    const char *temperatureText, *co2Text, *humidityText;
  } cases[] = {{0, 0, 0, "---", "---", "---"},
               {112, 200, 100, "22 °C", "2000 ppm", "100 %"},
               {128, 201, 101, "20 °C", "---", "---"}};
  for (const auto& each : cases) {
    zone[19] = static_cast<quint8>(each.temperature);
    zone[16] = static_cast<quint8>(each.co2);
    zone[15] = static_cast<quint8>(each.humidity);
    const Screen screen = UnitStatus(Unit, 1);
    EXPECT_EQ(screen.Caption("lblDemand(1)"), each.temperatureText);
    EXPECT_EQ(screen.Caption("lblDemand(4)"), each.co2Text);
    EXPECT_EQ(screen.Caption("lblDemand(5)"), each.humidityText);
    EXPECT_FALSE(screen["lblunitstatus(4)"].visible) << "a sensor that runs no zoning has no damper";
  }
}

TEST(StatusScreen, ThermostatControl) {
  StoreBlock(Unit, 5, 2, 2);
  const ScreenCase cases[] = {
      {"two stages", {NTC, "1.02", {{0, 8}, {5, 2}}}, "lblK2", "DLY", "", Blue},
      {"no third stage", {NTC, "1.02", {{0, 8}, {17, 4}}}, "lblK14", ""},
      {"one heat stage", {NTC, "1.02", {{0, 0x10}, {18, 1}}}, "lblA3", "ON", ""},
      {"no second", {NTC, "1.02", {{0, 0x10}}}, "lblW1", ""},
      {"heat pump", {NTC, "1.02", {{0, 2}, {17, 0x10}}}, "lblL1", "ON", ""},
      {"gas heat has no valve", {NTC, "1.02", {{0, 3}, {17, 0x10}}}, "lblL1", ""},
      {"input by its use", {NTC, "1.02", {}}, "lblunitstatus(13)", "Loss of Phase Protector Trip"},
      {"and its state", {NTC, "1.02", {{1, 4}}}, "lbxFan(1)", "YES"},
      {"no CO2 sensor", {NTC, "1.02", {}}, "lblSensors(3)", ""},
  };
  for (const ScreenCase& each : cases) {
    StoreUnit(Unit, each.status);
    ExpectCell(UnitStatus(Unit, 0), each);
  }
}

TEST(StatusScreen, AThermostatControlsInputsAreNamedByTheirOwnParameters) {
  const struct {
    int parameter, inputs;
    const char* rows;
  } cases[] = {{1, 0x04, "Service Input Energized NO, NO Input Energ. NO, Blower Overload Trip YES"},
               {2, 0x08, "Service Input Energized NO, Smoke Alarm YES, NC Input Energ. NO"},
               {3, 0x02, "Dirty Filter YES, NO Input Energ. NO, NC Input Energ. NO"}};
  for (const auto& [parameter, inputs, rows] : cases) {
    StoreUnit(Unit, {NTC, "1.02", {{1, inputs}}});
    StoreBlock(Unit, InputsBlock, parameter + 1, 1);
    const Screen screen = UnitStatus(Unit, 0);
    QStringList shown;
    for (const auto& [title, value] : {std::pair("lblunitstatus(11)", "lbla17"),
                                       {"lblunitstatus(12)", "lbxFan(0)"},
                                       {"lblunitstatus(13)", "lbxFan(1)"}})
      shown << screen.Caption(title) + ' ' + screen.Caption(value);
    EXPECT_EQ(shown.join(", "), rows);
  }
}

TEST(StatusScreen, BuildingController) {
  StoreUnit(Unit, {104, "1.04", {{1, 0x84}, {2, 128}, {5, 255}, {6, 0}, {16, 1}}});
  const Screen screen = UnitStatus(Unit, 0);
  const std::pair<const char*, const char*> cells[] = {
      {"lblOutputs(0)", "OFF"},        {"lblOutputs(7)", "ON"},       {"lblDigitalInputs(2)", "ON"},
      {"lblAnalogInputs(0)", "5.0 V"}, {"lblTemperatures(0)", "---"}, {"lblTemperatures(1)", "-50 °F"},
      {"lblLightSensor(1)", "Dark"}};
  for (const auto& [control, caption] : cells) EXPECT_EQ(screen.Caption(control), caption) << control;
}
