// The buttons that switch an output or an input over, and the interlocks that stop them.
#pragma once

#include <QList>
#include <optional>
#include <variant>

#include "core/board_accessors.h"
#include "output_tests/expected_state.h"

struct Interlock {
  bool (*forbids)(const ExpectedState& unit);
  const char* text;  // empty: the click does nothing, without a word
};

struct Switch {
  const char* button;
  std::variant<StatusBit, BoardBit> state;
  int offCommand;
  // The first one that forbids is told.
  QList<Interlock> beforeOn = {};
  QList<Interlock> beforeOff = {};
  int onCommand = offCommand + 8;

  bool IsOn(Address unit) const;
  int Command(bool on) const { return on ? onCommand : offCommand; }
  std::optional<Interlock> WhatForbids(bool on, const ExpectedState& unit) const;
};

// GroupOutputTest
QList<Switch> RooftopOutputs(int type);
const QList<Switch>& NTCOutputs();

// GroupUnitTest
const QList<Switch>& ThermostatInputs();
const QList<Switch>& LastingInputs();  // nothing takes them back when the test ends
