#include "simulator/parameter_defaults.h"

namespace {

// The byte behind the parameters says that the block is there.
using Block = std::array<quint8, 28>;

constexpr Block AirDelivery = {3,  51, 51, 51, 51, 60, 70,  80,  90, 10, 20, 30, 40, 50,
                               60, 12, 25, 37, 45, 8,  100, 120, 0,  30, 40, 60, 20, 1};
constexpr Block Heating = {4,  30, 15, 75, 75, 130, 140, 150, 160, 60, 45, 120, 0, 8,
                           12, 30, 60, 4,  40, 90,  0,   6,   10,  20, 40, 5,   3, 1};
constexpr Block Cooling = {75, 75, 60, 30, 75,  103, 119, 111, 111, 119, 119, 8, 12, 16,
                           20, 24, 4,  6,  120, 60,  30,  15,  5,   0,   128, 8, 10, 1};
constexpr Block Miscellaneous = {0,  45, 8,   2,   1,   60,  155, 120, 50, 15, 30, 20, 8,  4,
                                 10, 60, 128, 102, 138, 154, 95,  88,  0,  4,  40, 1,  12, 1};
constexpr Block System1 = {1,  8,  6,  4,  3,   120, 104, 160, 80, 12, 16, 4, 8, 30,
                           45, 60, 90, 15, 100, 138, 8,   20,  4,  6,  10, 2, 5, 1};
constexpr Block System2 = {8,  120, 16,  138, 20, 108, 8,  12, 30, 75, 90, 16, 24, 8,
                           12, 140, 125, 16,  24, 8,   12, 4,  0,  60, 0,  10, 3,  1};
constexpr Block System3 = {60, 70, 80, 0, 20, 30, 0,  40, 50, 60, 0,  10, 20, 0,
                           15, 1,  30, 8, 4,  50, 10, 12, 75, 10, 20, 40, 60, 1};
constexpr Block GeneralPurpose = {1,  40, 60, 80, 100, 20, 30, 50, 70, 90, 10, 15, 25, 35,
                                  45, 55, 65, 75, 85,  95, 8,  12, 3,  16, 24, 32, 48, 1};

struct NumberedBlock {
  int number;
  const Block& block;
  bool fromSoftware5;
};
constexpr NumberedBlock Blocks[] = {
    {0, AirDelivery, true}, {4, Cooling, false}, {5, Miscellaneous, false}, {6, System1, false},
    {7, System2, true},     {8, System3, true},  {9, GeneralPurpose, true},
};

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

// Who asks for heat and cold: a thermostat, the unit's zone sensor, or the network.
char ControlMode(int systemMode) {
  if (systemMode >= 128) return static_cast<char>(4 + systemMode % 4);
  return static_cast<char>(systemMode >= 16 ? 1 + systemMode % 16 : 0);
}

}  // namespace

QMap<int, QByteArray> DefaultBlocks(const DeviceDescription& unit, int heatingBlock, int mode) {
  const bool fromSoftware5 = unit.version >= "5.00";
  QMap<int, QByteArray> blocks{{heatingBlock, Bytes(Heating)}};
  for (const NumberedBlock& row : Blocks)
    if (fromSoftware5 || !row.fromSoftware5) blocks[row.number] = Bytes(row.block);

  // Parameters that must fit the unit.
  blocks[4][23] = unit.Has("siccavel") ? 3 : 0;  // 4.24: how it dries the air
  blocks[5][8] = fromSoftware5 ? 0 : 50;         // 5.09: how it heats; before, when the exhaust fan starts
  blocks[6][0] = ControlMode(mode);              // 6.01
  if (fromSoftware5) blocks[0][0] = unit.Has("vav") ? 63 : 0;  // 0.01: how it delivers the air
  return blocks;
}

QMap<int, QByteArray> DefaultBCBlocks() {
  QMap<int, QByteArray> blocks;
  for (const Block& block : BCBlocks) blocks[static_cast<int>(blocks.size())] = Bytes(block);
  return blocks;
}
