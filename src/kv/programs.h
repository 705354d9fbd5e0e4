// The two programs that the launcher starts: the service tool, and Quennet, which isn't ours to ship.
#pragma once

#include <QString>

namespace kv {

struct Programs {
  QString ZVExePath;
  QString QNPExePath;  // empty unless the setting "KV/QNPExePath" names it
};
Programs FindPrograms();

// As they are registered, usually with a letter for the edition in front: "E2.11.05".
QString ZVVersion();   // where none is registered, the launcher's own: the two are built together
QString QNPVersion();  // where none is registered, the empty text

// As the start window shows it: "2.11.05".
QString ShownVersion(const QString& version);

}  // namespace kv
