#include "platform/printer.h"

#include <QFontMetricsF>
#include <QPainter>
#include <QPrinter>
#include <QPrinterInfo>
#include <QTemporaryFile>
#include <algorithm>
#include <cmath>
#include <functional>
#include <memory>

#include "platform/files/text_file.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

RecordedPrinter* recorder = nullptr;

constexpr double SmallestFont = 5;       // in points; what is still too wide then is cut at the margin
constexpr double SlightlySmaller = 0.9;  // nobody minds that as much as a page that is turned for one line
constexpr int TabColumns = 8;
constexpr double Margin = 12;  // in millimetres

// How wide things are: in blanks for text, in dots for paper.
struct Measure {
  double column;
  std::function<double(const QString&)> width;
  bool hasTabStops = true;  // texts keep their tabs, for the programs that read them
};

struct PlacedText {
  double left;
  QString text;
};
using PlacedLine = QList<PlacedText>;

// Turns one line of pieces into as many lines as it takes on the page.
class Arranger {
 public:
  explicit Arranger(const Measure& measure) : measure_(measure) {}

  QList<PlacedLine> Arrange(const PrintLine& line) {
    placed_ = {PlacedLine()};
    at_ = 0;
    for (const PrintPiece& piece : line.pieces) {
      if (piece.kind == PrintPiece::Kind::Blanks) at_ += piece.count * measure_.column;
      if (piece.kind == PrintPiece::Kind::Column) MoveTo((piece.count - 1) * measure_.column);
      if (piece.kind == PrintPiece::Kind::Text) AddText(piece.text);
    }
    return placed_;
  }

 private:
  void MoveTo(double left) {
    if (at_ > left + 0.001) placed_.append(PlacedLine());
    at_ = left;
  }

  // The further lines of a text begin below its first one.
  void AddText(const QString& text) {
    const double start = at_;
    bool first = true;
    for (const QString& row : text.split('\n')) {
      if (!std::exchange(first, false)) {
        placed_.append(PlacedLine());
        at_ = start;
      }
      AddRow(row);
    }
  }

  void AddRow(const QString& row) {
    const QStringList parts = measure_.hasTabStops ? row.split('\t') : QStringList{row};
    for (int i = 0; i < parts.size(); ++i) {
      const double stop = TabColumns * measure_.column;
      if (i > 0) at_ = (std::floor(at_ / stop + 0.001) + 1) * stop;
      if (parts[i].isEmpty()) continue;
      placed_.last().append({at_, parts[i]});
      at_ += measure_.width(parts[i]);
    }
  }

  const Measure& measure_;
  QList<PlacedLine> placed_;
  double at_ = 0;
};

QFont FontOf(const PrintDocument& document, double size, const PrintLine& line = {}) {
  QFont font(document.fontName);
  font.setPointSizeF(size);
  font.setBold(line.bold);
  font.setUnderline(line.underline);
  return font;
}

Measure PaperMeasure(const QFont& font, QPaintDevice* paper) {
  QFont plain = font;
  plain.setBold(false);  // columns stay where they are in a bold line
  return {QFontMetricsF(plain, paper).averageCharWidth(),
          [metrics = QFontMetricsF(font, paper)](const QString& text) {
            return metrics.horizontalAdvance(text);
          }};
}

double WidestLine(const PrintDocument& document, double size, QPaintDevice* paper) {
  double widest = 0;
  for (const PrintLine& line : document.Lines()) {
    const Measure measure = PaperMeasure(FontOf(document, size, line), paper);
    for (const PlacedLine& placed : Arranger(measure).Arrange(line)) {
      if (!placed.isEmpty())
        widest = std::max(widest, placed.last().left + measure.width(placed.last().text));
    }
  }
  return widest;
}

// A line as it stands on paper.
struct Row {
  PlacedLine texts;
  QFont font;
  bool staysWithPrevious;
};

QList<Row> RowsOf(const PrintDocument& document, double size, QPaintDevice* paper) {
  QList<Row> rows;
  for (const PrintLine& line : document.Lines()) {
    const QFont font = FontOf(document, size, line);
    const Measure measure = PaperMeasure(font, paper);
    bool stays = line.staysWithPrevious;
    for (const PlacedLine& placed : Arranger(measure).Arrange(line))
      rows.append({placed, font, std::exchange(stays, true)});
  }
  return rows;
}

// How many rows must find room on the page with this one, itself included. The first of them asks for all.
int RowsKeptTogether(const QList<Row>& rows, qsizetype first) {
  if (rows[first].staysWithPrevious) return 1;
  int count = 1;
  while (first + count < rows.size() && rows[first + count].staysWithPrevious) ++count;
  return count;
}

// The usual printer, or the file that stands in for it; nothing when there is neither.
std::unique_ptr<QPrinter> OpenPrinter() {
  const QString pdf = ReadSetting("Printer/Pdf").toString();
  const QString name = pdf.isEmpty() ? FindPrinters().Usual() : QString();
  const QPrinterInfo device = name.isEmpty() ? QPrinterInfo() : QPrinterInfo::printerInfo(name);
  if (pdf.isEmpty() && device.isNull()) return nullptr;
  auto printer = std::make_unique<QPrinter>(device, QPrinter::HighResolution);
  if (!pdf.isEmpty()) printer->setOutputFileName(pdf);
  printer->setDocName("ZV");
  // A printer that needs more keeps what it needs.
  const QMarginsF own = printer->pageLayout().margins(QPageLayout::Millimeter);
  const double margin = std::max({Margin, own.left(), own.top(), own.right(), own.bottom()});
  printer->setPageMargins({margin, margin, margin, margin}, QPageLayout::Millimeter);
  return printer;
}

