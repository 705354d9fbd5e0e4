// What the Equipment Configuration tab makes of a unit's bytes.
#include "core/device_types.h"
#include "tests/equipment/equipment_support.h"

class EquipmentScreenTest : public EquipmentTest {
 protected:
  static ScreenCell Cell(const char* array, int index) {
    return EquipmentScreen(Unit)[QString("%1(%2)").arg(array).arg(index).toStdString()];
  }
  static QString Frame(int index) { return Cell("fraequip", index).caption; }
  static QString Join(const QList<int>& labels, QString ScreenCell::*what) {
    QStringList texts;
    for (const int label : labels) texts << Cell("lblEquip", label).*what;
    return texts.join('|');
  }
  static QString Values(const QList<int>& labels) { return Join(labels, &ScreenCell::caption); }
  static QString Sources(const QList<int>& labels) { return Join(labels, &ScreenCell::toolTip); }
  // For each: "+" usable, "-" grey, " " hidden.
  static QString Buttons() {
    QString states;
    for (int i = 0; i < 4; ++i) {
      const ScreenCell button = Cell("cmdControlStaging", i);
      states += !button.visible ? ' ' : button.enabled ? '+' : '-';
    }
    return states;
  }
};

TEST_F(EquipmentScreenTest, TheReplyTellsTheHardware) {
  const std::tuple<int, const char*, const char*, const char*> cases[] = {
      {Gas, "4.09", "f00304ff", "4|3|Unit Off||||"},
      {Gas, "4.10", "30020400", "2|2|Neg Press||||"},
      {Gas, "4.09", "0f010500", "0|1|Pos Press||||"},
      {HeatPump, "4.10", "10010556", "1|1|Unknown Mode|1|15 mins|30 mins|YES"},
      {HeatPump, "5.21", "400203b8", "3|2|Purge|2|25 mins|60 mins|NO"}};
  for (const auto& [type, version, reply, shown] : cases) {
    Store(type, version);
    StoreBytes(EquipmentConfigReply[Unit], char(type) + Hex(reply));
    EXPECT_EQ(Values({18, 2, 12, 14, 15, 16, 17}), shown);
  }
  UnitStatusTable[Unit][41] = 0x80;
  EXPECT_EQ(Values({1, 18, 2}), "3|1,2Stage|1, ECM");
}

TEST_F(EquipmentScreenTest, LowAmbientRowsFollowFamilyAndVersion) {
  const std::tuple<int, const char*, const char*, const char*> cases[] = {
      {Gas, "2.99", "4.06|4.07|4.08|4.09|4.09|4.09|4.09", "RAT Limits"},
      {Gas, "3.03", "4.05|4.06|4.07|4.08|4.09|4.10|4.11", "RAT Limit - Disabled"},
      {HeatPump, "2.99", "1.06|1.07|1.08|1.09|1.09||", "RAT Limits"},
      {HeatPump, "5.21", "1.05|1.06|1.07|1.08|1.09||", "RAT Limit - Disabled"}};
  for (const auto& [type, version, sources, limits] : cases) {
    Store(type, version);
    EXPECT_EQ(Sources({5, 6, 7, 8, 9, 10, 11}).remove("ORVA "), sources);
    EXPECT_EQ(Frame(2), limits);
  }
}

TEST_F(EquipmentScreenTest, CelsiusConvertsTemperaturesAndHalvesTheDeadband) {
  Store(Gas, "3.04");
  SetValue({4, 8}, 50);
  SetValue({6, 20}, 59);
  SetValue({6, 21}, 10);
  EXPECT_EQ(Values({8, 19, 20}), "50 °F|59 °F|10 °F");
  TemperatureUnit = "C";
  EXPECT_EQ(Values({8, 19, 20}), "10 °C|15 °C|5 °C");
  EXPECT_EQ(Frame(6), "Fresh Air Tempering (FAT) Operation - Enabled");
  EXPECT_TRUE(Cell("lblEquip", 19).visible);
  SetRaw({6, 20}, 138);
  EXPECT_EQ(Values({19, 20, 21}), "||");
}

