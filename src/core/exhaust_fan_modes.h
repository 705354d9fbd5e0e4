// What the values of parameter 8.16, the exhaust fan's control mode, say of the fan.
#pragma once

#include "core/orva_blocks.h"

inline constexpr OrvaNumber ExhaustFanMode{ExhaustFanBlock, 16};
inline constexpr int LastExhaustFanMode = 23;

enum class ExhaustFan { None, OneStage, TwoStages, Modulating };

// Eight modes for each kind; they differ in what enables the fan and what it goes by.
constexpr ExhaustFan ExhaustFanInMode(int mode) {
  return mode < 8 ? ExhaustFan::OneStage : mode < 16 ? ExhaustFan::TwoStages : ExhaustFan::Modulating;
}
