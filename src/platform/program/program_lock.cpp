#include "platform/program/program_lock.h"

#include <fcntl.h>

#include <QFileInfo>
#include <cerrno>

#ifdef Q_OS_WIN
#include <io.h>
#include <share.h>
#include <sys/stat.h>
#else
#include <sys/file.h>
#include <unistd.h>
#endif

#include "platform/files/program_files.h"

namespace {

// The file stays open to the end. A program that ours starts, such as a viewer, must not inherit it.
ProgramLock Lock(const QString& path) {
#ifdef Q_OS_WIN
  const int file =
      _wsopen(qUtf16Printable(path), _O_CREAT | _O_RDWR | _O_NOINHERIT, _SH_DENYRW, _S_IREAD | _S_IWRITE);
  if (file >= 0) return ProgramLock::Taken;
  return errno == EACCES ? ProgramLock::HeldByAnother : ProgramLock::FolderNotWritable;
#else
  const int file = open(QFile::encodeName(path).constData(), O_CREAT | O_RDWR | O_CLOEXEC, 0666);
  if (file < 0) return ProgramLock::FolderNotWritable;
  // A file system that has no locks keeps nobody from working.
  if (flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return ProgramLock::Taken;
  close(file);
  return ProgramLock::HeldByAnother;
#endif
}

}  // namespace

ProgramLock LockProgram(const QString& program) {
  const QString folder = UserFolder();
  if (!QFileInfo(folder).isWritable()) return ProgramLock::FolderNotWritable;
  return Lock(folder + '/' + program + ".lock");
}