TEST_F(EquipmentScreenTest, VentilationGoesByCO2OrByVolts) {
  Store(Gas, "5.01");
  SetRaw({5, 18}, 100);
  SetRaw({5, 17}, 64);
  SetValue({5, 20}, -31);
  SetValue({5, 21}, 132);
  TemperatureUnit = "C";
  EXPECT_EQ(Values({24, 25, 26, 27, 28, 29}), "784 ppm|502 ppm|Disabled||Disabled|");
  SetRaw({5, 26}, 3);
  SetValue({5, 20}, 41);
  SetValue({5, 19}, 14);
  EXPECT_EQ(Values({25, 26, 27}), "2.51 V|5 °C|-10 °C");
  EXPECT_EQ(Frame(7), "Outdoor Air Control");
  Store(Gas, "5.00");
  EXPECT_EQ(Values({22}), "") << "no CO2 sensor";
  UnitStatusTable[Unit][9] = 1;
  SetRaw({5, 18}, 100);
  EXPECT_EQ(Values({24}), "784 ppm");
  Store(GasWithoutEconomizer, "5.01");
  EXPECT_EQ(Values({22}), "");
}

TEST_F(EquipmentScreenTest, ReheatShowsItsSetpointsOrTheDigitalDemand) {
  const std::tuple<const char*, int, int, const char*> cases[] = {
      {"2.99", 2, 60, "Siccavel||"},
      {"3.03", 4, 60, "No Reheat||"},
      {"4.10", 2, 100, "Supermarket Reheat|100 %|"},
      {"5.00", 4, 60, "RH Measurement|60 %|0 %"},
      {"5.00", 3, 100, "Siccavel Reheat|OFF|"},
      {"5.00", 8, 60, "Reheat Mode Unavailable||"}};
  for (const auto& [version, mode, setpoint, shown] : cases) {
    Store(Gas, version);
    SetRaw({4, 24}, mode);
    SetRaw({4, 25}, setpoint);
    EXPECT_EQ(Frame(12) + '|' + Values({30, 13}), shown);
  }
  SetValue({7, 2}, 45);
  EXPECT_EQ(Values({50}), "Use FAH if OAT <= 45 °F");
  SetRaw({7, 4}, 138);
  EXPECT_EQ(Values({50}), "");

  for (const auto& [version, meaning] : {std::pair("4.01", ""), {"4.02", "Siccavel Reheat when occupied"}}) {
    Store(Gas, version);
    SetRaw({4, 24}, 3);
    EXPECT_EQ(Cell("fraequip", 12).toolTip, meaning) << version;
  }
}

TEST_F(EquipmentScreenTest, TheControlModeIsSummedUp) {
  Store(Gas, "5.00");
  SetRaw({6, 1}, 8);
  SetRaw({5, 9}, 1);
  SetRaw({8, 11}, 1);
  SetValue({7, 10}, 70);
  SetValue({7, 11}, 60);
  EXPECT_EQ(Values({31}),
            "Direct Demand.\n\nDischarge Air Heating -\nw/ RAT SP Reset.\nOcpSP = 70°F (ORVA 7.10)\n"
            "UnSP = 60°F (ORVA 7.11)\n\nCooling Disabled.");
  SetRaw({6, 1}, 13);
  SetRaw({5, 9}, 0);
  SetRaw({5, 4}, 3);
  EXPECT_EQ(Values({31}), "Heating Disabled.");
  SetRaw({5, 4}, 4);
  SetRaw({8, 7}, 1);
  SetValue({7, 16}, 55);
  SetValue({7, 17}, 65);
  EXPECT_EQ(Values({31}),
            "Heating Disabled.\nDischarge Air Cooling -\nw/ OAT SP Reset.\nOcpSP = 55°F (ORVA 7.16)\n"
            "UnSP = 65°F (ORVA 7.17)");
  for (const auto& [raw, text] : {std::pair(1, "No load shedding"),
                                  {15, "Input Signal Source:\nDIN2 (A133_P194-2, DIP set to VAV)"},
                                  {16, ""}}) {
    SetRaw({7, 25}, raw);
    EXPECT_EQ(Values({49}), text);
  }
}

