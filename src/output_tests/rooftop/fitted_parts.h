// Which parts of a rooftop unit can be tested, by its boards, its equipment and its own parameters.
#pragma once

#include <QList>
#include <optional>

#include "core/device_types.h"
#include "core/exhaust_fan_modes.h"
#include "core/orva_number.h"
#include "output_tests/rooftop/rooftop_fields.h"

struct State;

constexpr bool HasElectricHeat(int type) { return IsTCxType(type) || IsTHxType(type); }

// A heat pump has no second compressor board. Of one that says so, the test shows the main board only.
constexpr bool ShowsBoard(int type, OptionBoard board) {
  return HasBoard(type, board) && !(IsTHxType(type) && HasBoard(type, CompressorBoard2));
}

// They count from 1.
bool HasTestedCompressor(Address unit, int number);
const State* FittedCompressorState(Address unit, int number);  // nothing where none is shown

ExhaustFan ExhaustFanOf(Address unit);  // as its VAV board runs it

bool TakesMinimumDamper(Address unit);
std::optional<int> LowestGasValvePercent(Address unit);  // nothing where no valve modulates

// The set points of the discharge air: for cooling (DACC), for heating (DACH).
struct AirSetpoint {
  OrvaNumber control;       // this parameter
  int byDischargeAir;       // has this value where the set point counts
  OrvaNumber scale;         // the parameter that is converted alike
  int testedByte, ownByte;  // in the unit's answer
  int commandByte;
  int lowest, highest;  // deg F
  RooftopTest::BarRow controls;

  bool IsUsedBy(Address unit) const;
};
inline constexpr AirSetpoint AirSetpoints[] = {
    {.control = {5, 4},
     .byDischargeAir = 4,
     .scale = {7, 16},
     .testedByte = 3,
     .ownByte = 4,
     .commandByte = 1,
     .lowest = 40,
     .highest = 80,
     .controls = RooftopTest::CoolingSetpoint},
    {.control = {5, 9},
     .byDischargeAir = 1,
     .scale = {7, 10},
     .testedByte = 0,
     .ownByte = 1,
     .commandByte = 0,
     .lowest = 80,
     .highest = 140,
     .controls = RooftopTest::HeatingSetpoint},
};

// The parameter blocks that all this reads.
QList<int> BlocksForTest(Address unit);
