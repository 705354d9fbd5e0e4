#include "platform/registry/registry.h"

#include <QCoreApplication>
#include <QFileInfo>
#include <QRegularExpression>

#include "platform/registry/registry_key.h"

namespace {

enum ErrorNumber {
  KeyOrValueFailed = 26001,
  WriteRefused = -2147194455,
  BadClass = -2147194451,
};

bool NamesVariable(const QString& text) {
  const qsizetype first = text.indexOf('%');
  return first >= 0 && text.indexOf('%', first + 2) >= 0;
}

bool IsWholeNumber(const QVariant& value) {
  switch (value.typeId()) {
    case QMetaType::Short:
    case QMetaType::Int:
    case QMetaType::Long:
    case QMetaType::LongLong:
      return true;
  }
  return false;
}

RegistryType TypeOf(const QVariant& value) {
  if (IsWholeNumber(value)) return RegistryNumber;
  if (value.typeId() == QMetaType::QByteArray) return RegistryBinary;
  if (value.typeId() == QMetaType::QStringList) return RegistryTextList;
  return NamesVariable(value.toString()) ? RegistryExpandableText : RegistryText;
}

QString ExpandEnvironmentText(const QString& text) {
  static const QRegularExpression variable("%([^%]+)%");
  QString expanded;
  qsizetype end = 0;
  for (const QRegularExpressionMatch& match : variable.globalMatch(text)) {
    const QByteArray name = match.captured(1).toLocal8Bit();
    expanded += text.mid(end, match.capturedStart() - end);
    expanded += qEnvironmentVariableIsSet(name) ? qEnvironmentVariable(name) : match.captured();
    end = match.capturedEnd();
  }
  return expanded + text.mid(end);
}

QString Signed(RootKey root) { return QString::number(static_cast<qint32>(root)); }

[[noreturn]] void Fail(int number, const QString& description) {
  const QString program = QFileInfo(QCoreApplication::applicationFilePath()).completeBaseName();
  throw RegistryError(number, program + ".cRegistry", description);
}

QString Quoted(QString path) {
  path = path.trimmed();
  if (!path.startsWith('"')) path.prepend('"');
  if (!path.endsWith('"') || path.size() == 1) path.append('"');
  return path;
}

}  // namespace

RegistryError::RegistryError(int errorNumber, const QString& errorSource, const QString& errorDescription)
    : std::runtime_error(errorDescription.toStdString()),
      number(errorNumber),
      source(errorSource),
      description(errorDescription) {}

void cRegistry::SetMachine(const QString& name) {
  if (name.size() < 3) {
    machine_.clear();
  } else {
    machine_ = name.startsWith("\\\\") ? name : "\\\\" + name;
  }
}

bool cRegistry::KeyExists() const { return RegistryKey(ClassKey, SectionKey).Exists(); }

void cRegistry::CreateKey() {
  RegistryKey key(ClassKey, SectionKey);
  key.Create();
  if (!key.Saved()) Fail(KeyOrValueFailed, "Failed to create registry Key: '" + SectionKey);
}

void cRegistry::DeleteKey() {
  RegistryKey key(ClassKey, SectionKey);
  const bool deletable = !SectionKey.isEmpty() && key.Exists() && !key.HasKeysBelow();
  if (deletable) key.Delete();
  if (!deletable || !key.Saved()) {
    Fail(KeyOrValueFailed,
         "Failed to delete registry Key: '" + Signed(ClassKey) + "',Section: '" + SectionKey);
  }
}

void cRegistry::DeleteValue() {
  RegistryKey key(ClassKey, SectionKey);
  const QString place = Signed(ClassKey) + "',Section: '" + SectionKey;
  if (!key.Exists()) Fail(KeyOrValueFailed, "Failed to open key '" + place + "' for delete access");
  const bool there = key.Value(ValueKey).isValid();
  if (there) key.DeleteValue(ValueKey);
  if (!there || !key.Saved()) {
    Fail(KeyOrValueFailed, "Failed to delete registry Key: '" + place + "',Key: '" + ValueKey);
  }
}

QVariant cRegistry::Value() {
  const QVariant value = machine_.isEmpty() ? RegistryKey(ClassKey, SectionKey).Value(ValueKey) : QVariant();
  if (!value.isValid()) return Default;
  ValueType = TypeOf(value);
  switch (ValueType) {
    case RegistryNumber:
      return value.toInt();
    case RegistryBinary:
      return value;
    case RegistryTextList:
      return value.toStringList().join(QChar(0));
    case RegistryExpandableText:
      return ExpandEnvironmentText(value.toString());
    default:
      return value.toString();
  }
}

