#include "staging/diagram_view.h"

#include <QApplication>
#include <QGroupBox>
#include <QPainter>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "ui/scaled_font.h"

using namespace ChartGrid;

namespace {

QFont FontOf(Lettering lettering) {
  QFont font = Scaled(QApplication::font(), lettering.points / Lettering().points, lettering.bold);
  font.setItalic(false);  // whatever the title of the frame is
  font.setUnderline(false);
  return font;
}

QPolygon Outline(int left, int top, int bottom, int tipAbove = 0, int tipBelow = 0) {
  const auto at = [left](int across, int y) {
    return QPoint(PixelsOfTwips(left) + PixelsOfTwips(across), PixelsOfTwips(y));
  };
  return {at(0, top),           at(BarWidth / 2, top - tipAbove),    at(BarWidth, top),
          at(BarWidth, bottom), at(BarWidth / 2, bottom + tipBelow), at(0, bottom)};
}

// A bar that leaves the chart ends in a tip. Cut off, it would tell a wrong temperature; drawn on, it would
// pass for a swatch and hide the values that explain it.
QPolygon OutlineOnAxis(int left, Bar bar) {
  constexpr int ChartTop = 120, Tip = 105;
  const int top = qRound(bar.top), bottom = qRound(bar.top + bar.height);
  const int tipAbove = top < ChartTop ? Tip : 0, tipBelow = bottom > LegendTop ? Tip : 0;
  const auto inChart = [&](int y) { return std::clamp(y, ChartTop + tipAbove, LegendTop - tipBelow); };
  return Outline(left, inChart(top), inChart(bottom), tipAbove, tipBelow);
}

class FrameView : public QGroupBox {
 public:
  FrameView(const DiagramFrame& frame, QWidget* parent) : QGroupBox(frame.caption, parent), frame_(frame) {
    setObjectName(frame.name);
    QFont title = FontOf({frame.IsChart() ? 9 : LargeLetters.points, true});
    title.setItalic(true);
    title.setUnderline(true);
    setFont(title);
    Place(this, frame.place.x(), frame.place.y(), frame.place.width(), frame.place.height());
    for (const DiagramText& text : frame.texts) PlaceText(text, this);
  }

 protected:
  void paintEvent(QPaintEvent*) override {
    QPainter painter(this);
    PaintBorder(painter);
    if (!frame_.IsChart()) return;
    PaintLines(painter);
    painter.setPen(Qt::black);  // the outline keeps the palest bar, and one without height, visible on paper
    for (const StageColumn& column : frame_.columns) {
      painter.setBrush(column.colour);
      painter.drawPolygon(Outline(column.left, SwatchTop, SwatchTop + SwatchHeight));
      if (column.bar) painter.drawPolygon(OutlineOnAxis(column.left, *column.bar));
    }
  }

 private:
  // The title stands in the border. Some styles put the border below it, where it would cross the top of the
  // axis.
  void PaintBorder(QPainter& painter) const {
    constexpr int Indent = 6, Gap = 3;
    const QRect caption(Indent, 0, fontMetrics().horizontalAdvance(title()) + 2 * Gap,
                        fontMetrics().height());
    painter.setPen(palette().color(QPalette::Mid));
    painter.drawRect(rect().adjusted(0, caption.center().y(), -1, -1));
    painter.fillRect(caption, palette().window());
    painter.setPen(palette().color(QPalette::WindowText));
    painter.drawText(caption, Qt::AlignCenter, title());
  }

  void PaintLines(QPainter& painter) const {
    const auto line = [&](const QPen& pen, int left, int right, int y) {
      painter.setPen(pen);
      painter.drawLine(PixelsOfTwips(left), PixelsOfTwips(y), PixelsOfTwips(right), PixelsOfTwips(y));
    };
    for (int step = -StepsEachWay; step <= StepsEachWay; ++step)
      line(QPen(Qt::black, 1, step ? Qt::DotLine : Qt::SolidLine), Left, Right,
           SetpointY + step * StepHeight);
    for (const int y : {LegendTop, RowsTop})
      line(palette().color(QPalette::HighlightedText), 120, frame_.place.width() - 135, y);
  }

  DiagramFrame frame_;
};

}  // namespace

void PlaceText(const DiagramText& text, QWidget* parent) {
  auto* label = Named(text.name, new Label(text.caption, parent));
  label->setFont(FontOf(text.lettering));
  SetToolTip(label, text.toolTip);
  if (text.lettering.blue) SetForeColor(label, Blue);
  label->setWordWrap(text.wrapWidth > 0);
  const int wrapAt = PixelsOfTwips(text.wrapWidth);
  label->resize(wrapAt ? QSize(wrapAt, label->heightForWidth(wrapAt)) : label->sizeHint());

  constexpr int Margin = 3;  // a long set point moves towards the grid, and isn't cut
  int left = PixelsOfTwips(text.place.x());
  if (text.anchor == Qt::AlignRight) left -= label->width();
  if (text.anchor == Qt::AlignHCenter) left -= label->width() / 2;
  label->move(std::max(left, Margin), PixelsOfTwips(text.place.y()));
}

DiagramView::DiagramView(const Diagram& diagram, QWidget* parent) : QWidget(parent) {
  for (const DiagramFrame& frame : diagram.frames) new FrameView(frame, this);
  for (const DiagramText& text : diagram.texts) PlaceText(text, this);
}
