// The report of a building controller's configuration, on paper and in a file.
#include "platform/files/text_file.h"
#include "tests/bc_setup/bc_support.h"

namespace {

class BCReport : public BCSetupTest {
 protected:
  // Controller 40, so that units count from 31.
  void SetUp() override {
    ConnectTo("32 TGx 5.21\n 40 BC 2.00\n 45 NTC 1.05");
    ZoneDescriptions[40][0] = "Lobby";
    TemperatureUnit = "C";
    Put(40, ConfigWith({{0, 0, 0x91}, {0, 1, 14},  {0, 2, 0x03}, {0, 3, 0x0F}, {3, 4, 0x20},  {3, 7, 0x04},
                        {4, 0, 15},   {4, 1, 255}, {4, 2, 1},    {4, 4, 9},    {4, 5, 17},    {4, 6, 0xC4},
                        {4, 14, 132}, {4, 22, 1},  {5, 0, 0x0C}, {5, 9, 0x06}, {5, 10, 0x40}, {5, 13, 255},
                        {5, 14, 4},   {5, 15, 56}, {5, 16, 0x12}}));
    OpenSetup(40);
  }
  static void ExpectIn(const QString& report, const QString& lines) {
    EXPECT_TRUE(report.contains(lines)) << lines.toStdString() << "\nis not in\n" << report.toStdString();
  }
  const QString dashes = QString(148, '-');
};

TEST_F(BCReport, InAFile) {
  dialogs.WillEnter(home.path() + "/report.txt");
  Choose(BCSetup, "mnuSaveBCReportAs");
  EXPECT_EQ(dialogs.asked.size(), 1) << "only the name is asked for, and nothing is said";
  const QString report = ReadTextFile(home.path() + "/report.txt").value_or("");
  EXPECT_TRUE(
      report.startsWith("BC CONFIGURATION FOR CONTROLLER 40-Building Controller Lobby (Plant2) created by "
                        "Zelvo\nPrinted on 07/"));
  ExpectIn(report, "\nController Type: " + QString(32, ' ') + "BC 2.00\nStatus: " + QString(41, ' ') +
                       "Online\n\n" + dashes + R"(
OUTPUT ON OVERRIDE
Output 1
Digital Inputs to turn on the output:
D1 on; On delay enabled - 8 mins; Off delay enabled - 136 mins
D4 off

Occupied state of unit 45 to turn on the output.

Events to turn on the output:
E1 - Source: T1 Input (will trigger alarm-Loss of phase); Setpoint used: 1-Temperature: 27.8°C(trigger over setpoint)

Output 2
Digital Inputs to turn on the output:
None

Events to turn on the output:
None

Output 3
)");
  ExpectIn(report, "None\n\n" + dashes + "\nOUTPUT OFF OVERRIDE\n");
  ExpectIn(report,
           "Output 6\nDigital Inputs to turn off the output:\nD2 off\t; On delay enabled - 1 mins\n\n");
  ExpectIn(report,
           "EVENTS\nEvent 1 - T1 Input(will trigger alarm-Loss of phase); Setpoint used: "
           "1-Temperature: 27.8°C(trigger over setpoint)\nEvent 2 - None\n");
  ExpectIn(report, "SETPOINTS\nSetpoint 1 - Analog: 5.2V / Temperature: 27.8°C\n");
  EXPECT_EQ(report.section("\nINPUTS\n", 1), R"(D1:
When D1 energized, no unit action would be taken

D2:
Disable 3-second debounce.
When D2 energized, the following HVAC unit(s) would go to Setpoint Shift:
32 VRX
45 NTC

Heat Setpoint Shift: -0.25 °F
Cool Setpoint Shift: 1 °F
Setpoint Shift Timer: 2.0 hrs

D3:
)"
                                             "Alarm - "
                                             R"(
When D3 energized, no unit action would be taken

D4:
When D4 energized, no unit action would be taken

Light Sensor:
Disable 2 minutes delay.
)");
}

TEST_F(BCReport, OnPaper) {
  Choose(BCSetup, "mnuPrintBCReport");
  for (const QString& line : printer.Lines())
    EXPECT_TRUE(line.isEmpty() || line.startsWith(QString(10, ' ')));
  QStringList lines = printer.Lines();
  for (QString& line : lines) line = line.mid(10);
  const QString report = lines.join('\n');
  ExpectIn(report, "BC CONFIGURATION FOR CONTROL 40-BC  Lobby (Plant2) created by Zelvo\nPrinted on ");
  ExpectIn(report, "\nStatus: " + QString(31, ' ') + "Online\n");
  ExpectIn(report, "E1 - Source: T1 Input (will trigger alarmLoss of phase); ");
  ExpectIn(report, "Event 1 - T1 Input(will trigger alarm-Loss of phase); ");
  ExpectIn(report, "None\n\n\n" + dashes + "\nOUTPUT OFF OVERRIDE\n");
  ExpectIn(report, "would be taken.\n\nD2:\n");
  ExpectIn(report, "would be taken.\nD4:\n");
  const QList<PrintLine>& printed = printer.documents.last().Lines();
  const PrintLine heading = printed[lines.indexOf("INPUTS")], title = printed[lines.indexOf("Output 1")];
  EXPECT_TRUE(heading.bold && heading.underline && title.bold && !title.underline && !printed.last().bold);

  printer.works = false;
  Choose(BCSetup, "mnuPrintBCReport");
  EXPECT_EQ(LastSaid(), "Please check your printer connection.");
}

}  // namespace
