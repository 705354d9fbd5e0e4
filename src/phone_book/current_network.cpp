#include "phone_book/current_network.h"

#include <QFile>
#include <QFileInfo>

#include "core/network_files.h"
#include "platform/message_box.h"
#include "platform/program_files.h"
#include "platform/settings.h"
#include "platform/text_file.h"

namespace {

const char* const LastNetworkKey = "KV/Network";

void Move(const QString& oldFile, const QString& newFile) {
  const QString from = FileToRead(oldFile);
  if (from.isEmpty()) return;
  // Names that differ in letter case alone may be one and the same file.
  if (oldFile.compare(newFile, Qt::CaseInsensitive) == 0) {
    QFile::rename(from, QFileInfo(from).path() + '/' + QFileInfo(newFile).fileName());
    return;
  }
  QFile file(from);
  if (!file.open(QIODevice::ReadOnly)) return;
  const bool copied = WriteFile(FileToWrite(newFile), file.readAll());
  if (copied && from.startsWith(UserFolder() + "/")) file.remove();
}

}  // namespace

void RenameNetworkFiles(const QString& oldName, const QString& newName) {
  // A name of which no file name can be made has no files of its own, but would point at those of all
  // networks.
  if (SafeFileName(oldName).isEmpty() || SafeFileName(newName).isEmpty()) return;
  Move(PollListFile(oldName), PollListFile(newName));
  Move(ZoneDescriptionFile(oldName), ZoneDescriptionFile(newName));
}

QString LastNetwork() { return ReadSetting(LastNetworkKey).toString(); }

void StoreLastNetwork(const QString& name) {
  const auto settings = OpenSettings();
  settings->setValue(LastNetworkKey, name);
  settings->sync();
  if (settings->status() == QSettings::NoError) return;
  ShowMessage(
      "You don't have permission to access the Window's registry. Please contact your administrator.");
}
