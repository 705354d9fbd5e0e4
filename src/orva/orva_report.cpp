#include "orva/orva_report.h"

#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/zone_contact.h"
#include "orva/list_lines.h"
#include "status/header/header_screen.h"
#include "status/report/report_unit.h"

namespace {

// A section for each slot, in the order of the report. A file gives the blocks that came with software 5.00
// an empty line more, and no units.
struct Section {
  OrvaSlot slot;
  bool since500 = false;
};
constexpr Section Sections[] = {{HeatingSlot}, {4}, {5}, {6}, {7, true}, {8, true}, {0, true}, {9, true}};

// Those of the zone devices, whose files have headings and columns of their own.
constexpr struct {
  int block;
  const char *onPaper, *inFile, *behindNumberInFile;
} ZoneSections[] = {{SensorBlock, "CS Parameters:", "Parameters:", "\t"},
                    {ZoneLinkBlock, "ZL Parameters:", "General Parameters:", "\t\t"},
                    {TimeClockBlock, "ZL TC Parameters:", "TimeClock SP Parameters:", "\t"}};

// Its node in the controller tree, where a unit's own sensor is zone 1 whatever its slot.
int ZoneOf(const OrvaDevice& device) {
  if (device.kind == OrvaDevice::ZoneLink) return ZoneLinkNode;
  if (device.kind != OrvaDevice::Sensor) return 0;
  return SensorSlotOf({device.unit, 1}) == device.zoneSlot ? 1 : device.zoneSlot + 1;
}

QString Title(ReportFor reader, const OrvaDevice& device, const Screen& header) {
  const char* word = reader == ReportFor::Printer ? "CONTROL " : "CONTROLLER ";
  const QString begin = header.Caption(HeaderField::Kind) + " ORVA PARAMETERS FOR " + word;
  return UnitReportTitle(ReportFor::Printer, begin, device.unit);  // a file has the type's short name, too
}

void WriteHeading(ReportWriter& report, const Section& section, int block) {
  report.Blank();
  if (section.since500 && !report.OnPaper()) report.Blank();
  report.BeginSection();
  const bool unnumbered = block == BlockA4 && !report.OnPaper();
  report.Plain((unnumbered ? "System" : OrvaBlockSubject(section.slot)) + " Parameters:");
}

void WriteLines(ReportWriter& report, const WorkingSet& set, int block, const char* behindNumber,
                bool withUnit) {
  if (set.Missing().contains(block)) report.Plain("These parameters have not been read from the controller.");
  for (const OrvaListLine& line : OrvaListLines(set, block, TemperatureUnit))
    report.Plain(line.number + behindNumber + line.value + '\t' + (withUnit ? line.unit + '\t' : "") +
                 line.name);
}

void WriteController(ReportWriter& report, const WorkingSet& set) {
  const OrvaDevice& device = set.Owner();
  for (const Section& section : Sections) {
    const int block = device.BlockInSlot(section.slot);
    // On paper every rooftop controller has all headings.
    if (block < 0 && !(report.OnPaper() && device.kind == OrvaDevice::Rooftop)) continue;
    WriteHeading(report, section, block);
    WriteLines(report, set, block, "\t\t", report.OnPaper() || !section.since500);
  }
  if (device.kind == OrvaDevice::Thermostat && !report.OnPaper()) report.Blank();
}

void WriteZoneDevice(ReportWriter& report, const WorkingSet& set) {
  for (const auto& section : ZoneSections) {
    if (!set.Owner().Shows(section.block)) continue;
    report.Blank();
    report.Plain(report.OnPaper() ? section.onPaper : section.inFile);
    WriteLines(report, set, section.block, report.OnPaper() ? "\t\t" : section.behindNumberInFile, true);
  }
}

}  // namespace

PrintDocument OrvaReport(ReportFor reader, const WorkingSet& set) {
  const OrvaDevice& device = set.Owner();
  const Screen header = Header(device.unit, ZoneOf(device));
  ReportWriter report(reader, device.unit, Title(reader, device, header));
  WriteUnitRows(report, QString(), ZoneOf(device));
  WriteModeRow(report, ZoneOf(device));
  device.IsController() ? WriteController(report, set) : WriteZoneDevice(report, set);
  return report.Document();
}
