// Bytes and values by a conversion code, whose scale is fixed: rooftop controllers from software 5.00.
// Temperatures are deg F. The version matters to the code "E" alone, which is hours from 5.21, else minutes.
#pragma once

#include <QString>
#include <optional>

// Not rounded. 0 for what is no code.
double ConvertOrvaRawToValue(const QString& code, int raw, const QString& version = {});

// The nearest count that a byte holds. Nothing for what is no code.
std::optional<quint8> ConvertOrvaValueToRaw(const QString& code, double value, const QString& version = {});

QString GetOrvaUnitText(const QString& code, const QString& version = {});
