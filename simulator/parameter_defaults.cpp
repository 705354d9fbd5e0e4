#include "simulator/parameter_defaults.h"

namespace {

// The byte behind the parameters says that the block is there.
using Block = std::array<quint8, 28>;

// A site with lights by daylight, a purge fan and two standby units.
constexpr Block BCBlocks[] = {
    {0x01, 0, 0x01, 0x01, 0x02, 0, 0x02, 0, 0, 3, 0x04, 0, 0x04, 0, 0x08, 0},
    {0x08, 0, 0x10, 0, 0, 5, 0x20, 0, 0, 0, 0x40, 0, 0x01, 0, 0x80, 0},
    {0x10, 0, 0x01, 0x02, 0x20, 0, 0x02, 0, 0, 3, 0x04, 0, 0x40, 0, 0x08, 0},
    {0x80, 0, 0x10, 0, 0, 5, 0x20, 0, 0, 0, 0x40, 0, 0x10, 0, 0x80, 0},
    {4,  8,   10, 2,  1,   2,   0x84, 0x0D, 0x91, 0x1A, 0xA3, 0x2C, 0xB5, 0x3E,
     95, 125, 88, 46, 120, 140, 64,   200,  0x10, 0x32, 0x00, 0x21, 0,    0},
    {0x24, 0x06, 0, 0, 0, 0x18, 0, 0, 0, 0x60, 0, 0, 0, 8, 0xF8, 28, 0x01},
};

QByteArray Bytes(const Block& block) {
  QByteArray bytes(reinterpret_cast<const char*>(block.data()), block.size());
  bytes.back() = 1;
  return bytes;
}

}  // namespace

QMap<int, QByteArray> DefaultBCBlocks() {
  QMap<int, QByteArray> blocks;
  for (const Block& block : BCBlocks) blocks[static_cast<int>(blocks.size())] = Bytes(block);
  return blocks;
}
