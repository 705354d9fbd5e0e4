// Where the bars stand, and what is written below them.
#include "core/status_accessors.h"
#include "tests/staging/staging_support.h"

class StagingChartsTest : public StagingTest {
 protected:
  static void SetSensorStages() {
    SetValues({{{6, 8}, 1}, {{6, 10}, 1}, {{6, 12}, 1.5}, {{6, 13}, 2}, {{6, 14}, 2.5}, {{6, 15}, 3}});
    SetValues({{{6, 7}, 1.5}, {{6, 9}, 1}, {{6, 11}, 2}, {{6, 24}, 3}, {{6, 25}, 3.5}});
  }
  static void SetAirStages() {
    SetValues({{{7, 16}, 55}, {{7, 17}, 65}, {{7, 18}, 4}, {{7, 19}, 180}, {{7, 20}, 120}, {{7, 21}, 6}});
    SetValues({{{7, 10}, 110}, {{7, 11}, 95}, {{7, 12}, 5}, {{7, 13}, 60}, {{7, 14}, 30}, {{7, 15}, 10}});
  }
};

TEST(StagingValuesTest, ByTheRowsLetter) {
  using enum LetterReading;
  const struct {
    const char* letter;
    double scale, factor;
    int raw;
    double value;
    LetterReading reading = Plain;
  } cases[] = {{"c", 0, 0, 255, 255},
               {"d", 0.5, 0, 5, 2.5},
               {"d", 0.5, 0, 5, 2, WholeDecimals},
               {"i", 0.5, 0, 7, 4},
               {"m", 1, 30, 5, 2},
               {"z", 1, 30, 3, 2},
               {"h", 10, 360, 1, 1},
               {"s", 2, 3, 4, 24},
               {"t", -40, 0.5, 100, 10},
               {"D", 1, 1, 5, 0},
               {"i", 200, 0, 255, 0},
               {"c", 0, 0, 11, 11},
               {"c", 0, 0, 11, 10, PulledOntoLimits},
               {"c", 0, 0, 12, 12, PulledOntoLimits},
               {"t", -1, 1, 0, 0, PulledOntoLimits}};
  for (const auto& each : cases) {
    const OrvaRow row{.MaxValue = 10, .Factor1 = each.scale, .Factor2 = each.factor, .TypeCode = each.letter};
    EXPECT_EQ(StagingRawToValue(row, each.raw, each.reading), each.value) << each.letter << each.raw;
  }
}

TEST_F(StagingChartsTest, ABarForEachCompressorAndOneForTheEconomizer) {
  const struct {
    int type, compressors;
    const char* bars;
    bool economizer;
  } cases[] = {{48, 1, "1800+480 - - -", false},
               {56, 1, "1800+480 1560+480 - -", true},
               {65, 2, "1800+480 1560+480 - -", false},
               {89, 2, "1800+480 1560+480 1320+960 -", true},
               {91, 2, "1800+480 1560+480 - -", false},  // no such heat pump, so no boards
               {63, 3, "1800+480 1560+480 1320+960 1080+480", true},
               {63, 4, "1800+480 1560+480 1320+960 1080+480", true},
               {63, 0, "- - - -", false}};
  for (const char* version : {"4.10", "5.21"}) {
    for (const auto& each : cases) {
      Store(each.type, version, each.compressors);
      SetSensorStages();
      SetRaw({4, 18}, 1);
      SetRaw({4, 19}, 2);
      Draw(&RooftopSensorDiagram);
      EXPECT_EQ(Bars(Cooling), each.bars) << version << " type " << each.type;
      EXPECT_EQ(Says("Label(77)"), each.economizer ? "YES" : "absent");
    }
  }
  EXPECT_EQ(Bars(Heating), "- - - -") << "without a compressor";
}

