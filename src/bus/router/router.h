// Takes every good frame, stores what it says in the tables of core/, and tells it by BusEvents.
#pragma once

#include "bus/line/frame.h"

void RouteFrame(const Frame& frame);
