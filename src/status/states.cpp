#include "status/states.h"

#include "core/shared_state.h"
#include "core/temperature.h"
#include "core/text_helpers.h"

void ShowState(Cells& cells, std::string_view control, const char* designator, const State& state) {
  cells.Say(control, QLatin1String(state.word),
            designator ? QLatin1String(designator) + QLatin1String(" - ") + QLatin1String(state.meaning)
                       : QString(),
            state.busy ? Blue : StatusForeColor);
}

void ShowSwitch(Cells& cells, const SwitchCell& row, Address unit) {
  ShowState(cells, row.control, row.designator, row.bit(unit) ? row.whenTrue : row.whenFalse);
}

QString WholeText(double value) { return QString::number(static_cast<int>(RoundHalfEven(value))); }

QString DegreesText(int fahrenheit) {
  return QString::number(TemperatureUnit == "C" ? FahrenheitToCelsius(fahrenheit) : fahrenheit);
}

QString TemperatureUnitText() { return QStringLiteral(" °") + TemperatureUnit; }

QString TemperatureText(double fahrenheit) {
  return DegreesText(static_cast<int>(RoundHalfEven(fahrenheit))) + TemperatureUnitText();
}

QString SensorText(int raw, double fahrenheit) {
  return raw == 0 || raw == 255 ? QStringLiteral("---") : TemperatureText(fahrenheit);
}

QString HumidityText(int raw) {
  if (raw == 0) return {};
  return raw == 1 ? QStringLiteral("Error") : WholeText(raw * 20 / 51.0) + " %";
}
