#include "platform/settings.h"

std::unique_ptr<QSettings> OpenSettings() {
  return std::make_unique<QSettings>(QStringLiteral("Marrowind"), QStringLiteral("Korvel Software"));
}

QVariant ReadSetting(const QString& key, const QVariant& otherwise) {
  return OpenSettings()->value(key, otherwise);
}

void WriteSetting(const QString& key, const QVariant& value) { OpenSettings()->setValue(key, value); }
