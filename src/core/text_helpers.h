// Numbers as the screens write them, and small pieces cut out of texts.
#pragma once

#include <QByteArray>
#include <QString>

inline const QString NoValue = "---";  // in place of a number that isn't known

double RoundHalfEven(double value, int decimals = 0);  // a half goes to the even neighbour

// The number in a format of # and 0, such as "##0.00": 0 always writes a digit, # only where there is one.
// The decimal sign is a point, whatever the region.
QString FormatNumber(double value, const QString& format);

// To two decimals at most, without zeros at the end: 5, 0.5, -0.25.
QString ShortestText(double value);

// A code that devices report, and the text that the user reads.
struct CodeText {
  int code;
  const char* text;
};
template <int Count>
QString TextOfCode(const CodeText (&table)[Count], int code, const char* otherwise) {
  for (const CodeText& row : table)
    if (row.code == code) return row.text;
  return otherwise;
}

// The characters of a reply, up to the first zero.
QString TextOf(const QByteArray& data);

// The text after the last backslash or slash.
QString GetFileNameFromPath(const QString& path);
