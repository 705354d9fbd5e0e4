#include "core/device_panel.h"  // the signals need a translation unit
