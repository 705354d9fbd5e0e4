#include "orva/values/stored_parameters.h"

#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "orva/values/orva_tables.h"
#include "orva/values/orva_value.h"

bool HasStoredBlock(Address unit, int block) {
  return OrvaDevice::Controller(unit).Blocks().contains(block) && HasOrvaBlock(unit, block);
}

std::optional<int> StoredOrvaRaw(Address unit, OrvaNumber number) {
  return HasStoredBlock(unit, number.block) ? ReceivedParameter(unit, number) : std::nullopt;
}

std::optional<double> StoredOrvaValue(Address unit, OrvaNumber number) {
  const std::optional<int> raw = StoredOrvaRaw(unit, number);
  if (!raw) return std::nullopt;
  const OrvaRow& row = OrvaRowOf(unit, number);
  if (!row.IsUsed()) return std::nullopt;
  return OrvaValue(row, GetVersionText(unit), *raw);
}

const OrvaRow& OrvaRowOf(Address unit, OrvaNumber number) {
  return OrvaTables(OrvaDevice::Controller(unit)).Row(number);
}
