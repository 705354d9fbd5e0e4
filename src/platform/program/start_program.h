// Starts another program, which then runs on its own.
#pragma once

#include <QString>

// The path of one of our programs by its name, such as "ZV". It lies in the program folder, never the user's.
QString ProgramPath(const QString& name);

// Without a command line, and without waiting for it. False when it isn't there or can't be run.
bool StartProgram(const QString& path);
