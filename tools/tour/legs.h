// The legs of the tour, each in a file of its own. A leg closes the windows that it opens, but for the
// diagnostic window, and relies on no other leg.
#pragma once

#include "tools/tour/tour.h"

// Who is who in simulator/demo.network.
inline constexpr Address UnitWithBoards = 1;  // TGx 6.01: VAV, GP and MGV
inline constexpr Address UnitWithAlarm = 2;   // TCx 4.10, no board
inline constexpr Address UnitWithZones = 3;   // THx 5.21, a zone link with zones 1 to 4
inline constexpr Address ThermostatControl = 4;
inline constexpr Address FirstBuildingController = 5, SecondBuildingController = 6;
inline constexpr Address OldUnit = 7;          // TGx 2.99
inline constexpr Address UnitWithSensor = 32;  // TGx 5.21, dries the air

void LoneSensorLeg(Tour& tour);
void ConnectionLeg(Tour& tour);
void LauncherLeg(Tour& tour);
void NetworkViewLeg(Tour& tour);
void LoggingLeg(Tour& tour);
void StatusLeg(Tour& tour);
void AlarmsLeg(Tour& tour);
void EconomizerLeg(Tour& tour);
void BoardsLeg(Tour& tour);
void BCSetupLeg(Tour& tour);
void ComfortSensorLeg(Tour& tour);
void ZoneLinkLeg(Tour& tour);
void EquipmentLeg(Tour& tour);
void StagingLeg(Tour& tour);
void OrvaLeg(Tour& tour);
void TestsLeg(Tour& tour);
void SmallWindowsLeg(Tour& tour);
