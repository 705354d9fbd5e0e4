#include "bc_setup/bc_texts.h"

#include <cmath>

#include "core/temperature.h"
#include "core/text_helpers.h"

namespace {

constexpr double DelayStepsPerMinute = 60.0 / 32;
constexpr double TimerStepsPerHour = 3600.0 / 128;
constexpr double VoltsPerCount = 0.0392;
constexpr int CountAtZeroDegrees = 50;

QStringList AlarmNames(const QString& own) {
  return {"None",
          own,
          "Loss of phase",
          "Power exceeded #1",
          "Power exceeded #2",
          "High priority #1",
          "High priority #2",
          "Low priority #1",
          "Low priority #2"};
}

QString AsVoltage(int setpoint) { return "Analog: " + FormatNumber(setpoint * VoltsPerCount, "#0.0") + 'V'; }

QString AsTemperature(int setpoint, Celsius precision) {
  const int fahrenheit = setpoint - CountAtZeroDegrees;
  if (TemperatureUnit != "C") return QString("Temperature: %1°F").arg(fahrenheit);
  if (precision == Celsius::Whole) return QString("Temperature: %1°C").arg(FahrenheitToCelsius(fahrenheit));
  return "Temperature: " + FormatNumber((fahrenheit - 32) / 1.8, "#0.0") + "°C";
}

}  // namespace

QStringList EventAlarmNames() { return AlarmNames("Event Alarm"); }
QStringList InputAlarmNames(int input) { return AlarmNames(InputName(input) + " input energized"); }

QString StateWord(BC::State state) { return state == BC::On ? "on" : "off"; }
QString InputName(int input) { return 'D' + QString::number(input + 1); }
QString ConditionName(int input, BC::State state) { return InputName(input) + ' ' + StateWord(state); }
QString OutputName(int output) { return "Output " + QString::number(output + 1); }

int MinutesOfDelay(int delay) { return static_cast<int>(RoundHalfEven(delay / DelayStepsPerMinute)); }
int DelayOfMinutes(int minutes) { return static_cast<int>(RoundHalfEven(minutes * DelayStepsPerMinute)); }

QString SetpointText(int setpoint, Celsius precision) {
  return AsVoltage(setpoint) + " / " + AsTemperature(setpoint, precision);
}

QString EventDetails(const BCConfig& config, int event, const EventWording& wording) {
  if (!config.HasSource(event)) return {};
  const int alarm = config.EventAlarm(event);
  const QString raises = alarm ? "will trigger alarm" + (wording.beforeAlarm + EventAlarmNames().value(alarm))
                               : QString("will not trigger alarm");
  const int number = config[BC::EventSetpoint(event)];
  const int setpoint = config[BC::Setpoint(number)];
  const bool analog = config[BC::EventSource(event)] < BC::FirstTemperatureSource;
  return QString("(%1); Setpoint used: %2-%3(trigger %4 setpoint)")
      .arg(raises, QString::number(number + 1),
           analog ? AsVoltage(setpoint) : AsTemperature(setpoint, wording.precision),
           QString(config[BC::EventIsOver(event)] ? "over" : "under"));
}

QString EventText(const BCConfig& config, int event, const EventWording& wording) {
  return QString("E%1 - Source: %2 ").arg(event + 1).arg(EventSourceNames[config[BC::EventSource(event)]]) +
         EventDetails(config, event, wording);
}

// In degrees C a shift counts half, and a half of the last digit goes away from zero.
QString ShiftText(const ShiftKind& kind, int quarters, bool celsius) {
  const double fahrenheit = quarters / 4.0;
  const QString amount = celsius ? QString::number(std::round(fahrenheit / 2 * 100) / 100, 'f', 2) + " °C"
                                 : QString::number(fahrenheit) + " °F";
  return kind.name + (" Setpoint Shift: " + amount);
}

QString ShiftTimerText(int timer) {
  return "Setpoint Shift Timer: " + FormatNumber(timer / TimerStepsPerHour, "0.0") + " hrs";
}

QString ActionTitle(const BCConfig& config, BC::Action action) {
  QStringList inputs;
  for (int input = 0; input < BC::Inputs; ++input)
    if (config[BC::InputAction(input)] == action) inputs << InputName(input);
  const QString goal = "go to " + InputActionNames[action].toLower() + ':';
  if (inputs.isEmpty()) return "No digital inputs are set to make the following HVAC unit(s) to " + goal;
  return "When " + inputs.join(", ") + (inputs.size() == 1 ? " is" : " are") +
         " energized, the following HVAC unit(s) would " + goal;
}
