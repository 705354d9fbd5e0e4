#include "status/states.h"

#include "core/shared_state.h"
#include "core/temperature.h"
#include "core/text_helpers.h"

void ShowState(Screen& screen, std::string_view control, const char* designator, const State& state) {
  screen.Say(control, QLatin1String(state.word),
             designator ? QLatin1String(designator) + QLatin1String(" - ") + QLatin1String(state.meaning)
                        : QString(),
             state.kind == State::Busy ? Blue : StatusForeColor);
  screen[control].bold = state.kind == State::Trouble;
}

void ShowSwitch(Screen& screen, const SwitchCell& row, Address unit) {
  ShowState(screen, row.control, row.designator, row.bit(unit) ? row.whenTrue : row.whenFalse);
}

QString WholeText(double value) { return QString::number(static_cast<int>(RoundHalfEven(value))); }

int DisplayDegrees(double fahrenheit) {
  const int whole = static_cast<int>(RoundHalfEven(fahrenheit));
  return TemperatureUnit == "C" ? FahrenheitToCelsius(whole) : whole;
}

QString TemperatureUnitText() { return QStringLiteral(" °") + TemperatureUnit; }

QString TemperatureText(double fahrenheit) {
  return QString::number(DisplayDegrees(fahrenheit)) + TemperatureUnitText();
}

QString SensorText(int raw, double fahrenheit) {
  return raw == 0 || raw == 255 ? NoValue : TemperatureText(fahrenheit);
}

QString HumidityText(Address unit) {
  const int raw = GetIndoorRHRaw(unit);
  if (raw == 0) return {};
  return raw == 1 ? QStringLiteral("Error") : WholeText(GetIndoorRH(unit)) + " %";
}
