// What stays behind when a network gets another name, and which network was the last one.
#pragma once

#include <QStringList>

// Those of the phone book. A file's name ignores letter case, and leaves out marks such as "/".
QStringList NetworksWithFilesOf(const QString& name);

// Moves the files that are kept under the network's name. One that can't be moved stays, and the user is
// told.
void RenameNetworkFiles(const QString& oldName, const QString& newName);
// What the user calls the units and zones goes along when a network gets a name of its own. The old name
// keeps it too.
void CopyZoneDescriptions(const QString& oldName, const QString& newName);

// The key of the setting that tells which of the network's units are forced by air balancing.
QString BalancingSetting(const QString& network);
void MoveBalancingSetting(const QString& oldName, const QString& newName);

QString LastNetwork();
// The next start offers it. Tells the user when it can't be stored.
void StoreLastNetwork(const QString& name);
