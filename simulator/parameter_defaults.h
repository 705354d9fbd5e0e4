// The parameter blocks that a controller comes with. Those of the units are in unit_parameters.cpp.
#pragma once

#include <QByteArray>
#include <QMap>

#include "simulator/network_file.h"

// The heating block has another number in each family. Blocks 0 and 7 to 9 came with software 5.00.
QMap<int, QByteArray> DefaultBlocks(const DeviceDescription& unit, int heatingBlock, int mode);
QMap<int, QByteArray> DefaultBCBlocks(Address address);
