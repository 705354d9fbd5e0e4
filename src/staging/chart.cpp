#include "staging/chart.h"

#include "core/shared_state.h"
#include "core/text_helpers.h"

using namespace ChartGrid;

namespace {

constexpr double FahrenheitInCelsius = 1.8;
constexpr int RowHeight = 240;

bool InCelsius() { return TemperatureUnit == "C"; }

QString Decimals(double value, int decimals) {
  return FormatNumber(value, decimals ? "0." + QString(decimals, '0') : "0");
}

ShownSetting Shown(const StagingSetting& setting, const std::function<QString(double)>& text) {
  if (!setting.value) return {};
  return {text(*setting.value), "ORVA " + OrvaNumberText(setting.number)};
}

QString DegreesText(double fahrenheit, double zeroOfCelsius, int decimals) {
  if (InCelsius()) return Decimals((fahrenheit - zeroOfCelsius) / FahrenheitInCelsius, 2) + " °C";
  return Decimals(fahrenheit, decimals) + " °F";
}

// "+(1.5°F)"
QString StepText(int step, double degreesInStep) {
  const double degrees = std::abs(step) * degreesInStep;
  const QString size = InCelsius() ? Decimals(degrees / FahrenheitInCelsius, 1) + "°C"
                                   : Decimals(degrees, degreesInStep < 1 ? 1 : 0) + "°F";
  return (step > 0 ? "+(" : "-(") + size + ')';
}

DiagramText EndingAt(QPoint place, int label, const ShownSetting& shown) {
  return {LabelName(label), shown.text, place, shown.toolTip, {}, Qt::AlignRight};
}

}  // namespace

ShownSetting ShownSetpoint(const QString& prefix, const StagingSetting& setting) {
  return Shown(setting, [&](double degrees) { return prefix + DegreesText(degrees, 32, 0); });
}

ShownSetting ShownDifference(const StagingSetting& setting, int decimals) {
  return Shown(setting, [&](double degrees) { return DegreesText(degrees, 0, decimals); });
}

ShownSetting ShownTime(const StagingSetting& setting, const char* unit) {
  return Shown(setting, [&](double time) { return QString::number(time, 'g', 7) + ' ' + unit; });
}

ShownSetting ShownLatch(const StagingSetting& setting) {
  return Shown(setting, [](double latch) { return latch == 1 ? "Yes" : "No"; });
}

StagingSetting Rounded(StagingSetting setting) {
  if (setting.value) setting.value = RoundHalfEven(*setting.value);
  return setting;
}

QString LabelName(int index) { return QString("Label(%1)").arg(index); }

Chart::Chart(Side side, const QRect& place, double degreesInStep, const ShownSetting& setpoint,
             int legendLabel)
    : side_(side),
      degreesInStep_(degreesInStep),
      frame_{"fra" + SideName() + "Stages", SideName() + " Stages", place} {
  AddAxis(setpoint);
  AddLegend(legendLabel);
}

void Chart::AddAxis(const ShownSetting& setpoint) {
  constexpr int CaptionsEnd = 1410;
  int label = side_ == Side::Cooling ? 0 : 23;
  for (int step = StepsEachWay; step >= -StepsEachWay; --step) {
    const QPoint place(CaptionsEnd, SetpointY - step * StepHeight - StepHeight / 2);
    AddText(EndingAt(place, label++, step ? ShownSetting{StepText(step, degreesInStep_)} : setpoint));
  }
}

// It says which end of a bar is which.
void Chart::AddLegend(int titleLabel) {
  const bool cooling = side_ == Side::Cooling;
  const int left = cooling ? 1440 : 1320, label = cooling ? 17 : 40;
  AddText({LabelName(titleLabel), cooling ? "Cooling Stages" : "Heat Stages", {240, 4920}});
  AddText({LabelName(label), cooling ? "On" : "Off", {left, SwatchTop}});
  AddText({LabelName(label + 1), cooling ? "Off" : "On", {left, 5160}});
}

std::optional<Bar> Chart::BarOf(const Stage& stage) const {
  if (!stage.differential || !stage.deadband || !stage.latch) return std::nullopt;
  const double twipsInDegree = StepHeight / degreesInStep_;
  const double on = *stage.differential * twipsInDegree;
  const double off = *stage.latch == 1 ? 0 : on - *stage.deadband * twipsInDegree;
  if (off > on) return std::nullopt;
  return Bar{side_ == Side::Cooling ? SetpointY - on : SetpointY + off, on - off};
}

void Chart::AddColumn(const ColumnDesign& design, const std::optional<Stage>& stage) {
  frame_.columns << StageColumn{design.left, design.colour, stage ? BarOf(*stage) : std::nullopt};
  const QPoint aboveSwatch(design.left + BarWidth / 2, SwatchTop - RowHeight);
  AddText({LabelName(design.label), design.caption, aboveSwatch, design.toolTip, {}, Qt::AlignHCenter});
}

void Chart::AddCompressorColumn(int index, int spacing, const std::optional<Stage>& stage, char letter) {
  static constexpr QRgb Greens[] = {0x80FF80, 0x00FF00, 0x00C000, 0x008000};
  const QString number = QString::number(index + 1);
  AddColumn({2040 + index * spacing, Greens[index], 19 + index, letter + number, "Compressor " + number},
            stage);
}

void Chart::AddNote(int label, const QString& caption, int left) {
  AddText({LabelName(label), caption, {left, 5400}, {}, SmallLetters});
}

void Chart::AddValue(int row, RowPlace place, int titleLabel, const QString& title, const QString& valueName,
                     const ShownSetting& value) {
  const int top = RowsTop + row * RowHeight;
  AddText({LabelName(titleLabel), title, {place.title, top}});
  AddText({valueName, value.text, {place.value, top}, value.toolTip});
}
