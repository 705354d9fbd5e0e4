#include "page_breaks.h"

#include <QAbstractTextDocumentLayout>
#include <QTextBlock>
#include <QTextDocument>
#include <QTextTable>

#include "manual_style.h"

namespace {

struct Strip {
  Span place;
  bool staysWithNext = false;
  const QTextTable* table = nullptr;
  int row = 0;
};

// The header stays with the first row, and a short table stays whole.
bool StaysWithNextRow(const QTextTable& table, int row) {
  constexpr int shortTable = 12;
  return row == 0 || (table.rows() <= shortTable && row + 1 < table.rows());
}

// A strip is a paragraph or a row of a table.
QList<Strip> Strips(const QTextDocument& document) {
  QList<Strip> strips;
  const double padding = RowPadding * document.documentLayout()->paintDevice()->logicalDpiY() / 96;
  for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
    const QRectF place = document.documentLayout()->blockBoundingRect(block);
    const QTextTable* table = QTextCursor(block).currentTable();
    if (!table && block.text().isEmpty()) continue;  // behind a table it lies on the last row's line
    const int row = table ? table->cellAt(block.position()).row() : 0;
    if (table && !strips.isEmpty() && strips.last().table == table && strips.last().row == row) {
      strips.last().place.bottom = std::max(strips.last().place.bottom, place.bottom());
      continue;
    }
    const bool leadsOn =
        block.blockFormat().headingLevel() > 0 || block.text().endsWith(':') || IsPicture(block);
    strips += {{place.top() - padding, place.bottom()},
               leadsOn || (table && StaysWithNextRow(*table, row)),
               table,
               row};
  }
  // Rows and paragraphs have room around them: each reaches from its own top to that of the next.
  for (qsizetype i = 0; i + 1 < strips.size(); ++i) strips[i].place.bottom = strips[i + 1].place.top;
  return strips;
}

}  // namespace

QList<Page> BreakIntoPages(const QTextDocument& document, double pageHeight) {
  const QList<Strip> strips = Strips(document);
  QList<Page> pages;
  for (qsizetype first = 0; first < strips.size();) {
    Page page;
    if (const Strip& strip = strips[first]; strip.table && strip.row > 0) {
      qsizetype header = first;
      while (strips[header].row > 0) --header;
      page.tableHeader = strips[header].place;
    }
    const double room = pageHeight - page.tableHeader.Height();
    qsizetype next = first + 1;
    while (next < strips.size() && strips[next].place.bottom - strips[first].place.top <= room) ++next;
    qsizetype cut = next;
    while (next < strips.size() && cut > first + 1 && strips[cut - 1].staysWithNext) --cut;
    page.text = {strips[first].place.top, strips[cut - 1].place.bottom};
    pages += page;
    first = cut;
  }
  return pages;
}
