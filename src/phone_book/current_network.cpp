#include "phone_book/current_network.h"

#include <QFile>
#include <QFileInfo>

#include "core/network_files.h"
#include "phone_book/phone_book.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

const char* const LastNetworkKey = "KV/Network";

// False when there is nothing to copy, too. A failure is said.
bool Copy(const QString& oldFile, const QString& newFile) {
  const QString from = FileToRead(oldFile);
  if (from.isEmpty()) return false;
  QFile file(from);
  if (file.open(QIODevice::ReadOnly) && WriteFile(FileToWrite(newFile), file.readAll())) return true;
  ShowMessage(from + " could not be copied to the network's new name. It is left as it is.",
              "Network Phone Book", MessageIcon::Error);
  return false;
}

void Move(const QString& oldFile, const QString& newFile, bool oldIsNeeded) {
  const QString from = FileToRead(oldFile);
  if (from.isEmpty()) return;
  // Names that differ in letter case alone may be one and the same file.
  if (oldFile.compare(newFile, Qt::CaseInsensitive) == 0) {
    QFile::rename(from, QFileInfo(from).path() + '/' + QFileInfo(newFile).fileName());
  } else if (Copy(oldFile, newFile) && !oldIsNeeded && from.startsWith(UserFolder() + "/")) {
    QFile::remove(from);
  }
}

// A name of which no file name can be made has no files of its own, but would point at those of all networks.
bool HaveFiles(const QString& oldName, const QString& newName) {
  return !SafeFileName(oldName).isEmpty() && !SafeFileName(newName).isEmpty();
}

}  // namespace

QStringList NetworksWithFilesOf(const QString& name) {
  QStringList networks = NetworksInPhoneBook();
  networks.removeIf([&](const QString& other) {
    return !HaveFiles(name, other) ||
           SafeFileName(other).compare(SafeFileName(name), Qt::CaseInsensitive) != 0;
  });
  return networks;
}

void RenameNetworkFiles(const QString& oldName, const QString& newName) {
  if (!HaveFiles(oldName, newName)) return;
  const bool shared = !NetworksWithFilesOf(oldName).isEmpty();
  Move(PollListFile(oldName), PollListFile(newName), shared);
  Move(ZoneDescriptionFile(oldName), ZoneDescriptionFile(newName), shared);
}

void CopyZoneDescriptions(const QString& oldName, const QString& newName) {
  const bool described = !FileToRead(ZoneDescriptionFile(newName)).isEmpty();
  if (HaveFiles(oldName, newName) && !described)
    Copy(ZoneDescriptionFile(oldName), ZoneDescriptionFile(newName));
}

// A network without a name comes back under either of the reserved ones.
QString BalancingSetting(const QString& network) {
  const QString stem = SafeFileName(network);
  return "Balancing/" + (stem.isEmpty() || network == AutoPollNetwork ? LastPollNetwork : stem);
}

void MoveBalancingSetting(const QString& oldName, const QString& newName) {
  const QString from = BalancingSetting(oldName), to = BalancingSetting(newName);
  const QString units = ReadSetting(from).toString();
  if (units.isEmpty() || from == to) return;
  const auto move = [&](QSettings& settings) {
    settings.setValue(to, units);
    settings.remove(from);
  };
  if (ChangeSettings(*OpenSettings(), move)) return;
  ShowMessage(QString("Air balancing is in force on \"%1\", and that could not be saved under the new name. "
                      "Click Normal before Zelvo ends, or give the network its old name again.")
                  .arg(oldName),
              "Network Phone Book", MessageIcon::Error);
}

QString LastNetwork() { return ReadSetting(LastNetworkKey).toString(); }

void StoreLastNetwork(const QString& name) {
  if (WriteSetting(LastNetworkKey, name)) return;
  ShowMessage(
      "You don't have permission to access the Window's registry. Please contact your administrator.");
}
