#include "diagnostic/supervisory_mode.h"

#include <QPasswordDigestor>
#include <QRandomGenerator>

#include "core/shared_state.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

const QString PasscodeSetting = "KV/SupervisoryPasscode";
const QString HashMark = "pbkdf2-sha256";
constexpr int Rounds = 100'000, HashSize = 32, SaltSize = 16;

// "pbkdf2-sha256:<salt>:<hash>"
QString Hashed(const QString& passcode, const QByteArray& salt) {
  const QByteArray hash = QPasswordDigestor::deriveKeyPbkdf2(QCryptographicHash::Sha256, passcode.toUtf8(),
                                                             salt, Rounds, HashSize);
  return QStringList{HashMark, salt.toHex(), hash.toHex()}.join(':');
}

QByteArray NewSalt() {
  QByteArray salt(SaltSize, Qt::Uninitialized);
  QRandomGenerator::system()->generate(salt.begin(), salt.end());
  return salt;
}

// An administrator writes the passcode into the settings as it is; its hash takes its place here.
QString StoredPasscode() {
  QString stored = ReadSetting(PasscodeSetting).toString();
  if (stored.isEmpty() || stored.startsWith(HashMark + ':')) return stored;
  stored = Hashed(stored.toUpper(), NewSalt());
  WriteSetting(PasscodeSetting, stored);
  return stored;
}

bool IsPasscode(const QString& entered) {
  const QString stored = StoredPasscode();
  const QByteArray salt = QByteArray::fromHex(stored.section(':', 1, 1).toLatin1());
  return !stored.isEmpty() && Hashed(entered.toUpper(), salt) == stored;
}

}  // namespace

bool EnableSupervisoryMode() {
  const auto entered =
      AskText("Please Enter SuperVisory Passcode", "Authorization Required", "Enter Password", true);
  if (entered && IsPasscode(*entered)) return SupervisoryMode = true;
  ShowMessage("Request Denied", "Incorrect Password", MessageIcon::Error);
  return false;
}
