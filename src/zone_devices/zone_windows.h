// The way into this folder: the window of a comfort sensor or of a zone link.
#pragma once

#include "orva/values/orva_device.h"
#include "platform/window.h"

// With its own copy of the parameters that the device has sent. Not shown yet. Nothing while the first
// set is missing. The zone is the number by which the user knows a sensor.
Window* NewZoneDeviceWindow(const OrvaDevice& device, int zone);
