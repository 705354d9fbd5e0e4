// The status reports, line by line: what paper and file say of each kind of unit.
#include "status/report/status_report.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/zone_tables.h"
#include "tests/status/status_support.h"
#include "tests/support/support.h"

namespace {

constexpr Address Unit = 40;
constexpr int Slot = 8;  // of the unit's own comfort sensor
enum Byte { Mode = 27, ZoneConfig = 59 };
constexpr int Gas = 0x30, NTC = 96;

// The lines from one heading to the next, each with single blanks.
QString Section(ReportFor reader, const QString& from, const QString& to) {
  QStringList lines;
  for (const QString& line : StatusReport(reader, Unit, 0).Text()) lines << line.simplified();
  const auto first = lines.indexOf(from);
  return first < 0 ? QString() : lines.mid(first, lines.indexOf(to, first) - first - 1).join('|');
}

}  // namespace

TEST(StatusReport, TellsWhatRunsTheUnit) {
  ZoneDescriptions[Unit][0] = "Gym";
  const QString inputs = "THERMOSTAT|Occupied: No|W1: OFF|W2: OFF|Y1: OFF|Y2: OFF|G: OFF";
  const QString fourStages =
      "4 STAGES THERMOSTAT|Occupied: No|W1: ON|W2: OFF|W3: ON|W4: OFF|Y1: OFF|Y2: OFF|Y3: OFF|Y4: OFF|G: OFF|"
      "Zone Sensor: ---";
  const QString ownSensor =
      "ZONE SENSOR|Zone Temperature (A2): ---|Cool Setpoint: 100 °F|Heat Setpoint: 100 °F|Occupied: No";
  const QString comfort =
      "|Description: Gym|Status: Satisfied|Mode: Start Up|Zone Temperature: ---|Cool Setpoint: ---|"
      "Heat Setpoint: ---|CO2: ---|RH: ---";
  const QString sensor = "COMFORT SENSOR (CS)" + comfort;
  const QString box = "|Damper: 0 %|VAV Box Fan: OFF|VAV Box Heat: OFF";
  const QString zoning = "COMFORT SENSOR ZONING (CSZ)" + comfort + box + "|Occupied: No";

  const struct {
    StatusBytes status;
    QString paper, file;
    bool zoning = false;
  } cases[] = {
      {{Gas, "2.99"}, inputs, inputs},
      {{Gas, "3.00"}, inputs + "|Zone Sensor: ---", inputs + "|Zone Sensor: ---"},
      {{Gas, "5.00", {{Mode, 16}, {39, 3}, {40, 0x50}}}, fourStages, fourStages},
      {{Gas, "2.99", {{Mode, 16}}}, "ZONE SENSOR|Occupied: No", "ZONE SENSOR|Occupied: No"},
      {{Gas, "4.11", {{Mode, 16}, {ZoneConfig, 0x40}}}, sensor + "|Occupied: No", sensor},
      {{Gas, "4.11", {{Mode, 16}, {ZoneConfig, 0x40}}}, zoning, zoning, true},
      {{NTC, "1.05"}, ownSensor, inputs},
      {{NTC, "1.05", {{Mode, 16}}}, ownSensor, ownSensor},
      {{NTC, "1.05", {{Mode, 16}, {ZoneConfig, 0x40}}}, sensor + box + "|Occupied: No", sensor},
  };
  for (const auto& each : cases) {
    StoreUnit(Unit, each.status);
    ZoneStatusTable[Unit][Slot][0] = each.zoning;
    ZoneStatusTable[Unit][Slot][4] = 1;  // means nothing here, but no status is all zeros
    for (const auto& [reader, lines] :
         {std::pair{ReportFor::Printer, each.paper}, std::pair{ReportFor::File, each.file}})
      EXPECT_EQ(Section(reader, lines.section('|', 0, 0), "SENSORS"), lines) << each.status.version;
  }
}

