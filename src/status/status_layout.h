// The frames of the Status tab: every label in its place, and what it says before a device has said anything.
#pragma once

#include "ui/frame_table.h"

const FrameColumns& UnitStatusLayout();  // rooftop and thermostat controls
const FrameColumns& BCStatusLayout();
