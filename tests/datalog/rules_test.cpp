// The columns of a log and the arithmetic of a run, without a window.
#include <ctime>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "datalog/disk_space.h"
#include "datalog/log_file.h"
#include "datalog/log_run.h"
#include "tests/support/support.h"

using enum TimeUnit;

namespace {

constexpr Address Unit = 45;

void Store(int type, const char* version, const QMap<int, int>& bytes) {
  QByteArray status(StatusKnown, '\0');
  for (const int byte : bytes.keys()) status[byte] = static_cast<char>(bytes[byte]);
  StoreStatusReply(Unit, QByteArray(1, static_cast<char>(type)));
  StoreStatusReply(Unit, version);
  StoreStatusReply(Unit, status);
}

// "name=field name=field", of the items with these captions, or of all.
QString Logged(const QStringList& captions = {}) {
  DataItems items = AllDataItems();
  items.removeIf(
      [&](const DataItem* item) { return !captions.isEmpty() && !captions.contains(item->caption); });
  QStringList said;
  for (const LogColumn& column : ColumnsOf(Unit, items))
    said.append(column.name + '=' + FieldOf(column, Unit));
  return said.join(' ');
}

}  // namespace

TEST(LogColumns, OfAUnitWithEverything) {
  SiccavelBoardPresent[Unit] = VAVBoardPresent[Unit] = true;
  StoreExpansionBoardReply(Unit, Hex("0a 00 00 a4 ff 33 00 01 2d 64"));
  Store(0x3F, "5.00",
        {{4, 0x42}, {7, 135},   {8, 160},  {9, 100},  {10, 210}, {12, 127}, {13, 100}, {17, 0x05},
         {23, 51},  {24, 0x20}, {34, 1},   {35, 128}, {36, 141}, {37, 2},   {39, 1},   {40, 0x80},
         {41, 2},   {62, 15},   {63, 150}, {64, 100}, {65, 200}, {71, 110}});
  EXPECT_EQ(Logged(),
            "Zone Temp.=72.5 Cooling Setpoint=75.0 Heating Setpoint=68.2 Return Air Temp.=72.8 "
            "Discharge Air Temp.=55.8 Outdoor Air Temp.=-2.0 CO2=784 Indoor RH=50 RH Setpoint=55 "
            "Reheat Valve1=0 Reheat Valve 2=1 Compressor1=1 Compressor2=0 Compressor3=1 Compressor4=0 "
            "W1=1 W2=0 W3=0 W4=1 FAT Heat=1 FAT Cool=0 Occupied=1 Econ OAS=1 Exhaust Fan Stg1=0 "
            "Exhaust Fan Stg2=1 Damper Position=20.0 Min. Damper Position=15.0 Enthalpy Setpoint=12.05 "
            "Outdoor Enthalpy=16.06 Indoor Enthalpy=8.03 VAV Relay Output=1 VAV APID1=1 VAV APID2=0 "
            "VAV DIN1=0 VAV DIN2=1 VAV AIN1=10.00 VAV AIN2=2.00 VAV AIN3=0.00 VAV AIN4=0.04 "
            "VAV AOUT1=4.50 VAV AOUT2=10.00");
  EXPECT_EQ(Logged({"Reheat Valves"}), "Reheat Valve1=0 Reheat Valve2=1");
  MGVBoardPresent[Unit] = true;
  EXPECT_EQ(Logged({"MGV I/O"}).count("= "), 10) << "the reply has no record of that board";
}

TEST(LogColumns, OfTwoBoardsFollowTheirRecords) {
  GPBoardPresent[Unit] = MGVBoardPresent[Unit] = true;
  StoreExpansionBoardReply(Unit, Hex("0a 00 00 42 33 66 99 cc 0a 14  0a 00 00 a4 ff cc 99 66 32 1e"));
  Store(0x30, "5.00", {});
  EXPECT_EQ(Logged({"GP I/O", "MGV I/O"}),
            "GP Relay Output=0 GP APID1=0 GP APID2=1 GP DIN1=1 GP DIN2=0 "
            "GP AIN1=2.00 GP AIN2=4.00 GP AIN3=6.00 GP AIN4=8.00 GP AOUT1=1.00 GP AOUT2=2.00 "
            "MGV Relay Output=1 MGV APID1=1 MGV APID2=0 MGV DIN1=0 MGV DIN2=1 "
            "MGV AIN1=10.00 MGV AIN2=8.00 MGV AIN3=6.00 MGV AIN4=4.00 MGV AOUT1=5.00 MGV AOUT2=3.00");
}

