// The outputs of a rooftop unit that come in rows: the first compressor, the second, and so on.
#pragma once

#include "core/bc_accessors.h"
#include "core/status_accessors.h"

inline constexpr StatusBit Compressors[] = {IsCompressor1On, IsCompressor2On, IsCompressor3On,
                                            IsCompressor4On};
inline constexpr StatusBit CompressorDelays[] = {IsCompressor1TimeDelay, IsCompressor2TimeDelay,
                                                 IsCompressor3TimeDelay, IsCompressor4TimeDelay};
inline constexpr StatusBit CompressorLockouts[] = {IsCompressor1Lockout, IsCompressor2Lockout,
                                                   IsCompressor3Lockout, IsCompressor4Lockout};
inline constexpr StatusBit HighPressureSwitches[] = {IsHighPressure1Ok, IsHighPressure2Ok, IsHighPressure3Ok,
                                                     IsHighPressure4Ok};
inline constexpr StatusBit OutdoorFans[] = {IsOutdoorFan1On, IsOutdoorFan2On, IsOutdoorFan3On,
                                            IsOutdoorFan4On, IsOutdoorFan5On, IsOutdoorFan6On};
inline constexpr StatusBit HeatStages[] = {IsHeatStage1On, IsHeatStage2On, IsHeatStage3On, IsHeatStage4On};
