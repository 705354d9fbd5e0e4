// Logging as a technician sets it up, and workbooks as a spreadsheet program finds them.
#pragma once

#include "tests/support/diagnostic_support.h"

inline const QString SetupWindow = "frmZV_DLogSetup", ProgressWindow = "frmZV_DLogProgress";

class LoggingTest : public DiagnosticTest {
 protected:
  // With the file name "run", to start at once.
  void OpenSetup();
  void Tick(const QStringList& entriesAndBoxes);  // "05   VRX", "chkData(0)"
  void Enter(const QString& box, const QString& text);
  void SetTimes(const QString& interval, const QString& period);  // "30 seconds"
  QStringList Start();                                            // gives what was said

  QStringList Log(Address unit);  // its lines
  QString Folder() const;
};

// A file inside a workbook, such as "xl/worksheets/sheet1.xml"; empty when there is none.
QString InWorkbook(const QString& workbook, const QString& name);

// The cells of a sheet by their places, such as "B3". Texts stand in quotes, numbers and times without.
QMap<QString, QString> CellsOfSheet(const QString& workbook, int sheet = 1);
