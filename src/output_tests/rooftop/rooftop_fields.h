// The controls of a rooftop controller's test page, by what they show. A number that only the layout needs
// stands there.
#pragma once

#include "output_tests/test_row.h"

namespace RooftopTest {

// A value that the user sets with a bar.
struct BarRow {
  const char* title;
  const char* position;
  const char* bar;
  const char* reported = nullptr;  // what the unit says of it
};

// The half "Output Test".
inline constexpr const char* OutputFrame = "fraTest(1)";

inline constexpr PointRow Blower{"lblTestTitle(30)", "lblTestK3", IsBlowerOn, "cmdOutputTest(0)", "K3"};
inline constexpr PointRow Fans[] = {
    {"lblTestTitle(24)", "lblTestK10", IsOutdoorFan1On, "cmdOutputTest(1)", "K10"},
    {"lblTestTitle(25)", "lblTestK68", IsOutdoorFan2On, "cmdOutputTest(2)", "K68"},
    {"lblTestTitle(26)", "lblTestK149", IsOutdoorFan3On, "cmdOutputTest(3)", "K149"},
    {"lblTestTitle(27)", "lblTestK150", IsOutdoorFan4On, "cmdOutputTest(4)", "K150"},
    {"lblTestTitle(28)", "lblTestK152", IsOutdoorFan5On, "cmdOutputTest(5)", "K152"},
    {"lblTestTitle(29)", "lblTestK153", IsOutdoorFan6On, "cmdOutputTest(6)", "K153"}};
inline constexpr PointRow ReheatValves[] = {
    {"lblTestTitle(5)", "lblTestL14", IsReheatValve1On, "cmdOutputTest(10)", "L14"},
    {"lblTestTitle(10)", "lblTestL30", IsReheatValve2On, "cmdOutputTest(11)", "L30"}};
inline constexpr PointRow ServiceRelay{"lblTestTitle(34)", "lblTestSR", IsServiceRelayOn, "cmdOutputTest(9)",
                                       "SR"};

inline constexpr PointRow Compressors[] = {
    {"lblTestTitle(60)", "lbltestDemands(0)", IsCompressor1On, "cmdOutputTest(14)"},
    {"lblTestTitle(61)", "lbltestDemands(1)", IsCompressor2On, "cmdOutputTest(15)"},
    {"lblTestTitle(62)", "lbltestDemands(2)", IsCompressor3On, "cmdOutputTest(16)"},
    {"lblTestTitle(63)", "lbltestDemands(3)", IsCompressor4On, "cmdOutputTest(17)"}};
inline constexpr PointRow HeatStages[] = {
    {"lblTestTitle(64)", "lbltestDemands(4)", IsHeatStage1On, "cmdOutputTest(18)"},
    {"lblTestTitle(65)", "lbltestDemands(5)", IsHeatStage2On, "cmdOutputTest(19)"},
    {"lblTestTitle(66)", "lbltestDemands(6)", IsHeatStage3On, "cmdOutputTest(20)"},
    {"lblTestTitle(67)", "lbltestDemands(7)", IsHeatStage4On, "cmdOutputTest(21)"}};
inline constexpr PointRow ReversingValves[] = {
    {"lblTestTitle(32)", "lblTestL1", IsReversingValve1On, "cmdOutputTest(7)", "L1"},
    {"lblTestTitle(33)", "lblTestL2", IsReversingValve2On, "cmdOutputTest(8)", "L2"}};

inline constexpr TestRow SupplyAirPressure{"lblTestTitle(44)", "lbltestVAV(0)"};
inline constexpr TestRow BuildingAirPressure{"lblTestTitle(45)", "lbltestVAV(1)"};
inline constexpr TestRow BlowerDriveOutput{"lblTestTitle(46)", "lbltestVAV(2)"};
inline constexpr TestRow ExhaustDriveOutput{"lblTestTitle(47)", "lbltestVAV(3)"};
inline constexpr PointRow ExhaustRelays[] = {
    {"lblTestTitle(48)", "lbltestVAV(4)", IsExhaustFanStage1On, "cmdOutputTest(12)"},
    {"lblTestTitle(49)", "lbltestVAV(5)", IsVAVRelayOutputOn, "cmdOutputTest(13)"}};
inline constexpr BarRow BlowerDrive{"lblTestTitle(42)", "lbltestVAV(6)", "vscrOutputTest(0)"};
inline constexpr BarRow ExhaustDrive{"lblTestTitle(43)", "lbltestVAV(7)", "vscrOutputTest(1)"};

inline constexpr TestRow DischargeAir{"lblTestTitle(55)", "lbltestSensors(0)"};
inline constexpr TestRow ReturnAir{"lblTestTitle(56)", "lbltestSensors(1)"};
inline constexpr TestRow ZoneAir{"lblTestTitle(57)", "lbltestSensors(2)"};
inline constexpr TestRow Humidity{"lblTestTitle(58)", "lbltestSensors(3)"};
inline constexpr TestRow AirQuality{"lblTestTitle(59)", "lbltestSensors(4)"};
inline constexpr const char* CurrentError = "lblTestTitle(68)";

inline constexpr TestRow OwnDamperPosition{"lblTestTitle(71)", "lbltestMinDamper(2)"};
inline constexpr TestRow OwnMinimumDamper{"lblTestTitle(70)", "lbltestMinDamper(1)"};
inline constexpr BarRow MinimumDamper{"lblTestTitle(69)", "lbltestMinDamper(0)", "vscrOutputTestMinDamper"};
inline constexpr const char* MinimumDamperNote = "lblTestTitle(72)";

// The half "Thermostat Test".
inline constexpr const char* ThermostatFrame = "fraTest(0)";

inline constexpr PointRow W1{"lblTestTitle(0)", "lblTestW1", IsW1InputOn, "cmdThermostatTest(1)", "W1"};
inline constexpr PointRow W2{"lblTestTitle(1)", "lblTestW2", IsW2InputOn, "cmdThermostatTest(2)", "W2"};
inline constexpr PointRow Y1{"lblTestTitle(2)", "lblTestY1", IsY1InputOn, "cmdThermostatTest(3)", "Y1"};
inline constexpr PointRow Y2{"lblTestTitle(3)", "lblTestY2", IsY2InputOn, "cmdThermostatTest(4)", "Y2"};
inline constexpr PointRow G{"lblTestTitle(4)", "lblTestG", IsGInputOn, "cmdThermostatTest(5)", "G"};
inline constexpr PointRow Smoke{"lblTestTitle(41)", "lblTestAlarm", IsSmokeAlarmOn, "cmdThermostatTest(0)",
                                "A17"};

inline constexpr PointRow CompressorStates[] = {
    {"lblTestTitle(12)", "lblTestK1", IsCompressor1On, nullptr, "K1"},
    {"lblTestTitle(13)", "lblTestK2", IsCompressor2On, nullptr, "K2"},
    {"lblTestTitle(14)", "lblTestK14", IsCompressor3On, nullptr, "K14"},
    {"lblTestTitle(15)", "lblTestK146", IsCompressor4On, nullptr, "K146"}};
inline constexpr const char* ClearDelaysButton = "cmdThermostatTest(7)";

inline constexpr PointRow Burners[] = {{"lblTestTitle(20)", "lblTestA3", IsHeatStage1On},
                                       {"lblTestTitle(22)", "lblTestA12", IsHeatStage2On},
                                       {"lblTestTitle(21)", "lblTestHeat1", IsHeatStage3On},
                                       {"lblTestTitle(23)", "lblTestHeat2", IsHeatStage4On}};
inline constexpr PointRow GasValves[] = {
    {"lblTestTitle(39)", "lblTestGV1", IsGasValve1SenseOn, nullptr, "GV1"},
    {"lblTestTitle(40)", "lblTestGV2", IsGasValve2SenseOn, nullptr, "GV3"}};

inline constexpr PointRow Defrost1[] = {
    {"lblTestTitle(16)", "lblTestS6", IsDefrostTempSwitch1On, nullptr, "S6"},
    {"lblTestTitle(18)", "lblTestS46", IsDefrostPressureSwitch1On, nullptr, "S46"}};
inline constexpr PointRow Defrost2[] = {
    {"lblTestTitle(17)", "lblTestS9", IsDefrostTempSwitch2On, nullptr, "S9"},
    {"lblTestTitle(19)", "lblTestS104", IsDefrostPressureSwitch2On, nullptr, "S104"}};

inline constexpr TestRow OutdoorAirSuitable{"lblTestTitle(6)", "lblTestOAS"};
inline constexpr PointRow ExhaustFanRelay{"lblTestTitle(7)", "lblTestK65", IsExhaustFanStage1On, nullptr,
                                          "K65"};
inline constexpr TestRow DamperPosition{"lblTestTitle(8)", "lblTestDPos"};
inline constexpr PointRow EconomizerOperation{"lblTestTitle(9)", "lblTestEconState", IsEconStateOverride,
                                              "cmdThermostatTest(6)"};

inline constexpr TestRow IndoorHumidity{"lblTestTitle(11)", "lblTestA91"};
inline constexpr BarRow RHSetpoint{"lblTestTitle(38)", "lblTestRHSetpoint(1)", "hscrRHSetpointTest",
                                   "lblTestRHSetpoint(0)"};
inline constexpr BarRow CoolingSetpoint{"lblTestTitle(51)", "lblTestDACSetpoint(1)", "hscrDACTest(0)",
                                        "lblTestDACSetpoint(0)"};
inline constexpr BarRow HeatingSetpoint{"lblTestTitle(52)", "lblTestDACSetpoint(3)", "hscrDACTest(1)",
                                        "lblTestDACSetpoint(2)"};

inline constexpr BarRow GasValveOutput{"lblTestTitle(53)", "lblTestMGVOutput(1)", "hscrMGVTest",
                                       "lblTestMGVOutput(0)"};
inline constexpr TestRow CombustionAir{"lblTestTitle(54)", "lblTestMGVOutput(2)"};
inline constexpr const char* GasValveByUnit = "optTestMGV(0)";
inline constexpr const char* GasValveByHand = "optTestMGV(1)";

}  // namespace RooftopTest
