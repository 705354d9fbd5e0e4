// What the Economizer Detail tab and its reports say of a unit's bytes.
#include "equipment/economizer/economizer_screen.h"

#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "equipment/economizer/economizer_report.h"
#include "tests/status/status_support.h"
#include "tests/support/support.h"

namespace {

constexpr Address Unit = 5;
using Values = std::vector<std::pair<int, int>>;

struct Case {
  const char* version;
  Values bytes;  // of the reply before 5.00, of the status from then on
  std::vector<std::pair<const char*, const char*>> says;
  int inputUse = 0, exhaustControl = 0;
};

Screen ScreenOf(const Case& row) {
  const bool replies = QString(row.version) < "5.00";
  StoreUnit(Unit, {0x38, row.version, replies ? Values{{34, 2}, {60, 90}} : row.bytes});
  UnitStatusTable[Unit][StatusStoredRow] = 1;
  EconomizerDetailReply[Unit] = {};
  EconomizerDetailReply[Unit][0] = 224;
  for (const auto& [byte, value] : row.bytes) EconomizerDetailReply[Unit][byte] = static_cast<quint8>(value);
  OrvaBlockReceived[Unit][5] = OrvaBlockReceived[Unit][8] = true;
  OrvaDeviceBlock[Unit][5][ParametersInBlock] = OrvaDeviceBlock[Unit][8][ParametersInBlock] = 1;
  OrvaDeviceBlock[Unit][5][25] = static_cast<quint8>(row.inputUse);
  OrvaDeviceBlock[Unit][8][15] = static_cast<quint8>(row.exhaustControl);
  VAVBoardPresent[Unit] = true;
  UnitExpandedTable[Unit][0] = 12;  // the length of its record
  return EconomizerScreen(Unit, EconomizerSourceOf(Unit));
}

}  // namespace

TEST(EconomizerScreen, SaysWhatTheBytesMean) {
  const Case cases[] = {
      {"4.10",
       {{3, 100}, {4, 90}, {5, 120}, {6, 128}},
       {{"CtlMode", "ODE"},
        {"EnthalpySet", "9 mA"},
        {"OutdoorEnthalpy", "10 mA"},
        {"IndoorEnthalpy", ""},
        {"DamperPos", "51 %travel"},
        {"NightSetback", "YES"},
        {"IAQSensor", ""},
        {"RAT", "---"}}},
      {"4.10", {{2, 0x28}, {5, 120}}, {{"CtlMode", "DSET"}, {"EnthalpySet", ""}, {"OutdoorEnthalpy", ""}}},
      {"4.10",
       {{2, 0x34}},
       {{"CtlMode", "GLO"}, {"Title(2)", "Global Input"}, {"OAS", "ON"}, {"Diff", "YES"}}},
      {"3.03", {{2, 4}, {9, 3}}, {{"IndoorEnthalpy", "FAIL"}, {"OutdoorEnthalpy", "FAIL"}}},
      {"3.02", {{2, 4}, {9, 3}, {4, 90}}, {{"IndoorEnthalpy", "8 mA"}}},
      {"4.10", {{10, 0x10}, {11, 6}}, {{"Version", "1.06"}, {"MaxPosSet", "90 %tavel"}}},
      {"4.10", {{10, 0x10}, {11, 5}}, {{"Version", "1.05"}, {"MaxPosSet", ""}}},
      {"3.02", {{10, 0x10}, {11, 6}}, {{"Version", "1.06"}, {"MaxPosSet", ""}}},
      {"3.03", {{10, 0x10}, {11, 6}}, {{"MaxPosSet", "90 %tavel"}}},
      {"2.99", {{10, 5}, {11, 0x23}}, {{"Version", "5.23"}, {"MaxPosSet", ""}}},
      {"4.10",
       {{10, 0x0A}, {12, 0xD6}},
       {{"Version", "Err."},
        {"ModeOp", "HOLD DAMPER"},
        {"Override", "YES"},
        {"NightSetback", "NO"},
        {"ExhaustFan(0)", "ON"}}},
      {"4.00", {{12, 7}}, {{"ModeOp", "MINIMUM DAMPER\nFREE COOLING LOCKOUT"}}},
      {"3.03", {{12, 7}}, {{"ModeOp", "MINIMUM DAMPER"}}},
      {"5.00",
       {{53, 5}, {54, 0x1C}, {23, 128}, {24, 6}, {63, 100}, {9, 100}},
       {{"Version", "Err."},
        {"DamperPos", "50 %travel"},
        {"ModeOp", ""},
        {"EnthalpySet", "8.03 mA"},
        {"IAQSensor", "784 ppm"}}},
      {"6.01",
       {{56, 8}, {51, 1}, {63, 241}, {26, 0x80}, {7, 136}},
       {{"CtlMode", "TMP OFFSET"}, {"Warmup", "YES"}, {"CoolDown", "NO"}, {"RAT", "72 °F"}}},
      {"6.01", {{26, 0x80}, {4, 0x10}}, {{"Warmup", "NO"}, {"CoolDown", "YES"}}},
      {"5.00", {{47, 115}}, {{"Title(20)", "OAC"}, {"IAQSensor", ""}, {"Title(7)", ""}}, 3, 7},
      {"5.01",
       {{47, 115}},
       {{"IAQSensor", "4.51 V"}, {"Title(7)", "Exhaust Stg 2"}, {"ExhaustFan(1)", "OFF"}},
       3,
       8},
      {"5.01", {}, {{"ExhaustFan(0)", "0 %"}, {"ExhaustFan(1)", ""}}, 0, 16},
  };
  for (const Case& row : cases) {
    const Screen screen = ScreenOf(row);
    for (const auto& [label, text] : row.says)
      EXPECT_EQ(screen.Caption(std::string("lblEcon") + label), text) << label << ", case " << &row - cases;
  }
}

