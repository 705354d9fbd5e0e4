#include "staging/diagram_view.h"

#include <QApplication>
#include <QGroupBox>
#include <QPainter>

#include "platform/control.h"
#include "platform/label.h"
#include "ui/scaled_font.h"

using namespace ChartGrid;

namespace {

QFont FontOf(Lettering lettering) {
  QFont font = Scaled(QApplication::font(), lettering.points / Lettering().points, lettering.bold);
  font.setItalic(false);  // whatever the title of the frame is
  font.setUnderline(false);
  return font;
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
    for (const StageColumn& column : frame_.columns) PaintBar(painter, column, {SwatchTop, SwatchHeight});
    // A bar that leaves the axis must not pass for a swatch, nor hide the values that explain it.
    painter.setClipRect(0, 0, width(), PixelsOfTwips(LegendTop));
    for (const StageColumn& column : frame_.columns)
      if (column.bar) PaintBar(painter, column, *column.bar);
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

  // The outline keeps the palest bar, and one without height, visible on paper.
  static void PaintBar(QPainter& painter, const StageColumn& column, Bar bar) {
    const int top = PixelsOfTwips(qRound(bar.top)), bottom = PixelsOfTwips(qRound(bar.top + bar.height));
    painter.setPen(Qt::black);
    painter.setBrush(column.colour);
    painter.drawRect(PixelsOfTwips(column.left), top, PixelsOfTwips(BarWidth), bottom - top);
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
