// How a manual looks: type, headings, tables, pictures.
#pragma once

#include <QColor>
#include <QFont>

class QTextBlock;
class QTextDocument;

inline constexpr QColor RuleColour(0xC4, 0xCC, 0xD4);
inline constexpr double RowPadding = 2.5;  // above and below the text of a table's row, in 96 to the inch

bool IsPicture(const QTextBlock& block);

QFont ManualFont(double points);
void StyleManual(QTextDocument& document);
