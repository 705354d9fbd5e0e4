// What a staging window shows, apart from the window. All places are twips, within the frame or the window.
#pragma once

#include <QColor>
#include <QList>
#include <QRect>
#include <optional>

struct Lettering {
  double points = 8.25;
  bool bold = false;
  bool blue = false;
};
inline constexpr Lettering SmallLetters{6.75}, LargeLetters{9.75}, LargeBoldLetters{9.75, true};

struct DiagramText {
  QString name;
  QString caption;
  QPoint place;
  QString toolTip = {};
  Lettering lettering = {};
  Qt::AlignmentFlag anchor = Qt::AlignLeft;  // whether the text begins, ends or has its middle at the place
  int wrapWidth = 0;                         // 0: as wide as it is
};

// From where a stage comes on to where it goes off.
struct Bar {
  double top = 0;
  double height = 0;
  bool operator==(const Bar&) const = default;
};

// The legend has a swatch for each column, also for a stage that the unit lacks.
struct StageColumn {
  int left;
  QColor colour;
  std::optional<Bar> bar = {};
};

struct DiagramFrame {
  QString name;
  QString caption;
  QRect place;
  QList<DiagramText> texts = {};
  QList<StageColumn> columns = {};  // a frame that has some is a chart

  bool IsChart() const { return !columns.isEmpty(); }
};

struct Diagram {
  QList<DiagramFrame> frames;
  QList<DiagramText> texts = {};  // beside the frames

  // While a block is missing: the bars that don't need it would pass for all the stages of the unit.
  void RemoveBars() {
    for (DiagramFrame& frame : frames)
      for (StageColumn& column : frame.columns) column.bar.reset();
  }
};

// What all charts have in common.
namespace ChartGrid {
inline constexpr int SetpointY = 2280, StepHeight = 240, StepsEachWay = 8;
inline constexpr int Left = 1560, Right = 4880;
inline constexpr int LegendTop = 4320, SwatchTop = 4800, RowsTop = 5640;
inline constexpr int BarWidth = 135, SwatchHeight = 495;
}  // namespace ChartGrid
