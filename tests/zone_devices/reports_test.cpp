// The configuration reports tell what the window holds, uploaded or not.
#include "core/shared_state.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "tests/zone_devices/zone_support.h"

namespace {

class ZoneReports : public ZoneDeviceTest {
 protected:
  ZoneReports() { ConnectTo(ZonedSite); }

  QString Saved(const QString& menuItem) {
    const QString path = home.filePath("report.txt");
    dialogs.WillEnter(path);
    Choose(setup, menuItem);
    EXPECT_EQ(dialogs.asked.last().text, path + " is saved.");
    return ReadTextFile(path).value_or("");
  }
};

QString Line(const QString& label, int column, const QString& value) {
  return label.leftJustified(column - 1) + value + '\n';
}

TEST_F(ZoneReports, OfAPlainSensor) {
  OpenSetup("9Zone1");
  Press("chkDZSDisplayOption(7)");
  Move("hscDZSCalibrations(3)", -150);
  const QString rule = QString(148, '-') + '\n', text = Saved("mnuSaveDZSReportAs");
  EXPECT_TRUE(text.startsWith("COMFORT SENSOR CONFIGURATION (Plant2) created by Zelvo\n\nPrinted on "));
  EXPECT_EQ(
      text.mid(text.indexOf("Controller Type")),
      Line("Controller Type:", 40, "CS 1.05") + '\n' + rule + "DISPLAY\n" + rule +
          "Data selected to display on the main screen:\nCO2\nSetpoints\n\nOverride button is disabled\n\n" +
          Line("Momentary backlight:", 65, "2") + Line("Continuous backlight:", 65, "6") + '\n' + rule +
          "SETPOINT RANGE & SENSOR CALIBRATIONS\n" + rule +
          Line("Setpoint adjustment range except when zone is in manual mode:", 65,
               "4 deg.F (scale assumed)") +
          Line("Internal temperature sensor calibration:", 65, "0 deg.F") +
          Line("External temperature sensor calibration:", 65, "0 deg.F") +
          Line("RH sensor calibration offset:", 65, "-1.5 %"));
}

TEST_F(ZoneReports, OfASensorWithZoningOnPaper) {
  Sensor(3, 98).parameters[14] = 9;  // no option
  OpenSetup("3Zone2");
  Press("chkDZSHeatingPIOff");
  Choose(setup, "mnuPrintDZSReport");
  const QString text = printer.Lines(true).join('\n').remove(QString(10, ' '));
  for (const char* part :
       {"*Minimum zone damper position: 20 %*", "*Damper ventilation position: 60 % (scale assumed)*",
        "*_FAN TYPE_*\n*None*\n*_HEAT TYPE_*\n*None*\n", "*Heating votes (1st Stage:2nd Stage): 1 : 2*",
        "*No PI control, damper operates at reset value*\n*Supply air differential before",
        "*_COOLING_*\n*First cooling", "*No zone CO2 setpoint for ventilation position*"})
    EXPECT_TRUE(text.contains(part)) << part;
}

TEST_F(ZoneReports, OfAZoneLinkInCelsius) {
  TemperatureUnit = "C";
  OpenSetup("ZL3");
  ChooseZone("cboZLORVAZone", 31);
  Move("hscZLZone(0)", 5);
  Press("optZLRH(3)");
  const QString rule = QString(98, '-') + '\n', text = Saved("mnuSaveReportAs");
  for (const QString& part : QStringList{
           "ZL 1.02\n\n" + rule + "ZONES\n" + rule + "Zone  1 \n",
           "\n\nZone  31 \n" + Line("Zone Weight:", 50, " 5  votes") +
               Line("Time Clock Occupied Heat:", 50, " 21 deg.C"),
           " 27 deg.C\n\n" + rule + "NORMAL/SEASONAL SETTINGS\n" + rule +
               Line("Min Votes Cooling Normal:", 50, "1 votes"),
           Line("Heating Season OAT:", 50, "4 deg.C (scale assumed)"),
           Line("RH Deadband:", 50, "3 % (scale assumed)") + Line("RH Mode:", 50, "Minimum occupied zone")})
    EXPECT_TRUE(text.contains(part)) << part.toStdString();
  EXPECT_TRUE(text.endsWith(Line("Unit Blower Mode:", 50, "Continuous when occupied")));
}

// Window and report go by the table, so a site that knows a scale lifts its mark.
TEST_F(ZoneReports, AnAssumedScaleIsMarkedUntilTheSitesOwnTableKnowsIt) {
  const auto shipped = [](const QString& name) { return ReadTextFile(FileToRead(name)).value(); };
  const QString link = "ORVADatabase/ZL_v1_0.dat", sensor = "ORVADatabase/DZS_v1_0.dat";
  PutFile(link,
          shipped(link).replace("forced to change over. The scale is assumed.", "forced to change over."));
  PutFile(sensor, shipped(sensor).remove(" The scale is assumed."));

  OpenSetup("ZL3");
  EXPECT_EQ(Says("txtZLMiscellaneous(3)") + Says("markZLMiscellaneous(3)"), "240 mins*");
  EXPECT_EQ(Says("txtZLMiscellaneous(0)") + Says("markZLMiscellaneous(0)"), "30 mins");
  EXPECT_EQ(Says("markZLZone(1)"), "");
  EXPECT_TRUE(Says("lblAssumedScales").startsWith("* Scale assumed"));
  const QString text = Saved("mnuSaveReportAs");
  EXPECT_TRUE(text.contains(Line("Override Timer:", 50, "240 mins (scale assumed)")));
  EXPECT_TRUE(text.contains(Line("Max Changeover Time:", 50, "30 mins")));
  CloseSetup();

  OpenSetup("3Zone2");
  EXPECT_EQ(Says("markDZSDamper(2)") + Says("lblAssumedScales"), "");
  EXPECT_FALSE(Saved("mnuSaveDZSReportAs").contains("assumed"));
}

}  // namespace
