// The variables that several folders use: what is connected, and what the devices answered.
#pragma once

#include <QString>

#include "core/told_by_units.h"

// What the user chose.
inline QString TemperatureUnit = "F";  // or "C"
inline QString NetworkName;            // also the stem of the network's file names
inline bool SingleControllerMode = false;
inline bool SingleSensorMode = false;  // connected to one comfort sensor and nothing else
inline bool PollAsNewNetwork = false;  // "Check for new controllers"
inline bool SupervisoryMode = false;   // unlocks what only the maker's own people should do

// Where the program stands.
inline bool NetworkEstablished = false;       // the search for devices has ended
inline bool NetworkControllerMaster = false;  // a network controller is the bus master
inline bool ShutdownInProgress = false;
inline bool SingleSensorFound = false;
inline int SingleSensorZone = 0;  // of that sensor, 1 to 31

// What is known of each unit.
inline ToldByUnits<bool> UnitPresent;
inline ToldByUnits<bool> UnitHasAlarm;     // by its last status
inline ToldByUnits<bool> DeviceAlarmFlag;  // the alarm watch's mark, which the user clears
inline ToldByUnits<bool> SiccavelBoardPresent;
inline ToldByUnits<bool> VAVBoardPresent;
inline ToldByUnits<bool> GPBoardPresent;
inline ToldByUnits<bool> MGVBoardPresent;

// How far the search for the zones behind a unit has got, and what is known of them.
enum ZoneSearchState { ZonesUnknown = 100, ZonesKnown = 101, ZonesPolled = 102 };
inline ToldByUnits<int> ZoneDeviceKind{ZonesUnknown};  // when the unit relays
inline ToldByUnits<int> ZoneDeviceFlag{ZonesUnknown};  // when a network controller is asked
inline ToldByUnits<int> ZoneReplyValues;  // the first unit of the list in which a network controller named it
inline ToldByUnits<bool> ZoneLinkPresent;
inline ToldByUnits<bool> ZonePolled;
inline ToldByUnits<PerZone<bool>> ZonePresent;
inline ToldByUnits<QString> ZoneSensorNames;        // the software version of the zone link
inline ToldByUnits<PerZone<QString>> ZoneNames;     // the software version of each zone's device
inline PerUnit<PerZone<QString>> ZoneDescriptions;  // the user's own; at 0 also that of the unit itself

// Alarms. A unit keeps its last 84 in a ring that its alarm pointer, 164 to 247, goes round.
constexpr int AlarmsKept = 84;
inline ToldByUnits<Bytes<AlarmsKept>> AlarmCodes;
inline ToldByUnits<BoundedArray<QString, 0, AlarmsKept - 1>> AlarmTimeStamps;
inline ToldByUnits<int> CurrentAlarmCode;

// The last reply of each unit, for the window that asked that unit.
inline ToldByUnits<Bytes<5>> EquipmentConfigReply;  // device type, compressors (a bit for each), outdoor fans
inline ToldByUnits<Bytes<13>> EconomizerDetailReply;  // the last sound one
inline constexpr int SoundEconomizerDetail = 224;     // its byte 0
inline ToldByUnits<Bytes<129>> GPBoardReply;
inline ToldByUnits<Bytes<5>> OutputTestReply;  // byte 2 has no use
inline ToldByUnits<bool> MGVTestAcknowledged;
using ZoneLinkState = Bytes<11>;
inline ToldByUnits<ZoneLinkState> ZLReplyData;  // of the zone link behind the unit