double PageWidth(const QPrinter& printer) { return printer.pageRect(QPrinter::DevicePixel).width(); }

bool Finish(QPrinter& printer, QPainter& painter) {
  return painter.end() && printer.printerState() != QPrinter::Error;
}

bool PrintLines(const PrintDocument& document, QPrinter& printer) {
  double size = document.fontSize;
  const double widest = WidestLine(document, size, &printer);
  if (widest * SlightlySmaller > PageWidth(printer)) printer.setPageOrientation(QPageLayout::Landscape);
  if (widest > PageWidth(printer)) size = std::max(SmallestFont, size * PageWidth(printer) / widest * 0.99);

  QPainter painter;
  if (!painter.begin(&printer)) return false;
  const double height = printer.pageRect(QPrinter::DevicePixel).height();
  const double spacing = QFontMetricsF(FontOf(document, size), &printer).lineSpacing();
  const QList<Row> rows = RowsOf(document, size, &printer);
  const int rowsOnPage = std::max(1, int(height / spacing));
  int onPage = 0;
  for (qsizetype i = 0; i < rows.size(); ++i) {
    const int together = RowsKeptTogether(rows, i);
    if (onPage + (together <= rowsOnPage ? together : 1) > rowsOnPage) {
      if (!printer.newPage()) {
        printer.abort();
        return false;
      }
      onPage = 0;
    }
    painter.setFont(rows[i].font);
    const double baseline = onPage++ * spacing + painter.fontMetrics().ascent();
    for (const PlacedText& text : rows[i].texts) painter.drawText(QPointF(text.left, baseline), text.text);
  }
  return Finish(printer, painter);
}

bool PrintPicture(const QPixmap& picture, QPrinter& printer) {
  if (picture.width() > picture.height()) printer.setPageOrientation(QPageLayout::Landscape);
  QPainter painter;
  if (!painter.begin(&printer)) return false;
  const QSizeF page = printer.pageRect(QPrinter::DevicePixel).size();
  const QSizeF fitted = QSizeF(picture.size()).scaled(page, Qt::KeepAspectRatio);
  painter.drawPixmap(QRectF(QPointF(), fitted), picture, QRectF(picture.rect()));
  return Finish(printer, painter);
}

// Qt doesn't notice when a file that it prints into finds no room, so it gets a draft.
bool UsePrinter(const std::function<bool(QPrinter&)>& print) {
  const auto printer = OpenPrinter();
  if (!printer) return false;
  const QString path = printer->outputFileName();
  if (path.isEmpty()) return print(*printer);
  QTemporaryFile draft(path);
  if (!draft.open()) return false;
  printer->setOutputFileName(draft.fileName());
  if (!print(*printer)) return false;
  const QByteArray pdf = draft.readAll();
  return pdf.trimmed().endsWith("%%EOF") && WriteFile(path, pdf);
}

}  // namespace

std::function<Printers()> FindPrinters = [] {
  return Printers{QPrinterInfo::availablePrinterNames(), QPrinterInfo::defaultPrinterName()};
};

void PrintDocument::KeepTogetherFrom(qsizetype first) {
  for (qsizetype i = first + 1; i < lines_.size(); ++i) lines_[i].staysWithPrevious = true;
}

QStringList PrintDocument::Text(bool marks) const {
  const Measure measure{1, [](const QString& text) { return double(text.size()); }, false};
  QStringList all;
  for (const PrintLine& line : lines_) {
    for (const PlacedLine& placed : Arranger(measure).Arrange(line)) {
      QString text;
      for (const PlacedText& piece : placed) text = text.leftJustified(int(piece.left)) + piece.text;
      if (marks && !placed.isEmpty()) {
        const QString mark = QString(line.bold ? "*" : "") + (line.underline ? "_" : "");
        const QString end = QString(line.underline ? "_" : "") + (line.bold ? "*" : "");
        text = text.insert(int(placed.first().left), mark) + end;
      }
      all.append(text);
    }
  }
  return all;
}

bool Print(const PrintDocument& document) {
  if (recorder) {
    if (recorder->works) recorder->documents.append(document);
    return recorder->works;
  }
  return UsePrinter([&](QPrinter& printer) { return PrintLines(document, printer); });
}

bool PrintPictureFitted(const QPixmap& picture) {
  if (recorder) {
    if (recorder->works) recorder->pictures.append(picture);
    return recorder->works;
  }
  return !picture.isNull() && UsePrinter([&](QPrinter& printer) { return PrintPicture(picture, printer); });
}

static bool SayWhenFailed(bool printed) {
  if (!printed) ShowMessage("Please check your printer connection.", "Printer Problem");
  return printed;
}

bool PrintOrSay(const PrintDocument& document) { return SayWhenFailed(Print(document)); }
bool PrintOrSay(const QPixmap& picture) { return SayWhenFailed(PrintPictureFitted(picture)); }

int PrinterLineWidth(const PrintDocument& document) {
  if (recorder) return 90;  // whatever fonts there are
  const auto printer = OpenPrinter();
  if (!printer) return 90;
  const QFontMetricsF metrics(FontOf(document, document.fontSize), printer.get());
  return int(std::nearbyint(PageWidth(*printer) / metrics.horizontalAdvance('X')));
}

RecordedPrinter::RecordedPrinter() { recorder = this; }
RecordedPrinter::~RecordedPrinter() { recorder = nullptr; }

QStringList RecordedPrinter::Lines(bool marks) const {
  return documents.isEmpty() ? QStringList() : documents.last().Text(marks);
}
