// A building controller's configuration in words, for its window and for its reports.
#pragma once

#include <QStringList>

#include "bc_setup/bc_config.h"

inline const QString BCMessageTitle = "BC Configuration";

// In each of these lists, the place of a name is the number that is stored for it.
inline const QStringList EventSourceNames{"None",     "A1 Input", "A2 Input", "A3 Input",
                                          "T1 Input", "T2 Input", "T3 Input", "T4 Input"};
inline const QStringList InputActionNames{"None", "Un-timed Override", "Standby", "Setpoint Shift"};
QStringList EventAlarmNames();
QStringList InputAlarmNames(int input);

QString StateWord(BC::State state);                 // "on"
QString InputName(int input);                       // "D1"
QString ConditionName(int input, BC::State state);  // "D1 on"
QString OutputName(int output);                     // "Output 1"

inline constexpr int LongestDelayMinutes = 136;
int MinutesOfDelay(int delay);
int DelayOfMinutes(int minutes);

enum class Celsius { Whole, Tenths };
QString SetpointText(int setpoint, Celsius precision);  // as a voltage and as a temperature

struct EventWording {
  Celsius precision = Celsius::Whole;
  const char* beforeAlarm = "-";
};
// Its alarm, its set point and its direction. Nothing for an event without a source.
QString EventDetails(const BCConfig& config, int event, const EventWording& wording);
// The same behind its number and its source.
QString EventText(const BCConfig& config, int event, const EventWording& wording = {});

struct ShiftKind {
  const char* name;
  BCField field;
};
inline constexpr ShiftKind ShiftKinds[] = {{"Heat", BC::HeatShift}, {"Cool", BC::CoolShift}};
QString ShiftText(const ShiftKind& kind, int quarters, bool celsius);
QString ShiftTimerText(int timer);

// Which inputs send units to the action.
QString ActionTitle(const BCConfig& config, BC::Action action);
