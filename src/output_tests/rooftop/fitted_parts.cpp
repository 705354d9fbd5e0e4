#include "output_tests/rooftop/fitted_parts.h"

#include "core/orva_blocks.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "core/versions.h"
#include "orva/values/orva_device.h"
#include "orva/values/stored_parameters.h"
#include "status/rooftop_rows.h"

namespace {

constexpr int GasValveMode = 13, GasValveMinimum = 16;  // in the heating block
constexpr int FirstModulatingMode = 2;
constexpr int AirSetpointBlock = 7;

bool HasTestParameters(Address unit) { return IsFrom(unit, FirstWith::Blocks0To9); }

}  // namespace

bool HasTestedCompressor(Address unit, int number) {
  const int type = GetDeviceType(unit);
  if (number <= 2) return number == 1 || HasBoard(type, CompressorBoard1);
  const int itsBit = 0x10 << (number - 1);
  return !IsTHxType(type) && HasBoard(type, CompressorBoard2) &&
         (!HasToldEquipment(unit) || EquipmentConfigReply[unit][1] & itsBit);
}

const State* FittedCompressorState(Address unit, int number) {
  const bool hidden = number == 2 && !ShowsBoard(GetDeviceType(unit), CompressorBoard1);
  return HasTestedCompressor(unit, number) && !hidden ? &CompressorState(unit, number) : nullptr;
}

ExhaustFan ExhaustFanOf(Address unit) {
  if (!IsExhaustFanStage2Fitted(unit) || !HasBoard(GetDeviceType(unit), EconomizerBoard))
    return ExhaustFan::None;
  const int mode = StoredOrvaRaw(unit, ExhaustFanMode).value_or(0);
  return mode <= LastExhaustFanMode ? ExhaustFanInMode(mode) : ExhaustFan::OneStage;
}

bool TakesMinimumDamper(Address unit) {
  return IsFrom(unit, FirstWith::MinimumDamperInTest) && HasBoard(GetDeviceType(unit), EconomizerBoard);
}

std::optional<int> LowestGasValvePercent(Address unit) {
  if (!HasTestParameters(unit) || !IsMGVFitted(unit)) return {};
  const int block = HeatingBlockOf(GetDeviceType(unit));
  if (StoredOrvaRaw(unit, {block, GasValveMode}).value_or(0) < FirstModulatingMode) return {};
  return std::min(100, *StoredOrvaRaw(unit, {block, GasValveMinimum}));
}

bool AirSetpoint::IsUsedBy(Address unit) const {
  return HasTestParameters(unit) && StoredOrvaRaw(unit, control) == byDischargeAir;
}

QList<int> BlocksForTest(Address unit) {
  if (!HasTestParameters(unit)) return {};
  QList<int> blocks;
  if (IsExhaustFanStage2Fitted(unit)) blocks << ExhaustFanBlock;
  if (IsMGVFitted(unit)) blocks << HeatingBlockOf(GetDeviceType(unit));
  return blocks << InputsBlock << AirSetpointBlock;
}
