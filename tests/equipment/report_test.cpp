// The Equipment Configuration tab on paper and in a file.
#include "core/device_types.h"
#include "equipment/equipment_report.h"
#include "tests/equipment/equipment_support.h"

class EquipmentReportTest : public EquipmentTest {
 protected:
  // The lines below the heading, without the blanks that make their columns; "none" without the heading.
  static QString Section(const QString& heading, ReportFor reader = ReportFor::File) {
    QStringList lines = EquipmentReport(reader, Unit).Text() << "";
    for (QString& line : lines) line = line.simplified();
    const qsizetype first = lines.indexOf(heading) + 1;
    return first ? lines.mid(first, lines.indexOf("", first) - first).join('|') : "none";
  }
};

TEST_F(EquipmentReportTest, WhatIsMissingIsNotCalledDisabled) {
  Store(Gas, "5.21");
  ForgetOrvaBlocks(Unit);
  for (const ReportFor reader : {ReportFor::Printer, ReportFor::File}) {
    for (const char* heading : {"CONTROL MODE", "LOW AMBIENT CONTROL", "RETURN AIR TEMPERATURE LIMITS",
                                "REHEAT MODE", "DEMAND CONTROL VENTILATION", "EXHAUST FAN CONTROL",
                                "FRESH AIR TEMPERING OPERATION", "AIR DELIVERY", "LOAD SHEDDING"})
      EXPECT_EQ(Section(heading, reader), "Not read.") << heading;
  }
  Store(Gas, "3.04");
  ForgetOrvaBlocks(Unit);
  EXPECT_EQ(Section("FRESH AIR TEMPERING OPERATION"), "Not read.");
  Store(NTCType, "1.05");
  EXPECT_EQ(Section("RETURN AIR TEMPERATURE LIMITS"),
            "Heating Limit: Disabled ORVA A1.09|Cooling Limit: Disabled ORVA A2.10");
  ForgetOrvaBlocks(Unit);
  EXPECT_EQ(Section("RETURN AIR TEMPERATURE LIMITS"), "Not read.");
}

TEST_F(EquipmentReportTest, SectionsFollowTheUnit) {
  Store(GasWithoutEconomizer, "5.00");
  UnitStatusTable[Unit][39] = 0x02;
  EXPECT_EQ(Section("BOARDS"), "Main Board A55|Compressor Board 1 A57|Gas Heat Board A58|FS Board");
  EXPECT_EQ(Section("EXHAUST FAN CONTROL"), "none");
  EXPECT_TRUE(Section("FRESH AIR TEMPERING OPERATION").startsWith("Fresh Air Heating Setpoint: "));
  EXPECT_EQ(Section("DEFROST/WARMUP MODE"), "none");

  Store(HeatPump, "2.99");
  EXPECT_TRUE(Section("DEFROST/WARMUP MODE").startsWith("Warmup mode: 0 No supplement heat lockout|"));
  EXPECT_EQ(Section("FRESH AIR TEMPERING OPERATION"), "FAT is disabled");
  EXPECT_EQ(Section("AIR DELIVERY"), "Not available");
}

TEST_F(EquipmentReportTest, ValuesStandWithTheirParameters) {
  Store(Gas, "6.01");
  TemperatureUnit = "C";
  SetValue({6, 20}, 59);
  SetRaw({7, 6}, 108);
  SetRaw({5, 26}, 2);
  SetValue({5, 20}, -31);
  SetRaw({0, 1}, 3);
  SetRaw({8, 16}, 9);
  EXPECT_EQ(Section("FRESH AIR TEMPERING OPERATION"),
            "Fresh Air Heating Setpoint: 15 °C ORVA 6.20|Fresh Air Cooling is disabled");
  EXPECT_TRUE(EquipmentReport(ReportFor::File, Unit)
                  .Text()
                  .contains("Fresh Air Heating Setpoint:             15  °C   ORVA 6.20"));
  EXPECT_TRUE(Section("OUTDOOR AIR CONTROL", ReportFor::Printer)
                  .contains("|OAC: 0 V(ORVA 5.18 - Damper full open) 0 V(ORVA 5.17 - Damper start open)|"
                            "Low Temp. Op.: Disabled|"));
  EXPECT_EQ(Section("EXHAUST FAN CONTROL"),
            "Two Stages|Mode: 9 ORVA 8.16|Enable: Always ORVA 8.16|Setpoint 1: ---|Deadband 1: ---|"
            "Setpoint 2: ---|Deadband 2: ---");
  EXPECT_TRUE(Section("AIR DELIVERY").startsWith("VAV w/ VFD|SMK VT HT CL1 CL2 CL3 CL4|---"));
}
