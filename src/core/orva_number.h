// Which parameter is meant, as a technician writes it: {6, 18} is 6.18, {BlockA4, 2} is A4.02.
//
// An int called a block is this number of it everywhere. On the bus and in the tables of core/ a block has
// other numbers; what asks for a block, writes it or reads it takes this one and converts it itself.
#pragma once

#include <QString>

// A rooftop controller's blocks are 0 to 9, of which it has one of the heating blocks 1 to 3. These are the
// blocks of the other devices.
enum OtherOrvaBlock {
  BlockA1 = 11,  // a thermostat control's
  BlockA2,
  BlockA3,
  BlockA4,
  SensorBlock,     // all parameters of a comfort sensor
  ZoneLinkBlock,   // the general ones of a zone link
  TimeClockBlock,  // and the set points of its time clock
};

constexpr bool IsThermostatBlock(int block) { return block >= BlockA1 && block <= BlockA4; }
constexpr bool IsZoneDeviceBlock(int block) { return block >= SensorBlock; }

struct OrvaNumber {
  int block = 0;
  int index = 0;  // counts from 1

  static constexpr OrvaNumber OfByte(int block, int byte) { return {block, byte + 1}; }
  constexpr int Byte() const { return index - 1; }  // its place in the block
  bool operator==(const OrvaNumber&) const = default;
};

// What BlockQuestion and BlockFrame add to the commands that ask for a controller's block and that write it.
constexpr int OrvaBlockOnBus(int block) { return IsThermostatBlock(block) ? block - BlockA1 + 3 : block; }

// Where core/orva_blocks.h keeps a controller's block: those of one subject share a slot, whatever numbers
// the families give them. Which of a device's blocks is in a slot, OrvaDevice::BlockInSlot tells.
struct OrvaSlot {
  constexpr OrvaSlot(int block) : number(OrvaBlockOnBus(block)) {
    if (number >= 1 && number <= 3) number = 1;
  }
  auto operator<=>(const OrvaSlot&) const = default;

  int number;
};
inline constexpr OrvaSlot HeatingSlot = 1;

QString OrvaBlockText(int block);           // "6", "A4"; a zone device's blocks have no number
QString OrvaNumberText(OrvaNumber number);  // "6.18", "A4.02"; of a zone device "07", of a time clock "007"
QString OrvaBlockSubject(OrvaSlot slot);    // "Heating", "System 1" ...
