// Opens what another program shows: a manual, a web page, a saved report.
#pragma once

#include <QString>
#include <QStringList>

// A file, or an address that begins with http:// or https://. False when it isn't there or nothing opens it.
bool OpenDocument(const QString& pathOrAddress);

// The same in the system's program for text files.
bool OpenTextFile(const QString& path);

// The desktop's own view of what this computer is. False when there is none.
bool ShowSystemInformation();

// For tests: while one exists, nothing is opened and what would have been is kept.
class RecordedDocuments {
 public:
  RecordedDocuments();
  ~RecordedDocuments();

  QStringList opened;
  bool succeeds = true;  // what the callers are told
};
