// What a network controller, a zone link or a comfort sensor answered: heard from itself, or passed on by the
// unit in front of it.
#pragma once

#include <QByteArray>
#include <span>

#include "core/address.h"

struct ZoneAnswer {
  Address sender;       // the device itself
  Address throughUnit;  // the unit that passed the answer on; 0: heard directly
  Address receiver;
  QByteArray data;
};

inline constexpr int AnyLength = 255;

struct ZoneRoute {
  int group;
  int command;
  int longest;  // of parameters: a set that isn't kept whole would be written back so
  void (*handle)(const ZoneAnswer& answer);
};

std::span<const ZoneRoute> NetworkRoutes();   // which units and zones there are, and how zones are
std::span<const ZoneRoute> ZoneLinkRoutes();  // parameters and data of zone links
std::span<const ZoneRoute> SensorRoutes();    // all that comfort sensors say
