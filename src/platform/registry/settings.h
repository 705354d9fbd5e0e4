// The settings file of this user, shared by all programs of the maker.
#pragma once

#include <QSettings>
#include <functional>
#include <memory>

// For reading only: on a full disk, QSettings puts a part of the file in the place of the whole.
std::unique_ptr<QSettings> OpenSettings();

// Key "KV/Location", for example.
QVariant ReadSetting(const QString& key, const QVariant& otherwise = {});

// Both give false when the change can't be stored; all settings are as they were then.
bool WriteSetting(const QString& key, const QVariant& value);
// The change works in the present group of the settings.
bool ChangeSettings(QSettings& settings, const std::function<void(QSettings&)>& change);
