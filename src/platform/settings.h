// The settings file of this user, shared by all programs of the maker.
#pragma once

#include <QSettings>
#include <memory>

// Key "KV/Location", for example.
std::unique_ptr<QSettings> OpenSettings();
QVariant ReadSetting(const QString& key, const QVariant& otherwise = {});
void WriteSetting(const QString& key, const QVariant& value);