TEST(EconomizerScreen, GuessesNothingOfABlockThatIsMissing) {
  ScreenOf({"6.01", {{9, 100}}, {}});
  OrvaBlockReceived.ForgetAll();
  const Screen screen = EconomizerScreen(Unit, EconomizerSource::Status);
  EXPECT_EQ(screen.Caption("lblEconIAQSensor") + screen.Caption("lblEconExhaustFan(0)"), "");
}

TEST(EconomizerReport, LeavesOutWhatTheScreenLacks) {
  const auto text = [](ReportFor reader, const Case& row) {
    return EconomizerReport(reader, Unit, ScreenOf(row)).Text().join('|').simplified();
  };
  const Case differential{"4.10", {{2, 4}, {12, 7}}, {}}, outdoorAirControl{"5.01", {{47, 115}}, {}, 2};
  const struct {
    ReportFor reader;
    const Case& unit;
    const char* part;
  } cases[] = {
      {ReportFor::Printer, differential, "ECONOMIZER FOR CONTROL 5-TGx () created by Zelvo|"},
      {ReportFor::Printer, differential, "MINIMUM DAMPER| FREE COOLING LOCKOUT||"},
      {ReportFor::Printer, differential, "ENTAHLPY CONTROL| Enthalpy Setpoint:"},
      {ReportFor::File, differential, "ENTAHLPY CONTROL|Outdoor Enthalpy:"},
      {ReportFor::File, differential,
       "0 %travel||CONTROL INPUTS|Override: NO|Occupied: YES|Warmup: NO|Cooldown: NO||"},
      {ReportFor::Printer, outdoorAirControl, "| OAC: 4.51 V|"},
      {ReportFor::File, outdoorAirControl, "|Outdoor Air Control Sensor: 4.51 V|"},
  };
  for (const auto& [reader, unit, part] : cases)
    EXPECT_TRUE(text(reader, unit).contains(part)) << part << '\n' << text(reader, unit).toStdString();
}
