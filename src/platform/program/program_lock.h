// Lets a program run once for each user's folder. The system holds the lock and lets it go with the process,
// however that ends: the file that stays behind means nothing.
#pragma once

#include <QString>

enum class ProgramLock { Taken, HeldByAnother, FolderNotWritable };

// The program by its name, such as "ZV".
ProgramLock LockProgram(const QString& program);
