#include "core/address.h"

static_assert(OwnSensorAddress(1) == 97 && OwnSensorAddress(32) == 97 && OwnSensorAddress(93) == 127);
