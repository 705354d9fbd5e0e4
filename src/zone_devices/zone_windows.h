// The way into this folder: the window of a comfort sensor or of a zone link.
#pragma once

#include "orva/values/orva_device.h"
#include "platform/window.h"

// For the selected device, with its own copy of the parameters that it has sent. Not shown yet. Nothing while
// a set is missing.
Window* NewZoneDeviceWindow(const OrvaDevice& device);
