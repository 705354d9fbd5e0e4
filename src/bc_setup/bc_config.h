// The configuration of a building controller: six blocks, and what each of their bits means. Outputs, inputs,
// events and set points count from 0 here, and from 1 for the user.
#pragma once

#include <QByteArray>

#include "core/byte_tables.h"
#include "core/orva_blocks.h"

// Some bits of one byte.
struct BCField {
  int block, byte;
  int firstBit = 0, bits = 8;
  bool hasSign = false;
};

namespace BC {

inline constexpr int Blocks = 6;
inline constexpr int Outputs = 8, Inputs = 4, Events = 8, Setpoints = 8;
inline constexpr int InputsWithDelays = 2;  // D1 and D2; the other two can raise an alarm
inline constexpr int EventsBlock = 4, ActionsBlock = 5;

enum State { On, Off };
inline constexpr State States[] = {On, Off};

// The conditions that turn one output on, or those that turn it off.
struct Rule {
  State turns;
  int output;

  constexpr BCField InputIs(int input, State state) const { return Field(0, input + Inputs * state, 1); }
  constexpr BCField OccupiedUnit() const { return Field(1, 0, 8); }  // its place in the block of 31; 0: none
  constexpr BCField UsesEvent(int event) const { return Field(2, event, 1); }
  constexpr BCField UsesDelay(int input, State state) const { return Field(3, 2 * input + state, 1); }

 private:
  constexpr BCField Field(int byte, int firstBit, int bits) const {
    return {2 * turns + output / 4, 4 * (output % 4) + byte, firstBit, bits};
  }
};

constexpr BCField Delay(int input, State state) { return {EventsBlock, 2 * input + state}; }  // of 32 s
constexpr BCField InputAlarm(int input) { return {EventsBlock, 4 + input - InputsWithDelays, 0, 5}; }

inline constexpr int NoSource = 0, FirstTemperatureSource = 4;  // between them the analog inputs
constexpr BCField EventSource(int event) { return {EventsBlock, 6 + event, 0, 3}; }
constexpr BCField EventSetpoint(int event) { return {EventsBlock, 6 + event, 3, 3}; }
constexpr BCField EventRaisesAlarm(int event) { return {EventsBlock, 6 + event, 6, 1}; }
constexpr BCField EventIsOver(int event) { return {EventsBlock, 6 + event, 7, 1}; }
constexpr BCField EventAlarmKind(int event) { return {EventsBlock, 22 + event / 2, 4 * (event % 2), 4}; }

// One number, which is a temperature or a voltage by the source of the event that uses it.
inline constexpr int LowestSetpoint = 5, HighestSetpoint = 250;
constexpr BCField Setpoint(int number) { return {EventsBlock, 14 + number}; }

// What an input does to units while it is energized. All inputs with one action share its units.
enum Action { NoAction, Override, Standby, Shift };
inline constexpr Action Actions[] = {Override, Standby, Shift};
constexpr BCField InputAction(int input) { return {ActionsBlock, 0, 2 * input, 2}; }
constexpr BCField UnitTakes(Action action, int place) {
  return {ActionsBlock, 1 + 4 * (action - Override) + place / 8, place % 8, 1};
}

inline constexpr int LargestShift = 40;  // quarters of a degree F, up or down
inline constexpr BCField HeatShift{.block = ActionsBlock, .byte = 13, .hasSign = true};
inline constexpr BCField CoolShift{.block = ActionsBlock, .byte = 14, .hasSign = true};
inline constexpr BCField ShiftTimer{ActionsBlock, 15};  // of 128 s
constexpr BCField NoDebounce(int input) { return {ActionsBlock, 16, input, 1}; }
inline constexpr BCField NoLightSensorDelay{ActionsBlock, 16, 4, 1};

}  // namespace BC

class BCConfig {
 public:
  int operator[](BCField field) const;
  void Set(BCField field, int value);  // the other bits of its byte stay

  QByteArray Block(int number) const;
  void SetBlock(int number, const QByteArray& bytes);
  void SetBlock(int number, const OrvaBytes& received);

  // False when a set point or a shift lies outside what can be set.
  bool IsInRange() const;

  // In which state of the input the rule acts. Of two that are stored, "on" counts.
  std::optional<BC::State> InputCondition(BC::Rule rule, int input) const;
  void SetInputCondition(BC::Rule rule, int input, std::optional<BC::State> condition);

  // A delay counts only while its input is a condition.
  bool UsesDelay(BC::Rule rule, int input, BC::State state) const;
  void SetUsesDelay(BC::Rule rule, int input, BC::State state, bool used);

  bool HasSource(int event) const { return (*this)[BC::EventSource(event)] != BC::NoSource; }
  void SetEventSource(int event, int source);  // without one, the event leaves all rules

  // 0 for none, else the kind plus 1. An event without a source can't be given one.
  int EventAlarm(int event) const;
  void SetEventAlarm(int event, int alarm);

  void SetUnitTakes(BC::Action action, int place, bool takes);

  bool operator==(const BCConfig&) const = default;

 private:
  void DropIdleDelays(BC::Rule rule);

  PerBCBlock<Bytes<ParametersInBlock>> blocks_;
};
