// Larger letters, for what is read at arm's length. They follow the size that the user has chosen.
#pragma once

#include <QFont>

inline QFont Scaled(const QFont& font, double factor, bool bold = false) {
  QFont scaled = font;
  scaled.setPointSizeF(font.pointSizeF() * factor);
  scaled.setBold(bold);
  return scaled;
}
