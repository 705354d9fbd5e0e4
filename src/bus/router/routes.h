// What the router is made of: rows that say which frame it is and what is done with it. The first row that
// fits takes the frame.
#pragma once

#include <span>

#include "bus/bus_events.h"
#include "bus/line/frame.h"
#include "bus/messages.h"

struct Route {
  int group;
  int command;
  void (*handle)(const Frame& frame);
};

// What units send, by subject.
std::span<const Route> UnitRoutes();   // about themselves
std::span<const Route> AlarmRoutes();  // about their alarms
std::span<const Route> BlockRoutes();  // parameter blocks
