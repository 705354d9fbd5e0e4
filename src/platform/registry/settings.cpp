#include "platform/registry/settings.h"

#include <QDateTime>
#include <QDir>
#include <QLockFile>
#include <QTemporaryDir>
#include <optional>

#include "platform/files/text_file.h"

namespace {

#if defined(Q_OS_WIN) || defined(Q_OS_MACOS)
constexpr bool SystemKeepsSettings = true;
#else
constexpr bool SystemKeepsSettings = false;
#endif

constexpr int AgeOfAbandonedLock = 1000, WaitForLock = 3000;  // milliseconds

// What the file holds after the change. A draft beside it is written and read again for that.
std::optional<QByteArray> ChangedFile(const QString& path, const std::function<void(QSettings&)>& change) {
  const QSettings present(path, QSettings::IniFormat);
  const QTemporaryDir drafts(path);
  if (present.status() == QSettings::AccessError || !drafts.isValid()) return std::nullopt;
  QSettings draft(drafts.filePath("draft"), QSettings::IniFormat);
  for (const QString& key : present.allKeys()) draft.setValue(key, present.value(key));
  change(draft);
  draft.sync();
  const QStringList keys = draft.allKeys();
  if (keys.isEmpty()) return QByteArray();

  // Under its old name Qt would answer from memory.
  QFile written(draft.fileName());
  if (!written.rename(drafts.filePath("written")) || !written.open(QIODevice::ReadOnly)) return std::nullopt;
  const QByteArray bytes = written.readAll();
  const bool whole =
      bytes.endsWith('\n') && QSettings(written.fileName(), QSettings::IniFormat).allKeys() == keys;
  return whole ? std::optional(bytes) : std::nullopt;
}

bool ChangeFile(const QString& path, const std::function<void(QSettings&)>& change) {
  QDir().mkpath(QFileInfo(path).path());
  QLockFile lock(path + ".lock");  // the one that QSettings takes in other programs
  lock.setStaleLockTime(AgeOfAbandonedLock);
  if (!lock.tryLock(WaitForLock)) return false;
  const QDateTime before = QFileInfo(path).lastModified();
  const std::optional<QByteArray> bytes = ChangedFile(path, change);
  if (!bytes || !WriteFile(path, *bytes)) return false;
  // QSettings reads a file of the same size again only when its time is another, and that time is coarse.
  QFile file(path);
  if (before.isValid() && QFileInfo(path).lastModified() <= before && file.open(QIODevice::Append))
    file.setFileTime(before.addMSecs(1), QFile::FileModificationTime);
  return true;
}

}  // namespace

std::unique_ptr<QSettings> OpenSettings() {
  return std::make_unique<QSettings>(QStringLiteral("Marrowind"), QStringLiteral("Korvel Software"));
}

QVariant ReadSetting(const QString& key, const QVariant& otherwise) {
  return OpenSettings()->value(key, otherwise);
}

bool WriteSetting(const QString& key, const QVariant& value) {
  const auto settings = OpenSettings();
  return settings->value(key) == value ||
         ChangeSettings(*settings, [&](QSettings& changed) { changed.setValue(key, value); });
}

bool ChangeSettings(QSettings& settings, const std::function<void(QSettings&)>& change) {
  if (SystemKeepsSettings) {
    change(settings);
    settings.sync();
    return settings.status() == QSettings::NoError;
  }
  const bool changed = ChangeFile(settings.fileName(), [&](QSettings& draft) {
    draft.beginGroup(settings.group());
    change(draft);
    draft.endGroup();
  });
  settings.sync();  // only reads
  return changed;
}
