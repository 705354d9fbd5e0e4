// What all reports share: the lines at their head, and how one is saved and opened again.
#pragma once

#include "platform/printer.h"

enum class ReportFor { Printer, File };

// "REPORT FOR STATUS" becomes "REPORT FOR STATUS (Plant2) created by Zelvo".
QString ReportTitle(const QString& subject);

// The title and "Printed on ...", each line behind so many blanks.
PrintDocument BeginReport(ReportFor reader, const QString& title, int indent = 0);

inline const QString ReportFolder = "ZVReports";
inline const QString ReportDialogTitle = "Save Report As";
inline const QString SavedTitle = "Save File As";  // of the box that says what became of it

// Asks for the file's name and writes the report there, whole or not at all. It says what became of it. False
// when nothing was written, also because the user cancelled. In the confirmation, %1 is the path.
bool SaveReportAs(const PrintDocument& report, const QString& dialogTitle = ReportDialogTitle,
                  const QString& folder = ReportFolder, const QString& confirmation = "%1 is saved.");

// For a report that says nothing unless it fails.
void SaveReportQuietly(const PrintDocument& report);

inline const QString SavingCompleted = "File Saving Completed.";
inline QString SavedAtText(const QString& path, const QString& completed = SavingCompleted) {
  return completed + "\nFile is saved at " + path;
}
void SayNotSaved(const QString& path, const QString& title);

// Asks for a saved report and shows it in the system's program for texts.
void OpenSavedReport();
