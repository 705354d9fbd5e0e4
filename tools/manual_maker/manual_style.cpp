#include "manual_style.h"

#include <QImageReader>
#include <QTextBlock>
#include <QTextDocument>
#include <QTextList>
#include <QTextTable>
#include <QUrl>

namespace {

constexpr double TextSize = 9.5;      // points
constexpr double PictureScale = 0.7;  // windows are read from nearer on paper
constexpr double PictureWidth = 600;  // a little less than the text, in 96 to the inch
constexpr QColor HeadingColour(0x1F, 0x4E, 0x79);
constexpr QColor HeaderFill(0xE6, 0xED, 0xF4);

struct HeadingStyle {
  double points;
  double above;
  double below;
};
constexpr HeadingStyle Headings[] = {{20, 0, 10}, {13, 16, 5}, {10.5, 8, 4}};

void StyleHeading(QTextCursor cursor, int level) {
  const HeadingStyle& style = Headings[std::min(level, 3) - 1];
  QTextBlockFormat format;
  format.setTopMargin(style.above);
  format.setBottomMargin(style.below);
  cursor.mergeBlockFormat(format);
  cursor.movePosition(QTextCursor::EndOfBlock, QTextCursor::KeepAnchor);
  QTextCharFormat letters;
  letters.setFont(ManualFont(style.points));
  letters.setFontWeight(QFont::Bold);
  letters.setForeground(HeadingColour);
  cursor.mergeCharFormat(letters);
}

void StyleParagraph(const QTextBlock& block) {
  QTextBlockFormat format;
  if (!IsPicture(block)) format.setLineHeight(115, QTextBlockFormat::ProportionalHeight);
  if (!QTextCursor(block).currentTable()) {
    const bool insideList = block.textList() && block.next().textList();
    format.setTopMargin(0);
    format.setBottomMargin(insideList ? 3 : 7);
  }
  QTextCursor(block).mergeBlockFormat(format);
}

void FitPicture(const QTextBlock& block) {
  for (auto part = block.begin(); !part.atEnd(); ++part) {
    QTextImageFormat picture = part.fragment().charFormat().toImageFormat();
    if (!picture.isValid()) continue;
    const QUrl source = block.document()->baseUrl().resolved(QUrl(picture.name()));
    const QSizeF size = QSizeF(QImageReader(source.toLocalFile()).size()) * PictureScale;
    const QSizeF shown =
        size.scaled(std::min(size.width(), PictureWidth), size.height(), Qt::KeepAspectRatio);
    picture.setWidth(shown.width());
    picture.setHeight(shown.height());
    QTextCursor cursor(block);
    cursor.setPosition(part.fragment().position());
    cursor.movePosition(QTextCursor::NextCharacter, QTextCursor::KeepAnchor);
    cursor.setCharFormat(picture);
    return;
  }
}

// Columns share the width by their longest text, within bounds.
QList<QTextLength> ColumnWidths(const QTextTable& table) {
  constexpr int narrowest = 11;
  constexpr int widest = 70;
  QList<double> shares;
  double sum = 0;
  for (int column = 0; column < table.columns(); ++column) {
    int longest = 0;
    for (int row = 0; row < table.rows(); ++row) {
      const QTextTableCell cell = table.cellAt(row, column);
      longest = std::max(longest, cell.lastPosition() - cell.firstPosition());
    }
    shares += std::clamp(longest + 3, narrowest, widest);
    sum += shares.last();
  }
  QList<QTextLength> widths;
  for (double share : shares) widths += QTextLength(QTextLength::PercentageLength, 100 * share / sum);
  return widths;
}

void StyleTable(QTextTable* table) {
  QTextTableFormat format = table->format();
  format.setBorder(0);
  format.setCellPadding(0);
  format.setCellSpacing(0);
  format.setTopMargin(4);
  format.setBottomMargin(10);
  format.setWidth(QTextLength(QTextLength::PercentageLength, 100));
  format.setColumnWidthConstraints(ColumnWidths(*table));
  table->setFormat(format);

  for (int row = 0; row < table->rows(); ++row) {
    for (int column = 0; column < table->columns(); ++column) {
      QTextTableCell cell = table->cellAt(row, column);
      QTextTableCellFormat look = cell.format().toTableCellFormat();
      look.setTopPadding(RowPadding);
      look.setBottomPadding(RowPadding);
      look.setLeftPadding(4);
      look.setRightPadding(6);
      look.setBottomBorder(0.5);
      look.setBottomBorderStyle(QTextFrameFormat::BorderStyle_Solid);
      look.setBottomBorderBrush(RuleColour);
      if (row == 0) look.setBackground(HeaderFill);
      cell.setFormat(look);
    }
  }
}

}  // namespace

bool IsPicture(const QTextBlock& block) { return block.text().contains(QChar::ObjectReplacementCharacter); }

QFont ManualFont(double points) {
  QFont font(QStringList{"Liberation Sans", "Arial", "DejaVu Sans Condensed"});
  font.setPointSizeF(points);
  return font;
}

void StyleManual(QTextDocument& document) {
  document.setDocumentMargin(0);
  document.setDefaultFont(ManualFont(TextSize));
  QTextCursor edit(&document);
  edit.beginEditBlock();  // laid out once at the end, not after every cell
  for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
    if (const int level = block.blockFormat().headingLevel(); level > 0)
      StyleHeading(QTextCursor(block), level);
    else
      StyleParagraph(block);
    if (IsPicture(block)) FitPicture(block);
  }
  const QList<QTextFrame*> frames = document.rootFrame()->childFrames();
  for (QTextFrame* frame : frames)
    if (auto* table = qobject_cast<QTextTable*>(frame)) StyleTable(table);
  edit.endEditBlock();
}
