// What the configuration reports of comfort sensors and zone links share.
#pragma once

#include "orva/working_set.h"
#include "ui/report.h"
#include "zone_devices/form/setting.h"

// What the head of a window, and of its report, says of the device.
struct DeviceHead {
  QString address, type, version;
};

struct SettingLine {
  QString label;  // with its colon; a whole sentence where there is no value
  QString value = {};
};
// Of a bar or of options. Nothing for a byte that the set lacks, and where no option is chosen.
std::optional<SettingLine> LineOf(const WorkingSet& set, const Setting& setting);

class SettingsReport {
 public:
  // With its title, the date, and the lines of the head.
  SettingsReport(ReportFor reader, const QString& subject, const DeviceHead& head);

  bool IsPrinted() const { return reader_ == ReportFor::Printer; }
  void Line(const QList<PrintPiece>& pieces);  // behind the margin
  void Rule(int length) { Line({QString(length, '-')}); }
  void Underlined(const QList<PrintPiece>& pieces);

  PrintDocument document;

 private:
  int Margin() const { return IsPrinted() ? 10 : 0; }

  const ReportFor reader_;
};