TEST_F(StagingChartsTest, RowsNameTheirParameters) {
  Store(63, "5.21", 4);
  SetSensorStages();
  SetValues({{{4, 18}, 1},
             {{4, 20}, 4},
             {{4, 21}, 8},
             {{4, 22}, 12},
             {{4, 23}, 2.4},
             {{3, 11}, 16},
             {{3, 12}, 20}});
  Draw(&RooftopSensorDiagram);
  ExpectTexts({{"lblCoolingDeadband", "1.00 °F|ORVA 6.08"},
               {"lblCoolingDiff4", "2.50 °F|ORVA 6.14"},
               {"lblCoolingLatch2", "No|ORVA 4.17"},
               {"lblCoolingLatch3", "Yes|ORVA 4.18"},
               {"lblCoolingStageUpTimer2", "4 mins|ORVA 4.20"},
               {"lblCoolingStageUpTimer3", "8 mins|ORVA 4.21"},
               {"lblCoolingStageUpTimer4", "12 mins|ORVA 4.22"},
               {"lblCoolingStageDownTimer", "2 mins|ORVA 4.23"},
               {"lblHeatingLatch3", "No|ORVA 3.10"},
               {"lblHeatingStageUpTimer2", "16 mins|ORVA 3.11"},
               {"lblHeatingStageUpTimer3", "absent"},
               {"lblHeatingStageDownTimer", "20 mins|ORVA 3.12"},
               {"lblAutochangeoverDeadband", "3.00 °F|ORVA 6.15"},
               {"Label(0)", "+(4.0°F)"},
               {"Label(32)", "-(0.5°F)"}});

  const QString bars = Bars(Cooling);
  TemperatureUnit = "C";
  Draw(&RooftopSensorDiagram);
  EXPECT_EQ(Bars(Cooling), bars);
  ExpectTexts(
      {{"lblCoolingDeadband", "0.56 °C|ORVA 6.08"}, {"Label(0)", "+(2.2°C)"}, {"Label(32)", "-(0.3°C)"}});
}

TEST_F(StagingChartsTest, GasAndElectricHeatByGeneration) {
  const struct {
    int type;
    const char* version;
    int latch;
    const char *bars, *legend;
  } cases[] = {{48, "4.10", 0, "2040+720 - 2520+720 -", "G2-L|Gas Heat 2 - Low Fire"},
               {52, "4.10", 1, "2040+720 2040+720 2280+960 2280+960", "G2-L|Gas Heat 2 - Low Fire"},
               {70, "4.10", 0, "2040+720 2040+720 2520+720 2520+720", "E1-2|Electric Heat 1 - Section 2"},
               {64, "5.00", 1, "2040+720 2280+960 - -", "H2"},
               {52, "5.00", 0, "2040+720 2520+720 3000+720 3240+720", "H2"},
               {68, "6.01", 1, "2040+720 2280+960 2280+1440 2280+1680", "H2"}};
  for (const auto& each : cases) {
    Store(each.type, each.version, 2);
    SetSensorStages();
    SetRaw(IsTGxType(each.type) ? OrvaNumber{3, 10} : OrvaNumber{2, 6}, each.latch);
    Draw(&RooftopSensorDiagram);
    EXPECT_EQ(Bars(Heating), each.bars) << each.type;
    EXPECT_EQ(Says("Label(45)"), each.legend);
  }
}

TEST_F(StagingChartsTest, ElectricHeatHasTimersOfItsOwn) {
  for (const char* version : {"4.10", "5.00"}) {
    Store(76, version, 2);
    SetValues({{{2, 7}, 12}, {{2, 8}, 4}, {{4, 23}, 2.4}});
    Draw(&RooftopSensorDiagram);
    ExpectTexts({{"lblHeatingStageUpTimer2", "12 mins|ORVA 2.07"},
                 {"lblHeatingStageDownTimer", "4 mins|ORVA 2.08"},
                 {"lblCoolingStageDownTimer", "2 mins|ORVA 4.23"}});
  }
}

TEST_F(StagingChartsTest, AHeatPumpHasThreeStages) {
  const std::tuple<int, int, const char*> cases[] = {
      {87, 1, "2040+720 - 2280+960 - 2280+240 -"},
      {93, 2, "2040+720 2040+720 2280+960 2280+960 2280+240 2280+240"},
      {87, 3, "- - 2520+720 - 2280+240 -"}};
  for (const auto& [type, compressors, bars] : cases) {
    Store(type, "5.21", compressors);
    SetSensorStages();
    SetValues({{{1, 18}, 2}, {{1, 19}, 0.5}, {{1, 20}, 1}, {{1, 21}, 1}, {{1, 23}, 8}});
    Draw(&RooftopSensorDiagram);
    EXPECT_EQ(Bars(Heating), bars);
    ExpectTexts({{"lblHeatingLatch1", "Yes|ORVA 1.20"}, {"lblHeatingStageUpTimer3", "8 mins|ORVA 1.23"}});
  }
}

