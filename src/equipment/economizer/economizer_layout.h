// The frames of the Economizer Detail tab, and what they say before a unit has said anything.
#pragma once

#include "ui/screen.h"

// The titles that change with the unit.
inline constexpr char OutdoorAirTitle[] = "lblEconTitle(2)";
inline constexpr char EnthalpySetpointTitle[] = "lblEconTitle(3)";
inline constexpr char OutdoorEnthalpyTitle[] = "lblEconTitle(4)";
inline constexpr char IndoorEnthalpyTitle[] = "lblEconTitle(5)";
inline constexpr char VersionTitle[] = "lblEconTitle(6)";
inline constexpr char SecondExhaustTitle[] = "lblEconTitle(7)";
inline constexpr char MaximumDamperTitle[] = "lblEconTitle(10)";
inline constexpr char FirstExhaustTitle[] = "lblEconTitle(11)";
inline constexpr char AirQualityTitle[] = "lblEconTitle(20)";
inline constexpr char OutdoorAirControlCaption[] = "OAC";  // of that title, when the input has that use

// Of the exhaust fan's two stages.
inline constexpr char FirstExhaustState[] = "lblEconExhaustFan(0)";
inline constexpr char SecondExhaustState[] = "lblEconExhaustFan(1)";

const Screen& EconomizerStart();
QWidget* MakeEconomizerFrames();  // fraEconomizerDetails
