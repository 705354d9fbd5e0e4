// What a unit is: its class, family, boards and operating mode, from the codes that it reports.
#pragma once

#include <QString>

#include "core/address.h"

inline constexpr int NTCType = 96;  // network thermostat control
inline constexpr int BCType = 104;  // building controller

// The rooftop controllers.
constexpr bool IsTGxType(int type) { return type >= 48 && type <= 63; }  // gas and electric
constexpr bool IsTCxType(int type) { return type >= 64 && type <= 79; }  // electric
constexpr bool IsTHxType(int type) { return type >= 80 && type <= 95; }  // heat pump
constexpr bool IsVRXType(int type) { return type >= 48 && type <= 95; }

// The low four bits of their type tell the boards.
enum OptionBoard { CompressorBoard1 = 1, CompressorBoard2 = 2, HeatBoard = 4, EconomizerBoard = 8 };
constexpr bool HasBoard(int type, OptionBoard board) { return IsVRXType(type) && type & board; }
constexpr int WithoutBoards(int type) { return IsVRXType(type) ? type & 0xF0 : type; }

constexpr bool IsControllerType(int type) { return IsVRXType(type) || type == NTCType || type == BCType; }

// The system modes that the program acts on. GetSystemModeName knows them all.
enum SystemMode {
  LocalThermostat = 0,
  ZoneSensor = 17,
  RemoteDemand = 128,            // the modes of remote demand differ in
  RemoteDemandWithBackup = 129,  // who takes over when the demand stays away
  LastRemoteDemand = 131,
  AirHandler = 176,
  RemoteTest = 208,
  RemoteStandby = 209,
};

// Rooftop controllers before version 3.03 count as telling the short status only, which lacks the alarm
// pointer, among others. So does one whose version isn't known.
bool HasShortStatus(Address unit);

QString GetDeviceClassName(int type);             // "VRX", "NTC", "BC "
QString GetUnitTypeCode(int type, Address unit);  // "TGx", "GHT" ...
QString GetUnitTypeName(int type, Address unit);  // "Gas/Electric RTU" ...
QString GetSystemModeName(int mode);

// The unit's boards, each with a line feed.
QString GetBoardNames(int type, Address unit);
