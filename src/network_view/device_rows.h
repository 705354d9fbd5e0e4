// The rows of the network view's grid: one for each controller, and below it those of its zones.
#pragma once

#include "core/address.h"
#include "platform/controls/grid.h"

struct DeviceRow {
  Address unit;
  int zone;  // 0: the controller itself
  GridRow cells;
};

// The first fill words some states otherwise than the refreshes behind it.
enum class GridFill { First, Refresh };

// Nothing for an address without a known device.
QList<DeviceRow> DeviceRows(Address unit, GridFill fill);

namespace DeviceColumn {
enum { AD, Type, Description, CSP, ZON, HSP, RH, CO2, Damper, OADamper, RAT, DAT, Status, Count };
}
enum class ColumnSpacing { Usual, Narrow };  // for a small screen, or large letters
QList<Grid::Column> DeviceColumns(ColumnSpacing spacing = ColumnSpacing::Usual);  // in that order
