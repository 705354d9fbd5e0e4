// The fields of a unit's expansion boards. A board that the unit doesn't have reads as false and 0.
#pragma once

#include "core/address.h"

enum class ExpansionBoard { GP, VAV, MGV };

// Until then all its fields read as false and 0, which is no reading.
bool HasBoardReported(ExpansionBoard board, Address unit);

struct BoardBit {
  ExpansionBoard board;
  int mask;
  bool operator()(Address unit) const;
};

// The byte in units of 1 / divisor, rounded to the decimals.
struct BoardValue {
  ExpansionBoard board;
  int byte;
  double divisor = 1;
  int decimals = 0;
  double operator()(Address unit) const;
};

constexpr BoardValue BoardInput(ExpansionBoard board, int number) { return {board, 3 + number, 25.5, 2}; }
constexpr BoardValue BoardOutput(ExpansionBoard board, int channel) { return {board, 7 + channel, 10, 1}; }

inline constexpr BoardValue GetGPRecordLength{ExpansionBoard::GP, 0};
inline constexpr BoardBit IsGPRelayOutputOn{ExpansionBoard::GP, 0x80};
inline constexpr BoardBit IsGPAnalogCh2PidEnabled{ExpansionBoard::GP, 0x40};
inline constexpr BoardBit IsGPAnalogCh1PidEnabled{ExpansionBoard::GP, 0x20};
inline constexpr BoardBit IsGPDigitalInput2On{ExpansionBoard::GP, 0x04};
inline constexpr BoardBit IsGPDigitalInput1On{ExpansionBoard::GP, 0x02};
inline constexpr BoardValue GetGPAnalogInput1 = BoardInput(ExpansionBoard::GP, 1);
inline constexpr BoardValue GetGPAnalogInput2 = BoardInput(ExpansionBoard::GP, 2);
inline constexpr BoardValue GetGPAnalogInput3 = BoardInput(ExpansionBoard::GP, 3);
inline constexpr BoardValue GetGPAnalogInput4 = BoardInput(ExpansionBoard::GP, 4);
inline constexpr BoardValue GetGPAnalogOutput1 = BoardOutput(ExpansionBoard::GP, 1);
inline constexpr BoardValue GetGPAnalogOutput2 = BoardOutput(ExpansionBoard::GP, 2);

inline constexpr BoardValue GetVAVRecordLength{ExpansionBoard::VAV, 0};
inline constexpr BoardBit IsVAVRelayOutputOn{ExpansionBoard::VAV, 0x80};
inline constexpr BoardBit IsVAVAnalogCh2PidEnabled{ExpansionBoard::VAV, 0x40};
inline constexpr BoardBit IsVAVAnalogCh1PidEnabled{ExpansionBoard::VAV, 0x20};
inline constexpr BoardBit IsVAVDigitalInput2On{ExpansionBoard::VAV, 0x04};
inline constexpr BoardBit IsVAVDigitalInput1On{ExpansionBoard::VAV, 0x02};
inline constexpr BoardValue GetVAVAnalogInput1 = BoardInput(ExpansionBoard::VAV, 1);
inline constexpr BoardValue GetVAVAnalogInput2 = BoardInput(ExpansionBoard::VAV, 2);
inline constexpr BoardValue GetVAVAnalogInput3 = BoardInput(ExpansionBoard::VAV, 3);
inline constexpr BoardValue GetVAVAnalogInput4 = BoardInput(ExpansionBoard::VAV, 4);
inline constexpr BoardValue GetVAVAnalogOutput1 = BoardOutput(ExpansionBoard::VAV, 1);
inline constexpr BoardValue GetVAVAnalogOutput2 = BoardOutput(ExpansionBoard::VAV, 2);

inline constexpr BoardBit IsMGVRelayOutputOn{ExpansionBoard::MGV, 0x80};
inline constexpr BoardBit IsMGVAnalogCh2PidEnabled{ExpansionBoard::MGV, 0x40};
inline constexpr BoardBit IsMGVAnalogCh1PidEnabled{ExpansionBoard::MGV, 0x20};
inline constexpr BoardBit IsMGVDigitalInput2On{ExpansionBoard::MGV, 0x04};
inline constexpr BoardBit IsMGVDigitalInput1On{ExpansionBoard::MGV, 0x02};
inline constexpr BoardValue GetMGVAnalogInput1 = BoardInput(ExpansionBoard::MGV, 1);
inline constexpr BoardValue GetMGVAnalogInput2 = BoardInput(ExpansionBoard::MGV, 2);
inline constexpr BoardValue GetMGVAnalogInput3 = BoardInput(ExpansionBoard::MGV, 3);
inline constexpr BoardValue GetMGVAnalogInput4 = BoardInput(ExpansionBoard::MGV, 4);
inline constexpr BoardValue GetMGVAnalogOutput1 = BoardOutput(ExpansionBoard::MGV, 1);
inline constexpr BoardValue GetMGVAnalogOutput2{ExpansionBoard::MGV, 9, 10, 0};  // whole volts
