// Writes the sections of a status report: headings, and labels with their values in one column.
#pragma once

#include "core/address.h"
#include "ui/report.h"
#include "ui/screen.h"

class ReportWriter {
 public:
  ReportWriter(ReportFor reader, Address unit, const QString& title);

  bool OnPaper() const { return reader_ == ReportFor::Printer; }
  Address Unit() const { return unit_; }
  const PrintDocument& Document() const { return document_; }

  void Blank() { document_.Line(); }
  void BeginSection() { section_ = document_.Lines().size(); }
  void Heading(const QString& text);  // behind an empty line
  void Plain(const QString& text);
  void Line(const QList<PrintPiece>& pieces);  // with columns of its own
  void Row(const QString& label, const QString& value);
  void WideRow(const QString& label, const QString& value);  // its value stands further right in a file

 private:
  void LabelAt(int column, const QString& label, const QString& value);

  ReportFor reader_;
  Address unit_;
  int indent_;
  qsizetype section_ = 0;  // its first line: no page ends within a section
  PrintDocument document_;
};

// The longer sections, each in a file of its own.
// What runs the unit: its thermostat, its comfort sensors or its own zone sensor.
void WriteDemand(ReportWriter& report);
// The frames of a rooftop controller's screen.
void WriteRooftop(ReportWriter& report, const Screen& screen);
