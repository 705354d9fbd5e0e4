// The buttons that switch an output or an input over, and the interlocks that stop them.
#pragma once

#include <QList>
#include <optional>

#include "output_tests/expected_state.h"
#include "output_tests/test_row.h"

struct Interlock {
  bool (*forbids)(const ExpectedState& unit);
  const char* text;  // empty: the click does nothing, without a word
};

struct Switch : PointRow {
  int offCommand;
  // The first one that forbids is told.
  QList<Interlock> beforeOn = {};
  QList<Interlock> beforeOff = {};
  int onCommand = offCommand + 8;

  int Command(bool on) const { return on ? onCommand : offCommand; }
  std::optional<Interlock> WhatForbids(bool on, const ExpectedState& unit) const;
};

// GroupOutputTest
QList<Switch> RooftopOutputs(int type);

// GroupUnitTest
const QList<Switch>& ThermostatInputs();
const QList<Switch>& LastingInputs();  // nothing takes them back when the test ends
