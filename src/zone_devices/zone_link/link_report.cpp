#include "zone_devices/zone_link/link_report.h"

#include "zone_devices/zone_link/link_settings.h"

namespace {

constexpr int ValueColumn = 50;

void AddHeading(SettingsReport& report, const Section& section) {
  const int length = report.IsPrinted() ? 148 : 98;
  report.Rule(length);
  report.document.Bold(true);
  report.Line({section.heading});
  report.Rule(length);
}

// A zone's numbers have room for a sign, and a blank of their own behind them.
void AddZone(SettingsReport& report, const WorkingSet& set, const Section& zones, int slot) {
  report.Underlined({"Zone ", Number(slot + 1)});
  for (const Setting& setting : zones.settings) {
    std::optional<SettingLine> line = LineOf(set, setting.OfZone(slot));
    if (line)
      report.Line({line->label, AtColumn(ValueColumn), ' ' + line->value.replace(" votes", "  votes")});
  }
}

void AddSettings(SettingsReport& report, const WorkingSet& set, const Section& section) {
  const bool colonAtValue = report.IsPrinted() && (section.frame == CO2Frame || section.frame == RHFrame);
  for (const Setting& setting : section.settings) {
    const std::optional<SettingLine> line = LineOf(set, setting);
    if (!line) continue;
    if (colonAtValue && setting.IsBar()) {
      report.Line({setting.caption, AtColumn(ValueColumn), ':' + line->value});
    } else {
      report.Line({line->label, AtColumn(ValueColumn), line->value});
    }
  }
}

}  // namespace

PrintDocument LinkReport(ReportFor reader, const DeviceHead& head, const WorkingSet& set) {
  SettingsReport report(reader, "ZONE LINK", head);
  for (const Section& section : LinkSections()) {
    const bool zones = section.frame == ZonesFrame;
    for (int slot = 0; slot < (zones ? UnitsInBlock : 1); ++slot) {
      report.document.Line();
      const qsizetype first = report.document.Lines().size();
      if (slot == 0) AddHeading(report, section);
      zones ? AddZone(report, set, section, slot) : AddSettings(report, set, section);
      report.document.KeepTogetherFrom(first);
    }
  }
  return report.document;
}
