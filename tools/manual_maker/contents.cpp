#include "contents.h"

#include <QAbstractTextDocumentLayout>
#include <QTextBlock>
#include <QTextDocument>
#include <QTextTable>
#include <algorithm>

namespace {

const QString PageRequest = "{{page}}";
constexpr int ChapterLevel = 2;

qsizetype PageOf(const QTextBlock& heading, const QList<Page>& pages) {
  const double y = heading.document()->documentLayout()->blockBoundingRect(heading).center().y();
  return std::ranges::count_if(pages, [&](const Page& page) { return page.text.top <= y; });
}

QString FirstCellOfRow(const QTextCursor& place) {
  const QTextTable* table = place.currentTable();
  return table ? table->cellAt(table->cellAt(place).row(), 0).firstCursorPosition().block().text()
               : QString();
}

}  // namespace

QString NumberContents(QTextDocument& document, const QList<Page>& pages) {
  if (document.find(PageRequest).isNull()) return {};
  const double height = document.size().height();
  for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
    if (block.blockFormat().headingLevel() != ChapterLevel) continue;
    QTextCursor request = document.find(PageRequest);
    if (FirstCellOfRow(request) != block.text()) return "the contents lack " + block.text() + " at its place";
    request.insertText(QString::number(PageOf(block, pages)));
  }
  if (const QTextCursor left = document.find(PageRequest); !left.isNull())
    return "no chapter is called " + FirstCellOfRow(left);
  return document.size().height() == height ? QString() : "the page numbers have moved the text";
}
