// GoogleTest, and how it writes our values. Every test file gets it from here: the linker keeps one printer
// for each type, and one file that doesn't see these could decide for all.
#pragma once

#include <gtest/gtest-spi.h>
#include <gtest/gtest.h>

#include <QString>

inline void PrintTo(const QString& text, std::ostream* out) { *out << '"' << text.toStdString() << '"'; }

// Of a text in a table of cases it would show only the address.
template <>
struct testing::internal::FormatForComparison<const char*, QString> {
  static std::string Format(const char* text) { return PrintToString(QString(text)); }
};
