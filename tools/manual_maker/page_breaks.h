// Where the pages of a manual end: never inside a paragraph, a picture or a row of a table, never behind a
// heading.
#pragma once

#include <QList>

class QTextDocument;

struct Span {
  double top = 0;
  double bottom = 0;
  double Height() const { return bottom - top; }
};

struct Page {
  Span tableHeader;  // shown again above a table that goes on; empty otherwise
  Span text;
};

// The document is laid out on one endless page.
QList<Page> BreakIntoPages(const QTextDocument& document, double pageHeight);
