#include "boards/conversion.h"

#include <QRegularExpression>
#include <QtEndian>

#include "core/text_helpers.h"
#include "platform/files/text_file.h"

namespace {

constexpr int WordSize = 2, UnitLength = 4;
constexpr double LargestWhole = 1000;
constexpr double SmallestInWord = -3276.8, LargestInWord = 3276.7;

int OffsetOf(ConversionField field) { return field * WordSize; }

qint16 WordToSigned(const QByteArray& record, ConversionField field) {
  return qFromBigEndian<qint16>(record.constData() + OffsetOf(field));
}

QByteArray SignedToWord(double tenths) {
  QByteArray word(WordSize, '\0');
  qToBigEndian(static_cast<qint16>(RoundHalfEven(tenths)), word.data());
  return word;
}

QString WithPoint(const QString& text) { return text.trimmed().replace(',', '.'); }

std::optional<QString> WhyUnitIsRefused(const QString& text) {
  if (text.size() > UnitLength) return "Unit is limited to 4 characters.";
  if (text.isEmpty()) return "Unit must be 1 to 4 characters long.";
  if (AsStored(text) != text) return "The controller can't store \"" + text + "\". Please use other letters.";
  return {};
}

}  // namespace

std::optional<double> NumberInBox(const QString& text) {
  static const QRegularExpression number(R"(^[+-]?([0-9]+\.?[0-9]*|\.[0-9]+)$)");
  const QString written = WithPoint(text);
  if (!number.match(written).hasMatch()) return {};
  return written.toDouble();
}

std::optional<QString> WhyRefused(ConversionField field, const QString& text) {
  if (field == UnitText) return WhyUnitIsRefused(text);
  const std::optional<double> value = NumberInBox(text);
  if (!value) return "This field must be a number.";
  if (field == SpanVolts && *value <= 0) return "The number must be greater than 0.";
  const QString written = WithPoint(text);
  if (written.section('.', 1).size() > 1) return "The number can only contain one decimal digit.";
  const bool fits = written.contains('.') ? *value >= SmallestInWord && *value <= LargestInWord
                                          : std::abs(*value) <= LargestWhole;
  if (!fits) return "The number must be between -1000 and 1000.";
  return {};
}

std::optional<double> ScaledValue(const Conversion& conversion, double volts) {
  const auto low = NumberInBox(conversion[LowValue]);
  const auto high = NumberInBox(conversion[HighValue]);
  const auto span = NumberInBox(conversion[SpanVolts]);
  if (!low || !high || !span || *span == 0) return {};
  return RoundHalfEven((*high - *low) / *span * volts + *low, 2);
}

bool HasSpan(const QByteArray& record) { return WordToSigned(record, SpanVolts) != 0; }

Conversion ReadConversion(const QByteArray& record) {
  Conversion conversion;
  for (const ConversionField field : {LowValue, HighValue, SpanVolts})
    conversion[field] = ShortestText(WordToSigned(record, field) / 10.0);
  QByteArray unit = record.mid(OffsetOf(UnitText), UnitLength);
  for (char& character : unit)
    if (static_cast<quint8>(character) < ' ') character = ' ';  // it would break a line of a report
  conversion[UnitText] = DecodeText(unit);
  return conversion;
}

void WriteField(QByteArray& record, ConversionField field, const QString& acceptedText) {
  const QByteArray bytes = field == UnitText ? EncodeText(acceptedText).leftJustified(UnitLength, ' ', true)
                                             : SignedToWord(NumberInBox(acceptedText).value_or(0) * 10);
  record.replace(OffsetOf(field), bytes.size(), bytes);
}
