// How the volts of an analog input become a value: as the user writes it, and as a unit stores it.
#pragma once

#include <QByteArray>
#include <QString>
#include <array>
#include <optional>

// The value at 0 V, the value at the span, the span in volts, and what is written behind the value.
enum ConversionField { LowValue, HighValue, SpanVolts, UnitText };
inline constexpr ConversionField ConversionFields[] = {LowValue, HighValue, SpanVolts, UnitText};

using Conversion = std::array<QString, std::size(ConversionFields)>;  // the texts of its boxes

// A sign, digits and a point; a comma is taken as a point.
std::optional<double> NumberInBox(const QString& text);

// What the user is told of an entry; nothing when it is good.
std::optional<QString> WhyRefused(ConversionField field, const QString& text);

// To two decimals. Nothing while a box holds no number, or the span is 0.
std::optional<double> ScaledValue(const Conversion& conversion, double volts);

// A unit's record of a channel: three words in tenths, the high byte first, and four characters.
inline constexpr int ChannelRecordSize = 10;
bool HasSpan(const QByteArray& record);  // else nothing was ever stored there
Conversion ReadConversion(const QByteArray& record);
void WriteField(QByteArray& record, ConversionField field, const QString& acceptedText);
