// A key of the tree that cRegistry works on: a group of a settings file. A key without values holds an unset
// value of its own.
#pragma once

#include <QUrl>

#include "platform/registry/registry.h"
#include "platform/registry/settings.h"

class RegistryKey {
 public:
  RegistryKey(RootKey root, const QString& section) {
    const QLatin1String SharedSection("Software/Marrowind/Korvel Software");
    QString path = QString(section).replace('\\', '/');
    while (path.endsWith('/')) path.chop(1);
    const bool shared =
        root == HKEY_CURRENT_USER && (path + '/').startsWith(SharedSection + '/', Qt::CaseInsensitive);
    if (shared) {
      settings_ = OpenSettings();
      path = path.mid(SharedSection.size() + 1);
    } else {
      settings_ = std::make_unique<QSettings>("Marrowind", "Registry");
      path = RootName(root) + (path.isEmpty() ? "" : "/") + path;
    }
    if (!path.isEmpty()) settings_->beginGroup(path);
  }

  bool Exists() const { return !settings_->allKeys().isEmpty(); }
  bool HasKeysBelow() const { return !settings_->childGroups().isEmpty(); }
  void Create() {
    if (!Exists()) SetValue("", QVariant());
  }
  void Delete() { Remove(""); }

  QVariant Value(const QString& name) const { return settings_->value(Stored(name)); }
  void SetValue(const QString& name, const QVariant& value) {
    saved_ &= ChangeSettings(*settings_, [&](QSettings& key) { key.setValue(Stored(name), value); });
  }
  void DeleteValue(const QString& name) {
    Remove(Stored(name));
    Create();  // a key outlives its last value
  }

  QStringList Values() const {
    QStringList names;
    for (const QString& stored : settings_->childKeys()) {
      if (settings_->value(stored).isValid()) names += Name(stored);
    }
    return names;
  }
  QStringList Sections() const { return settings_->childGroups(); }

  bool Saved() const { return saved_; }  // every change so far

 private:
  void Remove(const QString& stored) {
    saved_ &= ChangeSettings(*settings_, [&](QSettings& key) { key.remove(stored); });
  }
  static QString RootName(RootKey root) {
    if (root == HKEY_CLASSES_ROOT) return "HKEY_CLASSES_ROOT";
    return root == HKEY_CURRENT_USER ? "HKEY_CURRENT_USER" : "HKEY_LOCAL_MACHINE";
  }
  // A value's name may hold what separates groups, such as "\Device\Serial0".
  static QString Stored(const QString& name) {
    if (name.isEmpty()) return ".";
    return QString(name).replace('%', "%25").replace('\\', "%5C").replace('/', "%2F");
  }
  static QString Name(const QString& stored) {
    return stored == "." ? QString() : QUrl::fromPercentEncoding(stored.toUtf8());
  }

  std::unique_ptr<QSettings> settings_;
  bool saved_ = true;
};