TEST_F(EquipmentScreenTest, TheExhaustModeChoosesItsScales) {
  Store(Gas, "5.00");
  for (const auto& [index, raw] : {std::pair(20, 153), {21, 13}, {23, 0}, {24, 255}}) SetRaw({8, index}, raw);
  const std::pair<int, const char*> cases[] = {
      {0, "Single Stage, Damper Position|Blower|100 %|13 %||"},
      {2, "Single Stage, Pressure Switch|OCP|---|---||"},
      {7, "Single Stage, Pressure Sensor|Digital Input|0.1 inWC|0.05 inWC||"},
      {8, "Two Stages|Blower|100 %|13 %|0 %|100 %"},
      {10, "Two Stages|Occupied|---|---|---|---"},
      {12, "Two Stages|Always|0.1 inWC|0.05 inWC|-0.5 inWC|1 inWC"},
      {18, "Modulating with On/Off Cycling|Blower|0.1 inWC|---||"},
      {23, "Modulating|Digital Input|0.1 inWC|---||"},
      {24, "|||||"}};
  for (const auto& [mode, shown] : cases) {
    SetRaw({8, 16}, mode);
    EXPECT_EQ(Frame(11).mid(22) + '|' + Values({53, 52, 51, 34, 33}), shown);
  }
  Store(Gas, "4.10");
  SetValue({5, 9}, 50);
  EXPECT_EQ(Values({54, 52}), "Single Stg|50 %");
}

TEST_F(EquipmentScreenTest, AirDeliveryIsByPressureOrStaged) {
  Store(Gas, "5.00");
  for (const auto& [index, raw] :
       {std::pair(2, 51), {3, 25}, {4, 150}, {5, 102}, {13, 255}, {14, 51}, {15, 70}, {16, 0}})
    SetRaw({0, index}, raw);
  const std::tuple<int, const char*, const char*> cases[] = {
      {0, "---|---|---|---|", "---|---|---|---|||"},
      {1, "PID|PID|PID|PID|", "5 InWC|1 InWC|1.37 InWC|0 InWC|||"},
      {2, "||||", "||||||"},
      {11, "STG|PID|STG|STG|STG", "51 %|0.49 InWC|100 %|100 %|51 %|70 %|0 %"},
      {23, "PID|STG|STG|PID|", "1 InWC|25 %|100 %|2 InWC|||"}};
  for (const auto& [mode, modes, setpoints] : cases) {
    SetRaw({0, 1}, mode);
    EXPECT_EQ(Values({35, 36, 37, 38, 39}), modes);
    EXPECT_EQ(Values({42, 43, 44, 45, 46, 47, 48}), setpoints);
  }
}

TEST_F(EquipmentScreenTest, StagingButtonsOfARooftopUnit) {
  Store(Gas, "4.10");
  EXPECT_EQ(Buttons(), " +--");
  Store(Gas, "5.00");
  UnitStatusTable[Unit][27] = ZoneSensor;
  SetRaw({6, 20}, 138);
  EXPECT_EQ(Values({32}),
            "Fresh Air Heating is disabled.\nFresh Air Cooling:\nSetpoint = 164 °F (ORVA 7.06)");
  EXPECT_EQ(Buttons(), "+ -+");
  SetRaw({7, 6}, 108);
  SetRaw({5, 4}, 4);
  EXPECT_EQ(Buttons(), "+ +-");
  OrvaBlockReceived[Unit][0] = false;
  EXPECT_EQ(Buttons(), "- --");
  for (const auto& [version, buttons] : {std::pair("2.99", " +--"), {"3.00", " ---"}}) {
    Store(Gas, version);
    OrvaBlockReceived[Unit][6] = false;
    EXPECT_EQ(Buttons(), buttons) << version;
  }
  Store(Gas, "2.99");
  UnitStatusTable[Unit][27] = ZoneSensor;
  EXPECT_EQ(Buttons(), "+ --");
  OrvaBlockReceived[Unit][6] = false;
  EXPECT_EQ(Buttons(), "- --") << "the zone sensor's diagram would be empty";
}

TEST_F(EquipmentScreenTest, AThermostatControlBorrowsTheRows) {
  Store(NTCType, "1.05");
  SetRaw({BlockA4, 7}, 2);
  SetRaw({BlockA2, 10}, 1);
  EXPECT_EQ(Sources({8, 14, 9, 15, 3, 4}).remove("ORVA "), "A1.14|A1.08|A2.15|A2.09||A2.11");
  EXPECT_EQ(Frame(2), "RAT Limit - Enabled");
  EXPECT_FALSE(Cell("fraequip", 12).enabled);
  EXPECT_EQ(Values({31}) + Buttons(), "Zone Sensor. +--");

  Store(NTCType, "1.10");
  SetRaw({BlockA4, 7}, 2);
  EXPECT_EQ(Buttons(), " ---") << "an air handler";
  UnitStatusTable[Unit][0] = 3;
  EXPECT_EQ(Values({31}) + Buttons(), "Remote Thermostat. -+-");
}
