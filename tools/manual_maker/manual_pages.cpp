#include "manual_pages.h"

#include <QAbstractTextDocumentLayout>
#include <QFile>
#include <QPainter>
#include <QPdfWriter>
#include <QTextBlock>
#include <QTextDocument>
#include <QUrl>

#include "contents.h"
#include "manual_style.h"
#include "page_breaks.h"

namespace {

void PaintPart(QPainter& painter, const QTextDocument& document, double y, Span part) {
  painter.save();
  painter.translate(0, y - part.top);
  const QRectF shown(0, part.top, document.textWidth(), part.Height());
  painter.setClipRect(shown);
  QAbstractTextDocumentLayout::PaintContext context;
  context.clip = shown;
  context.palette.setColor(QPalette::Text, Qt::black);
  document.documentLayout()->draw(&painter, context);
  painter.restore();
}

void PaintFooter(QPainter& painter, const QRectF& place, const QString& title, const QString& page) {
  painter.setPen(QPen(RuleColour, place.height() / 40));
  painter.drawLine(place.topLeft(), place.topRight());
  painter.setPen(Qt::darkGray);
  painter.setFont(ManualFont(8));
  painter.drawText(place, Qt::AlignLeft | Qt::AlignBottom, title);
  painter.drawText(place, Qt::AlignRight | Qt::AlignBottom, page);
}

}  // namespace

QString WriteManual(const QString& markdown, const QString& folder, const QString& pdf) {
  QFile file(pdf);
  if (!file.open(QIODevice::WriteOnly)) return "cannot write " + pdf;
  QPdfWriter writer(&file);
  writer.setResolution(600);
  writer.setPageSize(QPageSize(QPageSize::Letter));
  writer.setPageMargins(QMarginsF(20, 18, 20, 14), QPageLayout::Millimeter);

  QTextDocument document;
  document.setBaseUrl(QUrl::fromLocalFile(folder + '/'));
  document.setMarkdown(markdown);
  document.documentLayout()->setPaintDevice(&writer);
  StyleManual(document);
  document.setTextWidth(writer.width());
  const QString title = document.begin().text();
  writer.setTitle(title);
  writer.setCreator("Zelvo");

  const double footer = 0.2 * writer.resolution();
  const QList<Page> pages = BreakIntoPages(document, writer.height() - 2 * footer);
  if (const QString error = NumberContents(document, pages); !error.isEmpty()) return error;
  QPainter painter(&writer);
  for (qsizetype number = 0; number < pages.size(); ++number) {
    const Page& page = pages[number];
    if (number > 0) writer.newPage();
    if (page.tableHeader.Height() > 0) PaintPart(painter, document, 0, page.tableHeader);
    PaintPart(painter, document, page.tableHeader.Height(), page.text);
    PaintFooter(painter, QRectF(0, writer.height() - footer, writer.width(), footer), title,
                QString("Page %1 of %2").arg(number + 1).arg(pages.size()));
  }
  return painter.end() && file.error() == QFile::NoError ? QString() : "cannot write " + pdf;
}
