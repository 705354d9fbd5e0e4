// The parameter blocks that a controller comes with.
#pragma once

#include <QByteArray>
#include <QMap>

// The heating block has another number in each family. Blocks 0 and 7 to 9 came with software 5.00.
QMap<int, QByteArray> DefaultBlocks(int heatingBlock, bool fromSoftware5);
QMap<int, QByteArray> DefaultBCBlocks();
