#include "core/text_helpers.h"

#include <algorithm>
#include <cmath>

double RoundHalfEven(double value, int decimals) {
  const double scale = std::pow(10, decimals);
  const double scaled = value * scale;
  const double below = std::floor(scaled);
  const double beyondHalf = scaled - below - 0.5;
  // 2.675 is a half to its reader, though the nearest binary number lies a little lower.
  const bool up = std::abs(beyondHalf) < 1e-9 ? std::fmod(below, 2) != 0 : beyondHalf > 0;
  return (up ? below + 1 : below) / scale;
}

QString FormatNumber(double value, const QString& format) {
  const QString whole = format.section('.', 0, 0);
  const QString fraction = format.section('.', 1);
  const int decimals = static_cast<int>(fraction.size());
  const double rounded = RoundHalfEven(value, decimals);

  QString digits = QString::number(std::abs(rounded), 'f', decimals);
  const int mostTrimmed = static_cast<int>(fraction.size() - fraction.lastIndexOf('0') - 1);
  for (int i = 0; i < mostTrimmed && digits.endsWith('0'); ++i) digits.chop(1);

  const int missing = static_cast<int>(whole.count('0') - digits.section('.', 0, 0).size());
  if (missing > 0) digits.prepend(QString(missing, '0'));
  if (!whole.contains('0') && digits.startsWith('0')) digits.remove(0, 1);
  return rounded < 0 ? '-' + digits : digits;
}

QString ShortestText(double value) {
  QString text = FormatNumber(value, "0.##");
  if (text.endsWith('.')) text.chop(1);
  return text;
}

QString TextOf(const QByteArray& data) {
  return QString::fromLatin1(data.constData(), qstrnlen(data.constData(), data.size()));
}

QString GetFileNameFromPath(const QString& path) {
  return path.mid(std::max(path.lastIndexOf('\\'), path.lastIndexOf('/')) + 1);
}