TEST_F(StagingChartsTest, WhatIsNotKnownStaysEmpty) {
  Store(61, "4.10", 2);
  SetSensorStages();
  OrvaBlockReceived[Unit][4] = false;
  Draw(&RooftopSensorDiagram);
  ExpectTexts({{"lblCoolingLatch2", ""}, {"lblCoolingDiff2", "1.50 °F|ORVA 6.12"}});

  Store(61, "2.99", 2);
  Draw(&RooftopSensorDiagram);
  EXPECT_EQ(Bars(Cooling) + ' ' + Bars(Heating), "- - - - - - - -");
  ExpectTexts({{"lblCoolingDeadband", ""}, {"lblAutochangeoverDeadband", ""}});

  Store(61, "5.21", 2);
  OrvaBlockReceived[Unit][7] = false;
  Draw(&DischargeAirDiagram);
  EXPECT_EQ(Bars(Cooling), "- - - -");
  ExpectTexts({{"Label(8)", "DACC Setpoint"}, {"lblHeatingStageDownTimer", ""}});
}

TEST_F(StagingChartsTest, NoBarIsDrawnWhileABlockIsMissing) {
  const struct {
    Diagram (*make)(const StagedUnit&);
    QList<int> blocks;
  } cases[] = {{&RooftopSensorDiagram, {3, 4, 6}},
               {&FreshAirDiagram, {6, 7}},
               {&NTCSensorDiagram, {BlockA1, BlockA2}}};
  for (const auto& [make, blocks] : cases) {
    for (const int block : blocks) {
      make == &NTCSensorDiagram ? StoreNTC(3, 3, 2) : Store(61, "5.21", 2);
      Draw(make);
      EXPECT_TRUE(Bars(Cooling).contains('+') && Bars(Heating).contains('+'));
      OrvaBlockReceived[Unit][block] = false;
      Draw(make);
      EXPECT_FALSE((Bars(Cooling) + Bars(Heating)).contains('+')) << "block " << block;
    }
  }
}

TEST_F(StagingChartsTest, SensorChartsOfAThermostatControl) {
  StoreNTC(3, 3, 3);
  SetValues({{{BlockA2, 2}, 1}, {{BlockA2, 3}, 2}, {{BlockA2, 4}, 3}, {{BlockA2, 5}, 1}, {{BlockA2, 6}, 1}});
  SetValues(
      {{{BlockA1, 2}, 0.5}, {{BlockA1, 3}, 1}, {{BlockA1, 4}, 2}, {{BlockA1, 5}, 1}, {{BlockA4, 3}, 3}});
  Draw(&NTCSensorDiagram);
  EXPECT_EQ(Bars(Cooling), "1800+480 1320+960 840+1440");
  EXPECT_EQ(Bars(Heating), "1560+960 2280+480");
  ExpectTexts({{"lblCoolingLatch2", "Yes|ORVA A2.06"},
               {"lblCoolingLatch3", "absent"},
               {"lblCoolingStageUpTimer3", "0 mins|ORVA A2.07"},
               {"lblAutochangeoverDeadband", "3.00 °F|ORVA A4.03"}});

  UnitStatusTable[Unit][0] = 0x10;
  Draw(&NTCSensorDiagram);
  EXPECT_EQ(Bars(Cooling) + ' ' + Bars(Heating), "- - - 1560+960 -");
  ExpectTexts({{"lblCoolingDeadband", "absent"}, {"lblHeatingStageDownTimer", "absent"}});
}

