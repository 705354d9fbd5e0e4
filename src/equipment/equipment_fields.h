// The controls of the Equipment Configuration tab, by what they show.
#pragma once

namespace Equip {

struct Field {
  const char* value;
  const char* title = nullptr;  // grey until the unit has a value for it
};

// Two values below one title.
struct Column {
  const char* title;
  const char* upper;
  const char* lower;
};

inline constexpr const char* DeviceFrame = "fraequip(0)";
inline constexpr Field Boards{"lblEquip(0)"};

inline constexpr const char* CompressorFrame = "fraequip(1)";
inline constexpr Field CompressorCount{"lblEquip(1)"};  // hidden: the reports read it
inline constexpr Field Compressors{"lblEquip(18)", "lblEquipTitle(1)"};
inline constexpr Field Fans{"lblEquip(2)", "lblEquipTitle(2)"};

inline constexpr const char* ReturnAirFrame = "fraequip(2)";
inline constexpr Field HeatingLimit{"lblEquip(3)", "lblEquipTitle(3)"};
inline constexpr Field CoolingLimit{"lblEquip(4)", "lblEquipTitle(4)"};

inline constexpr const char* LowAmbientFrame = "fraequip(3)";
inline constexpr Field FanDelay{"lblEquip(5)", "lblEquipTitle(5)"};
inline constexpr Field FanSetpoints[] = {{"lblEquip(6)", "lblEquipTitle(6)"},
                                         {"lblEquip(7)", "lblEquipTitle(7)"}};
inline constexpr Field Lockouts[] = {{"lblEquip(8)", "lblEquipTitle(8)"},
                                     {"lblEquip(9)", "lblEquipTitle(9)"},
                                     {"lblEquip(10)", "lblEquipTitle(10)"},
                                     {"lblEquip(11)", "lblEquipTitle(11)"}};

inline constexpr const char* MiscellaneousFrame = "fraequip(4)";
inline constexpr Field SmokeMode{"lblEquip(12)", "lblEquipTitle(12)"};

inline constexpr const char* WarmupFrame = "fraequip(5)";
inline constexpr Field WarmupMode{"lblEquip(14)", "lblEquipTitle(14)"};
inline constexpr Field DefrostTime{"lblEquip(15)", "lblEquipTitle(15)"};
inline constexpr Field DefrostCycle{"lblEquip(16)", "lblEquipTitle(16)"};
inline constexpr Field SupplementHeat{"lblEquip(17)", "lblEquipTitle(17)"};

// A thermostat control borrows these rows.
inline constexpr Field HeatPumpLockout = Lockouts[0], CoolingLockout = Lockouts[1];
inline constexpr Field WarmUpDelay = WarmupMode, CoolDownDelay = DefrostTime;

inline constexpr const char* FreshAirFrame = "fraequip(6)";
inline constexpr Field FreshAir{"lblEquip(32)"};
inline constexpr Field FreshAirSetpoint{"lblEquip(19)", "lblEquipTitle(38)"};
inline constexpr Field FreshAirDeadband{"lblEquip(20)", "lblEquipTitle(39)"};
inline constexpr Field FreshAirCycle{"lblEquip(21)", "lblEquipTitle(40)"};

// Above, where the damper is open the most; below, the least.
inline constexpr const char* VentilationFrame = "fraequip(7)";
inline constexpr Column DamperTravel{"lblEquipTitle(19)", "lblEquip(22)", "lblEquip(23)"};
inline constexpr Column DamperSignal{"lblEquipTitle(20)", "lblEquip(24)", "lblEquip(25)"};
inline constexpr Column DamperInCold{"lblEquipTitle(21)", "lblEquip(26)", "lblEquip(27)"};
inline constexpr Column DamperInHeat{"lblEquipTitle(22)", "lblEquip(28)", "lblEquip(29)"};

inline constexpr const char* ControlModeFrame = "fraequip(8)";
inline constexpr Field ControlMode{"lblEquip(31)"};

// Above, the mode; below, the set point.
inline constexpr const char* AirDeliveryFrame = "fraequip(9)";
inline constexpr const char* AirModeTitle = "lblEquipTitle(30)";
inline constexpr const char* AirSetpointTitle = "lblEquipTitle(31)";
inline constexpr Column AirColumns[] = {{"lblEquipTitle(26)", "lblEquip(35)", "lblEquip(42)"},  // smoke
                                        {"lblEquipTitle(25)", "lblEquip(36)", "lblEquip(43)"},  // ventilation
                                        {"lblEquipTitle(24)", "lblEquip(37)", "lblEquip(44)"},  // heating
                                        {"lblEquipTitle(23)", "lblEquip(38)", "lblEquip(45)"},  // cooling
                                        {"lblEquipTitle(27)", "lblEquip(39)", "lblEquip(46)"},  // its stage 2
                                        {"lblEquipTitle(28)", "lblEquip(40)", "lblEquip(47)"},  // 3
                                        {"lblEquipTitle(29)", "lblEquip(41)", "lblEquip(48)"}};  // 4
inline constexpr int CoolingColumn = 3, FirstStageColumn = 4;

inline constexpr const char* LoadSheddingFrame = "fraequip(10)";
inline constexpr Field LoadSheddingInput{"lblEquip(49)"};

inline constexpr const char* ExhaustFrame = "fraequip(11)";
inline constexpr Field ExhaustMode{"lblEquip(54)", "lblEquipTitle(34)"};
inline constexpr Field ExhaustEnable{"lblEquip(53)", "lblEquipTitle(35)"};
inline constexpr Field ExhaustSetpoints[] = {{"lblEquip(52)", "lblEquipTitle(36)"},
                                             {"lblEquip(34)", "lblEquipTitle(33)"}};
inline constexpr Field ExhaustDeadbands[] = {{"lblEquip(51)", "lblEquipTitle(37)"},
                                             {"lblEquip(33)", "lblEquipTitle(32)"}};

inline constexpr const char* ReheatFrame = "fraequip(12)";
inline constexpr Field HumiditySetpoint{"lblEquip(30)", "lblEquipTitle(0)"};
inline constexpr Field HumidityDeadband{"lblEquip(13)", "lblEquipTitle(13)"};
inline constexpr Field ReheatByFreshAir{"lblEquip(50)"};

inline constexpr const char* SensorStagingButton = "cmdControlStaging(0)";
inline constexpr const char* ThermostatStagingButton = "cmdControlStaging(1)";
inline constexpr const char* DischargeStagingButton = "cmdControlStaging(2)";
inline constexpr const char* FreshAirStagingButton = "cmdControlStaging(3)";

}  // namespace Equip
