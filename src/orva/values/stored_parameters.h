// A controller's parameters as it last sent them, for the screens that only read: never what is being edited.
//
//   if (const auto setpoint = StoredOrvaValue(unit, {7, 10})) ...
#pragma once

#include <optional>

#include "core/address.h"
#include "orva/values/orva_row.h"

// The unit has such a block, and it has come whole.
bool HasStoredBlock(Address unit, int block);

// Nothing while the block is missing.
std::optional<int> StoredOrvaRaw(Address unit, OrvaNumber number);

// Not rounded, temperatures in deg F. Nothing also where the unit's tables don't describe the parameter.
std::optional<double> StoredOrvaValue(Address unit, OrvaNumber number);

// The parameter's row in the tables of that unit.
const OrvaRow& OrvaRowOf(Address unit, OrvaNumber number);