// There a unit may not know of its sensors, but the controller does.
TEST(StatusReport, TellsOfTheSensorsBehindANetworkController) {
  NetworkControllerMaster = true;
  constexpr int Zone3 = 2;
  const QString numbered = "COMFORT SENSOR (CS) - Zone 3|COMFORT SENSOR (CS) - Zone 9";
  const struct {
    int mode, zoneConfig;
    bool sensors;
    QString headings;
  } cases[] = {
      {16, 0, false, "ZONE SENSOR"},
      {128, 0, false, "ZONE SENSOR"},
      {131, 0, false, "ZONE SENSOR"},
      {16, 0, true, "COMFORT SENSOR (CS)"},
      {129, 0, true, numbered},
      {129, 0x23, true, numbered},
      {129, OwnSensorBit, true, numbered},
      {RemoteTest, 0x23, true, numbered},
      {16, 0x23, false, "ZONE SENSOR"},
      {RemoteTest, 0x23, false, "ZONE SENSOR"},
      {16, OwnSensorBit, false, "ZONE SENSOR"},
  };
  for (const ReportFor reader : {ReportFor::Printer, ReportFor::File}) {
    for (const auto& each : cases) {
      StoreUnit(Unit, {Gas, "4.11", {{Mode, each.mode}, {ZoneConfig, each.zoneConfig}}});
      ZonePresent[Unit][Slot] = ZonePresent[Unit][Zone3] = each.sensors;
      QStringList headings;
      for (const QString& line : StatusReport(reader, Unit, 0).Text())
        if (line.contains("SENSOR (CS)") || line.contains("ZONE SENSOR")) headings << line.simplified();
      EXPECT_EQ(headings.join('|'), each.headings) << each.mode << ' ' << each.zoneConfig;
    }
  }
}

TEST(StatusReport, EachHeatOutputStandsBesideItsName) {
  constexpr int Heat2 = 4;
  const std::pair<int, QString> outputs[] = {{0x01, "Low Fire 1 (A3): "},
                                             {0x02, "High Fire 1 (W1): "},
                                             {0x04, "Low Fire 2 (A12): "},
                                             {0x08, "High Fire 2 (W2): "}};
  for (const auto& [on, running] : outputs) {
    StoreUnit(Unit, {Gas | Heat2, "4.11", {{18, on}}});
    for (const ReportFor reader : {ReportFor::Printer, ReportFor::File}) {
      const QString heating = Section(reader, "HEATING STAGE", "COMPRESSORS");
      for (const auto& [_, name] : outputs)
        EXPECT_TRUE(heating.contains(name + (name == running ? "ON" : "OFF"))) << heating.toStdString();
    }
  }
  StoreUnit(Unit, {Gas, "4.11"});
  EXPECT_FALSE(Section(ReportFor::File, "HEATING STAGE", "COMPRESSORS").contains("Fire 2"))
      << "no such burner";
}

TEST(StatusReport, PaperKeepsTheRowsThatAFileLeavesOut) {
  StoreUnit(Unit, {Gas | 8, "5.00", {{20, 0x0F}, {24, 0x27}, {34, 2}, {56, 32}}});
  const QString limits =
      "HEATING STAGE|Low Fire 1 (A3): OFF|High Fire 1 (W1): OFF|Gas Valve Sense1 (GV1): OFF|"
      "Primary Limit1 (S10): OK|Secondary Limit 1 (S21): OK";
  EXPECT_EQ(Section(ReportFor::Printer, "HEATING STAGE", "COMPRESSORS"), limits + "|CAB1 (S18):|ROS1 (S47):");
  EXPECT_EQ(Section(ReportFor::File, "HEATING STAGE", "COMPRESSORS"), limits);

  const QString damper = "ECONOMIZER|OAS: YES|Damper Position: 0 %travel|Econ. State:";
  const QString state = "MIN DAMPER|FREE COOLING LOCKOUT|GLO";
  EXPECT_EQ(Section(ReportFor::Printer, "ECONOMIZER", "EXHAUST FAN CONTROL"), damper + '|' + state);
  EXPECT_EQ(Section(ReportFor::File, "ECONOMIZER", "EXHAUST FAN CONTROL"), damper + ' ' + state);
}
