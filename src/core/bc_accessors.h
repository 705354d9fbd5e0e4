// The fields of a building controller's status block: its own inputs, outputs and output test.
#pragma once

#include <QString>

#include "core/status_accessors.h"

inline constexpr StatusBit IsBCDigitalInput1On{1, 0x01};
inline constexpr StatusBit IsBCDigitalInput2On{1, 0x02};
inline constexpr StatusBit IsBCDigitalInput3On{1, 0x04};
inline constexpr StatusBit IsBCDigitalInput4On{1, 0x08};
inline constexpr StatusBit IsBCLightSensorDark{1, 0x80};

// The volts of an input as text, "0.0" to "10.0".
struct BCAnalogInput {
  int byte;
  QString operator()(Address unit) const;
};
inline constexpr BCAnalogInput GetBCAnalogInput1{2};
inline constexpr BCAnalogInput GetBCAnalogInput2{3};
inline constexpr BCAnalogInput GetBCAnalogInput3{4};

// Whole deg F.
struct BCTemperatureInput {
  int byte;
  int operator()(Address unit) const;
};
inline constexpr BCTemperatureInput GetBCTemperatureInput1{5};
inline constexpr BCTemperatureInput GetBCTemperatureInput2{6};
inline constexpr BCTemperatureInput GetBCTemperatureInput3{7};
inline constexpr BCTemperatureInput GetBCTemperatureInput4{8};

inline constexpr StatusBit IsBCOutput1On{9, 0x01};
inline constexpr StatusBit IsBCOutput2On{10, 0x01};
inline constexpr StatusBit IsBCOutput3On{11, 0x01};
inline constexpr StatusBit IsBCOutput4On{12, 0x01};
inline constexpr StatusBit IsBCOutput5On{13, 0x01};
inline constexpr StatusBit IsBCOutput6On{14, 0x01};
inline constexpr StatusBit IsBCOutput7On{15, 0x01};
inline constexpr StatusBit IsBCOutput8On{16, 0x01};

// The state of the output test, which is sent back when the test ends.
inline constexpr StatusByte GetBCStatusByte39{39};
inline constexpr StatusByte GetBCStatusByte40{40};  // outputs forced on, output 1 in the lowest bit
inline constexpr StatusByte GetBCStatusByte41{41};  // outputs forced off
