// What the page of a rooftop controller says: a function of the unit's stored bytes and of what the user has
// set on the page.
#pragma once

#include <QSet>

#include "core/address.h"
#include "output_tests/page_table.h"

const PageTable& RooftopLayout();

// Where the bars stand. One without a value is off: the unit hasn't told its own yet.
struct BarSettings {
  int blowerDrive = 20, exhaustDrive = 20;  // tenths of a volt
  bool exhaustDriveIsHeld = false;          // by the mouse
  std::optional<int> minimumDamper = {};
  std::optional<int> rhSetpoint = {};
  struct Air {
    std::optional<int> reported = {}, position = {};  // deg F
  } air[2] = {};
  bool gasValveByHand = false;
  int gasValve = 0;
};

struct RooftopSettings {
  bool thermostatTest = false;
  bool inTest = false;
  QSet<QString> switchedOn = {};  // the buttons of the inputs that were last told so
  BarSettings bars = {};
};

// A few labels keep their text of the screen before.
Screen RooftopScreen(Address unit, const RooftopSettings& settings, const Screen& before);

// Its two halves.
void ShowOutputTest(Screen& screen, Address unit, const BarSettings& bars, const Screen& before);
void ShowThermostatTest(Screen& screen, Address unit, const BarSettings& bars, const Screen& before);