TEST_F(StagingChartsTest, DischargeAir) {
  Store(54, "5.21", 3);
  SetAirStages();
  Draw(&DischargeAirDiagram);
  EXPECT_EQ(Bars(Cooling), "2280+96 2136+96 1992+96 -");
  EXPECT_EQ(Bars(Heating), "2160+120 2400+120 2640+120 2880+120");
  ExpectTexts({{"Label(8)", "DACC_SP-65 °F|ORVA 7.17"},
               {"Label(31)", "DACH_SP-95 °F|ORVA 7.11"},
               {"lblCoolingStageUpTimer2", "180 secs|ORVA 7.19"},
               {"lblHeatingStageDownTimer", "30 secs|ORVA 7.14"},
               {"lblCoolingDiff1", "6 °F|ORVA 7.21"},
               {"Label(16)", "-(80°F)"}});

  UnitStatusTable[Unit][IsOccupied.byte] = IsOccupied.mask;
  UnitStatusTable[Unit][DeviceTypeRow] = 70;
  TemperatureUnit = "C";
  Draw(&DischargeAirDiagram);
  EXPECT_EQ(Bars(Heating), "2160+120 2400+120 - -");
  ExpectTexts({{"Label(8)", "DACC_SP-12.78 °C|ORVA 7.16"},
               {"lblHeatingDeadband", "2.78 °C|ORVA 7.12"},
               {"Label(46)", "Electric Heat"},
               {"Label(7)", "+(5.6°C)"},
               {"Label1", "absent"}});
}

TEST_F(StagingChartsTest, DischargeAirOfAThermostatControlThatRunsAHeatPump) {
  StoreNTC(2, 3, 2);
  SetValues({{{BlockA4, 13}, 55}, {{BlockA4, 14}, 5}, {{BlockA4, 17}, 3}});
  Draw(&DischargeAirDiagram);
  EXPECT_EQ(Bars(Cooling), "2280+120 2208+120 2136+120 -");
  ExpectTexts({{"Label(8)", "DACC_SP-55 °F|ORVA A4.13"},
               {"Label(31)", "absent"},
               {"Label1", "Discharge air control staging is not available for heat pump unit. "}});
}

TEST_F(StagingChartsTest, DischargeAirOfAThermostatControlWithGasHeat) {
  StoreNTC(3, 2, 1);
  SetValues({{{BlockA4, 8}, 110},
             {{BlockA4, 9}, 5},
             {{BlockA4, 10}, 180},
             {{BlockA4, 11}, 120},
             {{BlockA4, 12}, 3}});
  SetValues({{{BlockA4, 13}, 55},
             {{BlockA4, 14}, 6},
             {{BlockA4, 15}, 60},
             {{BlockA4, 16}, 240},
             {{BlockA4, 17}, 4}});
  Draw(&DischargeAirDiagram);
  EXPECT_EQ(Bars(Heating), "2160+120 2232+120 - -") << "two, however many stages it has";
  ExpectTexts({{"Label(31)", "DACH_SP-110 °F|ORVA A4.08"},
               {"lblHeatingDeadband", "5 °F|ORVA A4.09"},
               {"lblHeatingStageUpTimer2", "180 secs|ORVA A4.10"},
               {"lblHeatingStageDownTimer", "120 secs|ORVA A4.11"},
               {"lblHeatingDiff1", "3 °F|ORVA A4.12"},
               {"lblCoolingStageUpTimer2", "60 secs|ORVA A4.15"},
               {"lblCoolingStageDownTimer", "240 secs|ORVA A4.16"},
               {"Label(46)", "Gas Heat"}});
}

TEST_F(StagingChartsTest, FreshAir) {
  for (const auto& [type, bars] : {std::pair{55, "2232+48 2304+48 2376+48 2448+48"}, {93, "2232+48 - - -"}}) {
    Store(type, "5.21", 2);
    SetValues({{{7, 6}, 80}, {{7, 7}, 4}, {{7, 9}, 2}, {{7, 8}, 8}, {{7, 5}, 32}});
    SetValues({{{6, 20}, 60}, {{6, 21}, 2}, {{7, 1}, 3}, {{6, 22}, 4}});
    Draw(&FreshAirDiagram);
    EXPECT_EQ(Bars(Cooling), "2280+96 2232+96 - -");
    EXPECT_EQ(Bars(Heating), bars);
    ExpectTexts({{"Label(8)", "FAC_SP-80 °F|ORVA 7.06"},
                 {"Label(31)", "FAH_SP-60 °F|ORVA 6.20"},
                 {"lblFACMinCycleTime", "8 mins|ORVA 7.08"},
                 {"lblFAHMinCycleTime", "4 mins|ORVA 6.22"},
                 {"lblAutoChangeoverDelay", "32 mins|ORVA 7.05"}});
  }
}
