#include "bc_setup/bc_config.h"

namespace {

constexpr int MaskOf(BCField field) { return ((1 << field.bits) - 1) << field.firstBit; }

}  // namespace

int BCConfig::operator[](BCField field) const {
  const int value = (blocks_[field.block][field.byte] & MaskOf(field)) >> field.firstBit;
  return field.hasSign ? static_cast<qint8>(value) : value;
}

void BCConfig::Set(BCField field, int value) {
  quint8& byte = blocks_[field.block][field.byte];
  byte = static_cast<quint8>((byte & ~MaskOf(field)) | (value << field.firstBit & MaskOf(field)));
}

QByteArray BCConfig::Block(int number) const {
  QByteArray bytes;
  for (const quint8 byte : blocks_[number]) bytes += static_cast<char>(byte);
  return bytes;
}

void BCConfig::SetBlock(int number, const QByteArray& bytes) { StoreBytes(blocks_[number], bytes); }

void BCConfig::SetBlock(int number, const OrvaBytes& received) {
  std::copy_n(received.begin(), ParametersInBlock, blocks_[number].begin());
}

bool BCConfig::IsInRange() const {
  for (int number = 0; number < BC::Setpoints; ++number) {
    const int setpoint = (*this)[BC::Setpoint(number)];
    if (setpoint < BC::LowestSetpoint || setpoint > BC::HighestSetpoint) return false;
  }
  return std::max(std::abs((*this)[BC::HeatShift]), std::abs((*this)[BC::CoolShift])) <= BC::LargestShift;
}

std::optional<BC::State> BCConfig::InputCondition(BC::Rule rule, int input) const {
  for (const BC::State state : BC::States)
    if ((*this)[rule.InputIs(input, state)]) return state;
  return {};
}

// The delays were chosen for the condition before: a new one starts without them.
void BCConfig::SetInputCondition(BC::Rule rule, int input, std::optional<BC::State> condition) {
  for (const BC::State state : BC::States) Set(rule.InputIs(input, state), false);
  if (input < BC::InputsWithDelays) DropIdleDelays(rule);
  if (condition) Set(rule.InputIs(input, *condition), true);
}

bool BCConfig::UsesDelay(BC::Rule rule, int input, BC::State state) const {
  return input < BC::InputsWithDelays && InputCondition(rule, input) && (*this)[rule.UsesDelay(input, state)];
}

void BCConfig::SetUsesDelay(BC::Rule rule, int input, BC::State state, bool used) {
  Set(rule.UsesDelay(input, state), used);
  DropIdleDelays(rule);
}

void BCConfig::DropIdleDelays(BC::Rule rule) {
  for (int input = 0; input < BC::InputsWithDelays; ++input)
    for (const BC::State state : BC::States) Set(rule.UsesDelay(input, state), UsesDelay(rule, input, state));
}

void BCConfig::SetEventSource(int event, int source) {
  Set(BC::EventSource(event), source);
  if (HasSource(event)) return;
  for (const BC::State turns : BC::States)
    for (int output = 0; output < BC::Outputs; ++output) Set(BC::Rule{turns, output}.UsesEvent(event), false);
}

int BCConfig::EventAlarm(int event) const {
  return (*this)[BC::EventRaisesAlarm(event)] ? (*this)[BC::EventAlarmKind(event)] + 1 : 0;
}

void BCConfig::SetEventAlarm(int event, int alarm) {
  const bool raised = alarm && HasSource(event);
  Set(BC::EventRaisesAlarm(event), raised);
  if (raised) Set(BC::EventAlarmKind(event), alarm - 1);
}

void BCConfig::SetUnitTakes(BC::Action action, int place, bool takes) {
  Set(BC::UnitTakes(action, place), takes);
  Set(BC::UnitTakes(action, 0), false);  // stands for no unit
}
