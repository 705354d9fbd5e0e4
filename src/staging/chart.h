// Puts a chart together: an axis around a set point, a bar for each stage, a legend, and rows of values.
#pragma once

#include "core/orva_number.h"
#include "staging/diagram.h"

enum class Side { Cooling, Heating };

// A parameter and what it is worth. Without a value, whatever depends on it stays empty.
struct StagingSetting {
  OrvaNumber number = {};
  std::optional<double> value = {};
};

struct ShownSetting {
  QString text = {};
  QString toolTip = {};  // names the parameter
};

// Temperatures in the user's unit; in deg C always with two decimals.
ShownSetting ShownSetpoint(const QString& prefix, const StagingSetting& setting);  // "DACC_SP-55 °F"
ShownSetting ShownDifference(const StagingSetting& setting, int decimals);         // "1.50 °F"
ShownSetting ShownTime(const StagingSetting& setting, const char* unit);           // "2.5 mins"
ShownSetting ShownLatch(const StagingSetting& setting);                            // "Yes"
StagingSetting Rounded(StagingSetting setting);

// In deg F. A stage comes on its differential away from the set point, and goes off a deadband back from
// there; when it is latched, at the set point.
struct Stage {
  std::optional<double> differential;
  std::optional<double> deadband;
  std::optional<double> latch = 0;
};

// A column and what stands above its swatch.
struct ColumnDesign {
  int left;
  QRgb colour;
  int label;
  QString caption;
  QString toolTip;
};

// The four columns of gas or electric heat, from left to right.
inline constexpr QRgb HeatColours[] = {0xFF0000, 0xC00000, 0x800000, 0x400000};

// Where a title and its value begin in a row.
struct RowPlace {
  int title, value;
};
inline constexpr RowPlace DegreesPlace{240, 1800}, TimerPlace{2520, 3720}, StageDownPlace{2520, 3960},
    LatchPlace{4440, 4920};

QString LabelName(int index);  // "Label(8)"

class Chart {
 public:
  Chart(Side side, const QRect& place, double degreesInStep, const ShownSetting& setpoint, int legendLabel);

  void AddColumn(const ColumnDesign& design, const std::optional<Stage>& stage);
  void AddCompressorColumn(int index, int spacing, const std::optional<Stage>& stage, char letter = 'C');
  void AddText(const DiagramText& text) { frame_.texts << text; }
  void AddNote(int label, const QString& caption, int left);  // below the swatches
  void AddValue(int row, RowPlace place, int titleLabel, const QString& title, const QString& valueName,
                const ShownSetting& value);

  QString SideName() const { return side_ == Side::Cooling ? "Cooling" : "Heating"; }
  const DiagramFrame& Frame() const { return frame_; }

 private:
  void AddAxis(const ShownSetting& setpoint);
  void AddLegend(int titleLabel);
  std::optional<Bar> BarOf(const Stage& stage) const;

  Side side_;
  double degreesInStep_;
  DiagramFrame frame_;
};
