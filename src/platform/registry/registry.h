// Typed values in a tree of keys, as other programs of the maker keep them. What lies under
// HKEY_CURRENT_USER "Software\Marrowind\Korvel Software" is the settings file that all of them share.
#pragma once

#include <QStringList>
#include <QVariant>
#include <stdexcept>

enum RootKey : quint32 {
  HKEY_CLASSES_ROOT = 0x80000000,
  HKEY_CURRENT_USER = 0x80000001,
  HKEY_LOCAL_MACHINE = 0x80000002,
};

enum RegistryType {
  RegistryText = 1,
  RegistryExpandableText = 2,  // holds names of environment variables, such as %PATH%
  RegistryBinary = 3,
  RegistryNumber = 4,
  RegistryBigEndianNumber = 5,  // is written as a plain number
  RegistryTextList = 7,         // can only be read
};

struct RegistryError : std::runtime_error {
  RegistryError(int errorNumber, const QString& errorSource, const QString& errorDescription);
  int number;
  QString source;
  QString description;
};

// How a kind of file is opened by a program. An empty menu text takes the usual one.
struct ExeAssociation {
  QString exePath;
  QString className;
  QString classDescription;
  QString extension;  // without the dot
  QString openMenuText;
  bool supportPrint = false;
  QString printMenuText;
  bool supportNew = false;
  QString newMenuText;
  bool supportInstall = false;
  QString installMenuText;
  int defaultIconIndex = -1;  // below 0: none
};

struct ShellCommand {
  QString name;
  QString menuText;
  QString command;
};

class cRegistry {
 public:
  RootKey ClassKey = HKEY_CURRENT_USER;
  QString SectionKey;  // the path of the key, with backslashes
  QString ValueKey;    // the name of the value; the empty name is the key's own value
  int ValueType = 0;   // what Value writes, and what it found
  QVariant Default;    // what Value gives when there is nothing to read

  // Another computer's settings can't be reached: reading gives Default, and writing writes nothing.
  QString Machine() const { return machine_; }
  void SetMachine(const QString& name);

  bool KeyExists() const;
  void CreateKey();
  void DeleteKey();  // only one without keys below it
  void DeleteValue();

  QVariant Value();
  void SetValue(const QVariant& value);
  // The same in one call. These set the properties above; an empty text is replaced by the default.
  QVariant ValueEx(RootKey classKey, const QString& sectionKey, const QString& valueKey, int valueType,
                   const QVariant& otherwise);
  void SetValueEx(RootKey classKey, const QString& sectionKey, const QString& valueKey, int valueType,
                  const QVariant& otherwise, const QVariant& value);

  QStringList EnumerateValues() const;
  QStringList EnumerateSections() const;

  // Both leave ClassKey at HKEY_LOCAL_MACHINE.
  void CreateEXEAssociation(const ExeAssociation& association);
  void CreateAdditionalEXEAssociations(const QString& className, const QList<ShellCommand>& commands);

 private:
  void WriteClassesValue(const QString& section, const QString& text);
  QString SetValueFailure(const QVariant& value) const;

  QString machine_;
};

// The value as the wanted type; otherwise when there is none.
QVariant QueryRegistryValue(RootKey root, const QString& section, const QString& name, RegistryType type,
                            const QVariant& otherwise);
