#include "platform/program/program_font.h"

#include <QApplication>
#include <QFont>
#include <QFontInfo>
#include <QFontMetricsF>
#include <QPalette>

void UseProgramFont() {
  QFont font("Arial");
  font.setPointSizeF(8.25);
  // In Arial this text is so many times as wide as the letters are high.
  const QString text = "Connect Using";
  constexpr double usualWidth = 6.558;
  const double width = QFontMetricsF(font).horizontalAdvance(text);
  const double wanted = usualWidth * QFontInfo(font).pixelSize();
  if (width > wanted * 1.02) font.setStretch(static_cast<int>(100 * wanted / width));
  QApplication::setFont(font);
}

void UseLightColours() {
  if (QApplication::palette().color(QPalette::Window).lightness() > 127) return;
  QApplication::setStyle("Fusion");  // some desktops' own styles don't follow the palette
  QApplication::setPalette(QPalette(QColor(0xF0, 0xF0, 0xF0)));
}
