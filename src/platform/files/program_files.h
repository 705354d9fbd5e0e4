// Where the program's files are. The user's folder lies over the program folder: a file is read from the
// first of the two that has it, and is always written to the user's folder.
#pragma once

#include <QString>

QString ProgramFolder();  // holds the program and what ships with it; no separator at the end
QString UserFolder();     // set at the first start, when the settings name none

// Names are relative to these folders, such as "NetworkDatabase\_Initial.dat": with slashes or backslashes,
// in any letter case. A name that leads out of the folder gives the empty text, as does one that isn't there.
QString FileToRead(const QString& name);
// Creates the folders on the way.
QString FileToWrite(const QString& name);
QString FolderForUser(const QString& name);  // it exists afterwards

// A name that someone gave to a network or a report, fit to be a part of a file name on every system;
// nothing is left of separators, "..", control characters and what some systems forbid.
QString SafeFileName(const QString& name);
