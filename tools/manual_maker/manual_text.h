// The text of a manual, put together from its own file and what that asks for.
#pragma once

#include <QString>
#include <QStringList>

struct ManualText {
  QString markdown;
  QStringList readFiles;  // every file that the text depends on
  QString error;          // empty when all went well
};

// Besides Markdown a line may hold
//   {{include parts/name.md}}       the text of another file, its name relative to the manual's folder
//   {{chapters folder}}             the texts of all files in that folder, in the order of their names
//   {{alarms ErrorCodes.dat}}       a table of the alarms of a file in the alarm folder
// and a row of a table {{page}}: see contents.h.
// A picture that isn't there is left out with its caption.
ManualText ReadManual(const QString& path, const QString& alarmFolder);
