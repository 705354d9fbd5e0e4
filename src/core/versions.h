// What came with which version of a controller's software, and the one way to ask:
//
//   if (IsFrom(unit, FirstWith::FreshAirHeating)) ...
#pragma once

#include <QAnyStringView>
#include <QString>

#include "core/address.h"

// Versions compare as text, letter by letter, whatever a device has sent. One that isn't known yet is blank,
// and so before all of these.
bool IsFrom(const QString& version, QAnyStringView first);
bool IsFrom(Address unit, QAnyStringView first);
bool IsBetween(const QString& version, QAnyStringView first, QAnyStringView last);  // both included

struct VersionRange {
  QString from = {}, below = {};  // empty for no bound
  bool Holds(const QString& version) const;
};

// Of rooftop controllers. The names say what this program counts on, not all that a version brought. A border
// that only one line asks about may stand there as it is.
namespace FirstWith {
// Which also holds the unit's own zone sensor. The sweep asks for it from here on, what a tab itself asks
// only from the version on that tells the alarm pointer (HasShortStatus). A unit that is shown is always
// polled for it.
inline constexpr const char* LongStatus = "3.00";
inline constexpr const char* TableOfBlock6 = "3.00";

inline constexpr const char* AlarmPointerInStatus = "3.03";
inline constexpr const char* EnthalpyFaults = "3.03";
// A lockout for each compressor, return air limits, reheat, the cooling option, a heat pump's differentials.
inline constexpr const char* RevisedBlocks = "3.03";

inline constexpr const char* FreshAirHeating = "3.04";  // and status byte 34, which tells of it

inline constexpr const char* FreshAirState = "4.00";  // in the header
inline constexpr const char* FreeCoolingLockout = "4.00";

inline constexpr const char* FullStatus = "4.01";  // bytes 35 to 59: humidity, reheat, zones ...
inline constexpr const char* BoardList = "4.01";

// Blocks 0, 7, 8 and 9, and what they set up: air delivery, discharge air control, fresh-air cooling, load
// shedding, the exhaust fan's modes. The other blocks got new numbers on the bus, and more parameters.
inline constexpr const char* Blocks0To9 = "5.00";
inline constexpr const char* ConversionCodes = "5.00";  // in place of a parameter's type letter
inline constexpr const char* RevisedModes = "5.00";     // of control and of reheat
inline constexpr const char* FourStages = "5.00";       // of a thermostat, and of heat
inline constexpr const char* EconomizerInStatus = "5.00";
inline constexpr const char* VentilationInput = "5.00";  // parameter 5.26: CO2 or OAC
inline constexpr const char* BlowerDriveInTest = "5.00";
inline constexpr const char* ZoneDeviceSetup = "5.00";

inline constexpr const char* OACSignal = "5.01";

inline constexpr const char* MinimumDamperInTest = "5.21";
inline constexpr const char* CodeEInHours = "5.21";
}  // namespace FirstWith

// Of thermostat controls.
namespace FirstNTCWith {
inline constexpr const char* ControlModes = "1.10";
inline constexpr const char* ZoneDeviceSetup = "1.10";
}  // namespace FirstNTCWith