TEST(LogColumns, FollowWhatTheUnitHas) {
  const struct {
    int type;
    const char* version;
    QMap<int, int> status;
    QStringList items;
    const char* logged;
  } cases[] = {
      {0x30, "5.00", {{7, 255}}, {"Return Air Temp.", "Discharge Air Temp.", "Econ OAS", "GP I/O"}, ""},
      {0x30, "5.00", {}, {"Zone Temp.", "Cooling Setpoint", "Outputs"}, "Zone Temp.= Cooling Setpoint="},
      {0x30, "4.99", {{39, 1}, {18, 2}}, {"Heating Stages"}, "W1=0 W2=1"},
      {0x38,
       "2.99",
       {},
       {"Econ OAS", "Min. Damper Pos.", "Enthalpy Setpoint", "Outdoor Enthalpy", "Indoor Enthalpy"},
       "Econ OAS=0 Min. Damper Position= Enthalpy Setpoint= Outdoor Enthalpy= Indoor Enthalpy="},
      {0x38, "3.00", {{62, 15}}, {"Min. Damper Pos."}, "Min. Damper Position=15.0"},
      {0x30, "6.02", {{39, 3}, {4, 2}, {40, 0x20}}, {"Heating Stages"}, "W1=0 W2=1 W3=0 W4=0"},
      {NTCType, "1.05", {}, {"Cooling Stages", "Damper Pos."}, ""},
      {NTCType, "1.05", {{0, 0x04}, {17, 1}}, {"Cooling Stages"}, "Y1=1"},
      {NTCType, "1.05", {{0, 0x0C}, {17, 3}}, {"Cooling Stages"}, "Y3=0"},
      {BCType,
       "2.00",
       {{1, 0x85}, {9, 1}, {11, 1}, {13, 1}, {15, 1}},
       {"FAT Heat", "Outputs", "Digital Inputs", "Light Sensor"},
       "Output 1=1 Output 2=0 Output 3=1 Output 4=0 Output 5=1 Output 6=0 Output 7=1 Output 8=0 "
       "Digital Input 1=1 Digital Input 2=0 Digital Input 3=1 Digital Input 4=0 "
       "Light Sensor (1-Dark/0-Light)=1"},
      {BCType,
       "2.00",
       {{2, 51}, {3, 102}, {4, 0}, {5, 90}, {6, 100}, {7, 110}, {8, 120}},
       {"Analog Inputs", "Temperature Inputs"},
       "Analog Input 1=2.0 Analog Input 2=4.0 Analog Input 3=0.0 "
       "Temperature Input 1=40 Temperature Input 2=50 Temperature Input 3=60 Temperature Input 4=70"},
  };
  for (const auto& [type, version, status, items, logged] : cases) {
    Store(type, version, status);
    EXPECT_EQ(Logged(items), logged);
  }
  EXPECT_EQ(ColumnsOf(Unit, AllDataItems()).size(), 20);
}

TEST(LogPlan, CountsItsSamples) {
  const struct {
    Duration interval, period;
    int samples;
  } cases[] = {
      {{45, Seconds}, {10, Minutes}, 10}, {{7, Seconds}, {2, Hours}, 1028}, {{7, Seconds}, {1, Weeks}, 86352},
      {{2, Minutes}, {11, Minutes}, 5},   {{7, Minutes}, {1, Days}, 192},   {{5, Hours}, {11, Hours}, 2},
      {{5, Hours}, {1, Weeks}, 28},       {{3, Days}, {2, Weeks}, 4},       {{1, Hours}, {90, Minutes}, 0},
  };
  for (const auto& [interval, period, samples] : cases) EXPECT_EQ(SampleCount(interval, period), samples);
}

TEST(LogPlan, TakesOnlyUsableNumbers) {
  const std::tuple<const char*, TimeUnit, const char*> cases[] = {
      {"60", Seconds, nullptr},
      {"61", Seconds, " between 1 to 60."},
      {"0.5", Minutes, " between 1 to 60."},
      {"100", Hours, nullptr},
      {"0", Days, " greater than or equal to 1."},
      {"x", Hours, "."},
      {"nan", Seconds, "."},
      {"40000", Hours, "."},
  };
  for (const auto& [text, unit, fault] : cases)
    EXPECT_EQ(FaultOfCount("period", text, unit),
              fault ? QString("The period must be a positive number") + fault : "");
  EXPECT_EQ(CountOf("2.5"), 2);
  EXPECT_EQ(CountOf("3.5"), 4);
}

TEST(LogPlan, NeedsMoreRoomThanItsEstimate) {
  EXPECT_EQ(SizeLines(EstimatedSize(120, 3), {3LL << 30, 39601}),
            "Est. log file size: 38.67KB\nTotal disk space: 3.00GB\nFree disk space: 38.67KB");
  EXPECT_EQ(SizeLines(500, {1LL << 41, 500}),
            "Est. log file size: 500\nTotal disk space: 2.00TB\nFree disk space: 500.00B");
}

TEST(LogPlan, LosesNoHourWhenSummerTimeEnds) {
  qputenv("TZ", "EST5EDT,M3.2.0,M11.1.0");
  tzset();
  const QTemporaryDir folder;
  LogRun run({{Unit}, {}, {30, Minutes}, {3, Hours}, {}, folder.path(), "night"});
  Clock::Simulate(QDateTime(QDate(2026, 11, 1), QTime(0, 15)));
  ASSERT_EQ(run.Begin(Clock::SteadySeconds()), "");
  while (run.GoOn(Clock::SteadySeconds())) Elapse(60'000);

  LogReader log(run.Plan().FileOf(Unit));
  QStringList times;
  for (std::vector<SheetCell> row; log.ReadRow(row);) {
    if (const auto* stamp = std::get_if<SheetTime>(&row[0])) times.append(stamp->time.toString("H:mm"));
  }
  EXPECT_EQ(times.join(' '), "0:15 0:45 1:15 1:45 1:15 1:45");
}
