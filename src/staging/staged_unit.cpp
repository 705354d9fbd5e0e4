#include "staging/staged_unit.h"

#include <algorithm>

#include "core/device_types.h"
#include "core/unit_equipment.h"
#include "core/unit_tables.h"
#include "orva/values/counts.h"
#include "orva/values/orva_value.h"
#include "orva/values/stored_parameters.h"

namespace {

// In the first status byte of a thermostat control, two bits for each.
constexpr int CoolStagesShift = 2, HeatStagesShift = 4;
int StagesInStatus(Address unit, int shift) { return GetStatusByteChecked(unit, 0) >> shift & 3; }

double ByLetter(const OrvaRow& row, int raw, LetterReading reading) {
  const auto whole = [](double value) { return NearestCount(value).value_or(0); };
  const QString& letter = row.TypeCode;
  const double scaled = row.Factor1 * raw, seconds = scaled * row.Factor2;
  if (letter == "c") return raw;
  if (letter == "d" && reading != LetterReading::WholeDecimals) return scaled;
  if (letter == "d" || letter == "i") return whole(scaled);
  if (letter == "s") return whole(seconds);
  if (letter == "m" || letter == "z") return whole(seconds / 60);
  if (letter == "h") return whole(seconds / 3600);
  if (letter == "t") return whole(raw * row.Factor2 + row.Factor1);
  return 0;
}

}  // namespace

float StagingRawToValue(const OrvaRow& row, int raw, LetterReading reading) {
  constexpr double Reach = 2;
  const double value = ByLetter(row, raw, reading);
  if (reading != LetterReading::PulledOntoLimits) return value;
  if (value > row.MaxValue && value < row.MaxValue + Reach) return row.MaxValue;
  if (value < row.MinValue && value > row.MinValue - Reach) return row.MinValue;
  return value;
}

StagedUnit::StagedUnit(Address unit)
    : address(unit), type(GetDeviceType(unit)), code(GetUnitTypeCode(type, unit)) {}

bool StagedUnit::IsThermostat() const { return type == NTCType; }
bool StagedUnit::IsHeatPump() const { return code == "THx" || code == "HP1" || code == "HP2"; }

int StagedUnit::Compressors() const {
  return IsThermostat() ? StagesInStatus(address, CoolStagesShift) : GetCompressorCount(address);
}

int StagedUnit::ThermostatHeatStages() const { return std::min(StagesInStatus(address, HeatStagesShift), 2); }

bool StagedUnit::HasSent(const QList<int>& blocks) const {
  return std::ranges::all_of(blocks, [this](int block) { return HasStoredBlock(address, block); });
}

std::optional<double> StagedUnit::Value(OrvaNumber number, LetterReading reading) const {
  const std::optional<double> listed = StoredOrvaValue(address, number);
  if (!listed || UsesConversionCodes(number.block, GetVersionText(address))) return listed;
  return StagingRawToValue(OrvaRowOf(address, number), *StoredOrvaRaw(address, number), reading);
}
