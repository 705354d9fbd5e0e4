// What the list of manuals shows, where, and which file each name opens.
#pragma once

#include <QPoint>
#include <QSize>
#include <QStringList>
#include <span>

namespace kv {

struct ManualEntry {
  const char* name;
  const char* caption;
  QPoint place;                  // in twips
  const char* file = nullptr;    // in "UserManuals"; a heading and a stroke have none
  const char* bullet = nullptr;  // the name of the bullet in front of it
  QSize box = {};                // without one it is as large as its text
};

std::span<const ManualEntry> ManualEntries();

// The names of the entries and bullets that don't go with what is installed.
QStringList HiddenEntries(bool hasSibling, const QString& toolVersion, const QString& siblingVersion);

}  // namespace kv
