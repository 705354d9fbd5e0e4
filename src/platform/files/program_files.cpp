#include "platform/files/program_files.h"

#include <QCoreApplication>
#include <QDir>
#include <QStandardPaths>

#include "platform/registry/settings.h"

namespace {

QStringList Steps(QString name) { return name.replace('\\', '/').split('/', Qt::SkipEmptyParts); }

bool LeadsOut(const QString& name) {
  const QStringList steps = Steps(name);
  return steps.isEmpty() || steps.contains("..") || steps.contains(".") || name.contains(':') ||
         name.contains(QChar(0));
}

// The entry of the folder with that name, in whatever letter case it is written there.
QString EntryOf(const QString& folder, const QString& name) {
  if (QFileInfo::exists(folder + '/' + name)) return name;
  for (const QString& entry :
       QDir(folder).entryList(QDir::AllEntries | QDir::Hidden | QDir::NoDotAndDotDot)) {
    if (entry.compare(name, Qt::CaseInsensitive) == 0) return entry;
  }
  return {};
}

// The path below the folder as far as it exists; the rest as it was asked for.
QString Resolve(QString path, const QString& name, bool* exists) {
  *exists = true;
  for (const QString& step : Steps(name)) {
    const QString entry = *exists ? EntryOf(path, step) : QString();
    *exists = !entry.isEmpty();
    path += '/' + (*exists ? entry : step);
  }
  return path;
}

}  // namespace

QString ProgramFolder() { return QCoreApplication::applicationDirPath(); }

QString UserFolder() {
  QString folder = ReadSetting("KV/Location").toString();
  if (folder.isEmpty()) {
    folder =
        QStandardPaths::writableLocation(QStandardPaths::GenericDataLocation) + "/Marrowind/Korvel Software/";
    WriteSetting("KV/Location", folder);
  }
  QDir().mkpath(folder);
  return QDir(folder).absolutePath();
}

QString FileToRead(const QString& name) {
  if (LeadsOut(name)) return {};
  for (const QString& folder : {UserFolder(), ProgramFolder()}) {
    bool exists = false;
    const QString path = Resolve(folder, name, &exists);
    if (exists) return path;
  }
  return {};
}

QString FileToWrite(const QString& name) {
  if (LeadsOut(name)) return {};
  bool exists = false;
  const QString path = Resolve(UserFolder(), name, &exists);
  QDir().mkpath(QFileInfo(path).path());
  return path;
}

QString FolderForUser(const QString& name) { return QFileInfo(FileToWrite(name + "/x")).path(); }

QString SafeFileName(const QString& name) {
  QString safe;
  for (const QChar character : name) {
    if (character >= QChar(' ') && !QString("\\/:*?\"<>|").contains(character)) safe += character;
  }
  while (safe.contains("..")) safe.remove("..");
  return safe.trimmed();
}
