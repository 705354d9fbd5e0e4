// Whose parameters a node of the controller tree stands for.
#pragma once

#include "core/selection.h"
#include "orva/values/orva_device.h"

// Under a controller whose software is too old to set them up, a comfort sensor and a zone link stand for
// that controller. A plain zone, a building controller and the network are of no kind.
OrvaDevice OrvaDeviceOf(const Selection& node);
