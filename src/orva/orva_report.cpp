#include "orva/orva_report.h"

#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "orva/list_lines.h"
#include "status/header.h"
#include "status/report_writer.h"

namespace {

// A section for each slot of core/orva_blocks.h, in the order of the report. A file gives the blocks that
// came with software 5.00 an empty line more, and no units.
struct Section {
  int slot;
  bool since500 = false;
};
constexpr Section Sections[] = {{HeatingBlock}, {4}, {5}, {6}, {7, true}, {8, true}, {0, true}, {9, true}};

QString Title(ReportFor reader, const OrvaDevice& device, const Screen& header) {
  return header.Caption("lblunitinfo(3)") + " ORVA PARAMETERS FOR " +
         (reader == ReportFor::Printer ? "CONTROL " : "CONTROLLER ") + QString::number(device.unit) + '-' +
         GetUnitTypeCode(device.type, device.unit) + "  (" + NetworkName + ") created by Zelvo";
}

void WriteHeading(ReportWriter& report, const Section& section, int block) {
  if (section.slot != HeatingBlock) report.Blank();
  if (section.since500 && !report.OnPaper()) report.Blank();
  const bool unnumbered = block == BlockA4 && !report.OnPaper();
  report.Plain((unnumbered ? "System" : OrvaBlockSubject(section.slot)) + " Parameters:");
}

void WriteLines(ReportWriter& report, const Section& section, const WorkingSet& set, int block) {
  if (set.Missing().contains(block)) report.Plain("These parameters have not been read from the controller.");
  const bool withUnit = report.OnPaper() || !section.since500;
  for (const OrvaListLine& line : OrvaListLines(set, block, TemperatureUnit))
    report.Plain(line.number + "\t\t" + line.value + '\t' + (withUnit ? line.unit + '\t' : "") + line.name);
}

}  // namespace

PrintDocument OrvaReport(ReportFor reader, const WorkingSet& set) {
  const OrvaDevice& device = set.Owner();
  const Screen header = Header(device.unit, 0);
  ReportWriter report(reader, device.unit, Title(reader, device, header));
  report.UnitBlock(header);
  for (const Section& section : Sections) {
    const int block = device.BlockInSlot(section.slot);
    // On paper every rooftop controller has all headings.
    if (block < 0 && !(report.OnPaper() && device.kind == OrvaDevice::Rooftop)) continue;
    WriteHeading(report, section, block);
    WriteLines(report, section, set, block);
  }
  if (device.kind == OrvaDevice::Thermostat && !report.OnPaper()) report.Blank();
  return report.Document();
}
