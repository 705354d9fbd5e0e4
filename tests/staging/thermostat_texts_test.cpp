// Which stages run on which demand of a thermostat.
#include "core/status_accessors.h"
#include "tests/staging/staging_support.h"

using StagingTextsTest = StagingTest;

TEST_F(StagingTextsTest, CoolingByVersionAndOption) {
  const struct {
    const char* version;
    int type, compressors, option, oneOnY1;
    const char *first, *second, *third = "";
  } cases[] = {{"3.03", 56, 3, 1, 0, "If OAS, Free Cool + CP1\nIf not OAS, CP1 + CP2",
                "If OAS, Free Cool + CP1 + CP2\nIf not OAS, CP1 + CP2 + CP3"},
               {"4.10", 56, 1, 1, 0, "If OAS, Free Cool\nIf not OAS, CP1",  //
                "If OAS, Free Cool + CP1\nIf not OAS, CP1"},
               {"4.10", 56, 2, 1, 0, "If OAS, Free Cool\nIf not OAS, CP1",
                "If OAS, Free Cool + CP1\nIf not OAS, CP1 + CP2"},
               {"4.10", 56, 4, 1, 0, "If OAS, Free Cool + CP1\nIf not OAS, CP1 + CP2",
                "If OAS, Free Cool + CP1 + CP2\nIf not OAS, CP1 + CP2 + CP3 + CP4"},
               {"4.10", 55, 4, 2, 0, "CP1\nCP2", "CP1\nCP2\nCP3\nCP4"},
               {"5.00", 71, 4, 3, 0, "CP1 + CP2", "CP1 + CP2 + CP3", "CP1 + CP2 + CP3 + CP4"},
               {"5.21", 88, 1, 3, 0, "If OAS, Free Cool\nIf not OAS, CP1",
                "If OAS, Free Cool + CP1\nIf not OAS, CP1", "If OAS, Free Cool + CP1\nIf not OAS, CP1"},
               {"5.21", 56, 2, 0, 0, "", ""},
               {"5.21", 56, 0, 1, 0, "", ""},
               {"2.99", 55, 3, 1, 0, "CP1 + CP2", "CP1 + CP2 + CP3"},
               {"2.99", 56, 3, 1, 1, "If OAS, Free Cool\nIf not OAS, CP1",
                "If OAS, Free Cool + CP1\nIf not OAS, CP1 + CP2 + CP3"},
               {"2.99", 55, 3, 1, 2, "", ""}};
  for (const auto& each : cases) {
    SCOPED_TRACE(testing::Message() << each.version << ", option " << each.option << ", "
                                    << each.compressors);
    Store(each.type, each.version, each.compressors);
    SetRaw({5, 4}, each.option);
    SetRaw({5, 23}, each.oneOnY1);
    Draw(&RooftopThermostatDiagram);
    ExpectTexts(
        {{"lblCoolStage1", each.first}, {"lblCoolStage2", each.second}, {"lblCoolStage3", each.third}});
  }
  ExpectTexts({{"lblUnitSize", "3 Compressor\nWithout Economizer"}, {"CoolLabel(1)", "Y1 Demand:"}});
}

TEST_F(StagingTextsTest, HeatingByType) {
  const std::tuple<int, const char*, const char*> cases[] = {
      {52, "1 Gas Heat", "GH1-L"},
      {60, "2 Gas Heat", "GH1-L + GH2-L"},
      {64, "1 Electric Heat", "EH1-L"},
      {70, "2 Electric Heat", "EH1-L + EH1-H"},
      {93, "2 Compressor\nSupplemental Heat", "CP1 + CP2"}};
  for (const auto& [type, size, first] : cases) {
    Store(type, "4.10", 2);
    Draw(&RooftopThermostatDiagram);
    ExpectTexts({{"lblHeatUnitSize", size}, {"lblHeatStage1", first}});
  }
}

TEST_F(StagingTextsTest, AFourStageThermostatCountsFromSoftware5) {
  const std::tuple<int, const char*, const char*, const char*> cases[] = {
      {53, "5.00", "CP1 + CP2", "GH1-H + GH2-L"},
      {85, "5.00", "CP1 + CP2", "absent"},
      {53, "4.10", "absent", "absent"}};
  for (const auto& [type, version, cooling, heating] : cases) {
    Store(type, version, 2);
    UnitStatusTable[Unit][IsFourStageThermostat.byte] = IsFourStageThermostat.mask;
    Draw(&RooftopThermostatDiagram);
    ExpectTexts({{"lbl4StageCoolData(4)", cooling}, {"lbl4StageHeatData(3)", heating}});
  }
}

TEST_F(StagingTextsTest, AThermostatControlTellsItsStagesInItsStatus) {
  StoreNTC(0, 3, 1);
  Draw(&NTCThermostatDiagram);
  ExpectTexts({{"lblCoolStages", "3"},
               {"lblCoolStage3", "Y1 + Y2 + Y3 Demand"},
               {"lblHeatStage1", "W1 Demand"},
               {"HeatLabel(2)", ""}});
  StoreNTC(2, 0, 3);
  Draw(&NTCThermostatDiagram);
  ExpectTexts({{"lblCoolStage1", ""},
               {"lblHeatStages", "2"},
               {"HeatLabel(2)", "Stage 2"},
               {"lblHeatStage2", "Y1 + W1 Demand"}});
}
