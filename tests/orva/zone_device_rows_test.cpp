// Comfort sensors and zone links in the parameter tab's own list, editor and reports.
#include "orva/editor/parameter_edit.h"
#include "orva/list_lines.h"
#include "orva/orva_report.h"
#include "tests/orva/editor_support.h"

namespace {

using ZoneDeviceRowsTest = ToolTest;

// With the defaults, and as long as the shipped tables.
WorkingSet ZoneSet(OrvaDevice::Kind kind) {
  WorkingSet set({kind, 0, "1.00", 3});
  for (const int block : set.Owner().Blocks()) {
    QByteArray bytes;
    for (const OrvaRow& row : OrvaTables(set.Owner()).Rows(block)) {
      if (row.IsUsed()) bytes.append(static_cast<char>(OrvaRaw(row, {}, row.DefaultValue).value()));
    }
    set.SetBlock(block, bytes);
  }
  return set;
}

WorkingSet SetWith(int block) {
  return ZoneSet(block == SensorBlock ? OrvaDevice::Sensor : OrvaDevice::ZoneLink);
}

}  // namespace

TEST_F(ZoneDeviceRowsTest, TheListAndTheEditorTellTheSameValue) {
  const struct {
    OrvaNumber number;
    int raw;
    const char *unit, *listed, *labels;
    int step;
  } cases[] = {
      {{SensorBlock, 4}, 251, "F", "-1.25 deg.F", "-5|5|-1.25", 25},
      {{SensorBlock, 4}, 6, "C", "0.75 deg.C", "-2.5|2.5|0.75", 25},
      {{SensorBlock, 14}, 120, "C", "1200 ppm", "500|2010|1200", 10},
      {{SensorBlock, 20}, 5, "C", "2.5 deg.C", "1|15.5|2.5", 1},
      {{ZoneLinkBlock, 36}, 100, "F", "68 deg.F", "10|75|68", 1},
      {{ZoneLinkBlock, 50}, 48, "F", "240 mins", "0|1275|240", 5},
      {{ZoneLinkBlock, 53}, 1, "C", "1 option", "0|1|1", 1},
      {{TimeClockBlock, 53}, 120, "F", "70 deg.F", "40|95|70", 1},
      {{TimeClockBlock, 53}, 128, "C", "20 deg.C", "4|35|20", 1},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.listed);
    WorkingSet set = SetWith(row.number.block);
    ASSERT_TRUE(set.SetRaw(row.number, row.raw));
    const OrvaListLine line = OrvaListLines(set, row.number.block, row.unit).value(row.number.Byte());
    EXPECT_EQ(line.value + ' ' + line.unit, row.listed);
    const ParameterEdit edit = ParameterEdit::Begin(set, row.number).value();
    const EditLabels labels = edit.Labels(row.unit);
    EXPECT_EQ(labels.minimum + '|' + labels.maximum + '|' + labels.value, row.labels);
    EXPECT_EQ(edit.SmallStep(), row.step);
    EXPECT_EQ(edit.Raw(), row.raw);
  }
}

TEST_F(ZoneDeviceRowsTest, EveryPositionOfEveryBarGivesAByteThatMeansIt) {
  for (const int block : {SensorBlock, ZoneLinkBlock, TimeClockBlock}) {
    const WorkingSet set = SetWith(block);
    for (const OrvaListLine& line : OrvaListLines(set, block, "F")) {
      ParameterEdit edit = ParameterEdit::Begin(set, line.place).value();
      for (int position = edit.Minimum(); position <= edit.Maximum(); ++position) {
        ASSERT_TRUE(edit.MoveTo(position));
        ASSERT_TRUE(edit.Raw()) << qPrintable(line.name) << position;
        const double shown = edit.Labels("F").value.toDouble();
        const double tolerance = IsHeldInHundredths(line.place, {}) ? 0 : edit.SmallStep() / 2.0;
        ASSERT_NEAR(OrvaValue(edit.Row(), {}, *edit.Raw()), shown, tolerance) << qPrintable(line.name);
      }
    }
  }
}

TEST_F(ZoneDeviceRowsTest, ReportsHaveTheDevicesOwnSectionsAndNoSetThatDidNotCome) {
  const auto text = [](ReportFor reader, const WorkingSet& set) {
    QStringList lines = OrvaReport(reader, set).Text();
    for (QString& line : lines) line = line.trimmed();
    return lines.join('\n');
  };
  const WorkingSet sensor = ZoneSet(OrvaDevice::Sensor);
  EXPECT_TRUE(text(ReportFor::File, sensor).contains("\nParameters:\n01\t20\tspecial\tDisplay Options\n"));
  EXPECT_TRUE(text(ReportFor::Printer, sensor).contains("\nCS Parameters:\n01\t\t20\t"));
  EXPECT_TRUE(text(ReportFor::Printer, sensor)
                  .contains("\n16\t\t0.5\tdeg.F\tFirst Cooling Differential (scale assumed)\n"));

  const WorkingSet link = ZoneSet(OrvaDevice::ZoneLink);
  const QString saved = text(ReportFor::File, link);
  EXPECT_TRUE(saved.startsWith("ZL ORVA PARAMETERS FOR CONTROLLER 3-")) << qPrintable(saved.left(80));
  EXPECT_TRUE(saved.contains("\nGeneral Parameters:\n01\t\t1\tvotes\t"));
  EXPECT_TRUE(saved.contains("\nTimeClock SP Parameters:\n001\t70\tdeg.F\t"));

  WorkingSet half(link.Owner());
  half.SetBlock(ZoneLinkBlock, link.Block(ZoneLinkBlock));
  EXPECT_TRUE(text(ReportFor::Printer, half)
                  .endsWith("ZL TC Parameters:\nThese parameters have not been read from the controller."));
}
