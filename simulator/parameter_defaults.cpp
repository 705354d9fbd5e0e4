#include "simulator/parameter_defaults.h"

namespace {

// The byte behind the parameters says that the block is there.
using Block = std::array<quint8, 28>;

// A shop. D1 is on while it is open, D2 while it is dark; D3 is a fire panel and D4 the utility's call to
// save power. Outputs 1 and 2 are the lights outside, 3 to 5 those inside, 6 a purge fan, 7 a horn for the
// cold stores and 8 a frost heater.
constexpr Block BCBlocks[] = {
    {0x02, 0, 0, 0x04, 0x02, 0, 0, 0, 0x01, 0, 0, 0, 0x01, 0, 0, 0},
    {0x01, 1, 0, 0, 0, 0, 0x01, 0, 0, 0, 0x06, 0, 0, 0, 0x08, 0},
    {0x20, 0, 0, 0x08, 0x20, 0, 0, 0, 0x10, 0, 0, 0x02, 0x10, 0, 0, 0x02},
    {0x18, 0, 0, 0, 0x04, 0, 0x10, 0, 0, 0, 0, 0, 0, 0, 0x20, 0},
    {0,   28, 9,  19, 5,   3,  0x82, 0xCD, 0xD6, 0x1C, 0x22, 0xAC, 0, 0,
     204, 95, 60, 85, 128, 92, 120,  120,  0x40, 0x05, 0,    0,    0, 0},
    {0xE0, 0, 0, 0, 0, 0x0E, 0, 0, 0, 0x0A, 0, 0, 0, 0xF4, 12, 56, 0x04},
};

// Two neighbours mustn't hold the same unit, so those at even addresses hold none.
constexpr int BlockOfUnits = 5, FirstUnitByte = 1, UnitBytes = 12;

QByteArray Bytes(const Block& block) {
  QByteArray bytes(reinterpret_cast<const char*>(block.data()), block.size());
  bytes.back() = 1;
  return bytes;
}

}  // namespace

QMap<int, QByteArray> DefaultBCBlocks(Address address) {
  QMap<int, QByteArray> blocks;
  for (const Block& block : BCBlocks) blocks[static_cast<int>(blocks.size())] = Bytes(block);
  if (address % 2 == 0) blocks[BlockOfUnits].replace(FirstUnitByte, UnitBytes, QByteArray(UnitBytes, 0));
  return blocks;
}