void cRegistry::SetValue(const QVariant& value) {
  if (!machine_.isEmpty()) return;
  RegistryKey key(ClassKey, SectionKey);
  key.Create();
  switch (ValueType) {
    case RegistryText:
    case RegistryExpandableText:
      key.SetValue(ValueKey, value.toString());
      break;
    case RegistryBinary:
      if (value.typeId() != QMetaType::QByteArray) throw RegistryError(KeyOrValueFailed, {}, {});
      key.SetValue(ValueKey, value);
      break;
    case RegistryNumber:
    case RegistryBigEndianNumber:
      // A settings file keeps an int as text, but a long as what it is.
      if (IsWholeNumber(value)) key.SetValue(ValueKey, QVariant::fromValue<long>(value.toInt()));
      break;
    default:
      Fail(WriteRefused, SetValueFailure(value));
  }
  if (!key.Saved()) Fail(WriteRefused, SetValueFailure(value));
}

QVariant cRegistry::ValueEx(RootKey classKey, const QString& sectionKey, const QString& valueKey,
                            int valueType, const QVariant& otherwise) {
  ClassKey = classKey;
  SectionKey = sectionKey;
  ValueKey = valueKey;
  ValueType = valueType;
  Default = otherwise;
  return Value();
}

void cRegistry::SetValueEx(RootKey classKey, const QString& sectionKey, const QString& valueKey,
                           int valueType, const QVariant& otherwise, const QVariant& value) {
  ValueEx(classKey, sectionKey, valueKey, valueType, otherwise);
  ValueType = valueType;  // not the type that is there now
  SetValue(valueType == RegistryText && value.toString().isEmpty() ? otherwise : value);
}

QString cRegistry::SetValueFailure(const QVariant& value) const {
  return "Failed to set registry value Key: '" + Signed(ClassKey) + "',Section: '" + SectionKey + "',Key: '" +
         ValueKey + "' to value: '" + value.toString() + "'";
}

QStringList cRegistry::EnumerateValues() const { return RegistryKey(ClassKey, SectionKey).Values(); }
QStringList cRegistry::EnumerateSections() const { return RegistryKey(ClassKey, SectionKey).Sections(); }

void cRegistry::WriteClassesValue(const QString& section, const QString& text) {
  ValueType = RegistryText;
  ValueKey.clear();
  ClassKey = HKEY_CLASSES_ROOT;
  SectionKey = section;
  SetValue(text);
  ClassKey = HKEY_LOCAL_MACHINE;
  SectionKey = "SOFTWARE\\Classes\\" + section;
  SetValue(text);
  SectionKey = section;
}

void cRegistry::CreateEXEAssociation(const ExeAssociation& association) {
  const QString path = Quoted(association.exePath);
  const QString& className = association.className;
  WriteClassesValue("." + association.extension, className);
  WriteClassesValue(className, association.classDescription);

  const struct {
    bool wanted;
    const char* verb;
    QString menuText;
    QString usualText;
    const char* arguments;
  } commands[] = {
      {true, "open", association.openMenuText, "&Open", " \"%1\""},
      {association.supportPrint, "print", association.printMenuText, "&Print", " /p \"%1\""},
      {association.supportInstall, "add", association.installMenuText, "&Install " + association.extension,
       " /a \"%1\""},
      {association.supportNew, "new", association.newMenuText, "&New", " /n \"%1\""},
  };
  for (const auto& [wanted, verb, menuText, usualText, arguments] : commands) {
    if (!wanted) continue;
    const QString section = className + "\\shell\\" + verb;
    WriteClassesValue(section, menuText.isEmpty() ? usualText : menuText);
    WriteClassesValue(section + "\\command", path + arguments);
  }
  if (association.defaultIconIndex >= 0) {
    WriteClassesValue(className + "\\DefaultIcon",
                      path + "," + QString::number(association.defaultIconIndex));
  }
}

void cRegistry::CreateAdditionalEXEAssociations(const QString& className,
                                                const QList<ShellCommand>& commands) {
  ClassKey = HKEY_CLASSES_ROOT;
  SectionKey = className;
  if (!KeyExists()) {
    Fail(BadClass, "Error - attempt to create additional associations before class defined.");
  }
  for (const ShellCommand& command : commands) {
    const QString section = className + "\\shell\\" + command.name;
    WriteClassesValue(section, command.menuText);
    WriteClassesValue(section + "\\command", command.command);
  }
}

QVariant QueryRegistryValue(RootKey root, const QString& section, const QString& name, RegistryType type,
                            const QVariant& otherwise) {
  const QVariant value = RegistryKey(root, section).Value(name);
  if (!value.isValid()) return otherwise;
  switch (type) {
    case RegistryText:
      return value.toString();
    case RegistryNumber:
      return value.toInt();
    case RegistryBinary:
      return value.toByteArray();
    default:
      return otherwise;
  }
}
