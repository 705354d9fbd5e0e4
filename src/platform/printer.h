// Printed reports: lines of pieces, with bold and underline as switches. A document is built whole and then
// printed, so a report that fails half way prints nothing.
#pragma once

#include <QList>
#include <QPixmap>
#include <QStringList>
#include <functional>

// One piece of a line. A plain text is one by itself.
struct PrintPiece {
  enum class Kind { Text, Blanks, Column } kind = Kind::Text;
  QString text = {};
  int count = 0;

  PrintPiece(const QString& words) : text(words) {}
  PrintPiece(const char* words) : text(QString::fromUtf8(words)) {}
  PrintPiece(Kind what, int number) : kind(what), count(number) {}
};
inline PrintPiece Blanks(int count) { return {PrintPiece::Kind::Blanks, count}; }
// Goes on at that column, counted from 1 in widths of an average character; on the next line when this one
// has already passed it.
inline PrintPiece AtColumn(int column) { return {PrintPiece::Kind::Column, column}; }
// A number with room for its sign before it and a blank behind it.
inline PrintPiece Number(int number) { return QString(number < 0 ? "%1 " : " %1 ").arg(number); }

struct PrintLine {
  QList<PrintPiece> pieces;
  bool bold = false;
  bool underline = false;
  bool staysWithPrevious = false;  // on one page
};

class PrintDocument {
 public:
  void Bold(bool on) { bold_ = on; }
  void Underline(bool on) { underline_ = on; }
  void Line(const QList<PrintPiece>& pieces = {}) { lines_.append({pieces, bold_, underline_}); }
  // The lines from that index to the last one stand on one page, unless they are more than a page holds.
  void KeepTogetherFrom(qsizetype first);

  // For the whole document. One that is a little too wide is set smaller; wider ones turn the page first.
  QString fontName = "Arial";
  double fontSize = 10;

  const QList<PrintLine>& Lines() const { return lines_; }
  // The lines as text, columns made of blanks. With marks, bold text stands in *, underlined text in _.
  QStringList Text(bool marks = false) const;

 private:
  bool bold_ = false;
  bool underline_ = false;
  QList<PrintLine> lines_;
};

struct Printers {
  QStringList names = {};
  QString defaultName = {};

  // The default one, or else the only one. The empty text when it would be a guess.
  QString Usual() const { return defaultName.isEmpty() && names.size() == 1 ? names.first() : defaultName; }
};
// Those of the system. A test can answer in its place.
extern std::function<Printers()> FindPrinters;

// Both print on the usual printer, or into the file that the setting "Printer/Pdf" names, and give false
// when there is no printer or it fails. Pages have a margin and break by themselves.
bool Print(const PrintDocument& document);
// As large as a page allows, at its top left corner, upright or lengthwise as the picture is.
bool PrintPictureFitted(const QPixmap& picture);

// As Print, and says "Please check your printer connection." when it fails.
bool PrintOrSay(const PrintDocument& document);
bool PrintOrSay(const QPixmap& picture);

// How many letters X fit on a line of the page in the document's font.
int PrinterLineWidth(const PrintDocument& document);

// For tests: while one exists, nothing is printed and the documents are kept.
class RecordedPrinter {
 public:
  RecordedPrinter();
  ~RecordedPrinter();

  QList<PrintDocument> documents;
  QList<QPixmap> pictures;
  bool works = true;

  QStringList Lines(bool marks = false) const;  // of the last document
};
