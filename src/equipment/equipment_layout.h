// The frames and buttons of the Equipment Configuration tab, and what they say before a unit has said
// anything.
#pragma once

#include <QWidget>

#include "ui/screen.h"

QWidget* MakeEquipmentFrames();  // fraEquipmentConfigurations
const Screen& StartOfEquipment();
