// The screens before a device has said anything: which rows are greyed or hidden, and what they are called.
#pragma once

#include "ui/screen.h"

// Every screen begins with it, so that nothing of another device or of an earlier moment is left.
const Screen& StartOfUnitStatus();  // rooftop controllers and thermostat controls
const Screen& StartOfBCStatus();
