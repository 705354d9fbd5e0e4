// Which zones a unit has.
#pragma once

#include <QList>

#include "core/address.h"

enum class Zones {
  None,       // no comfort sensor: the unit goes by its own inputs
  OwnSensor,  // one comfort sensor, in the slot that the unit's address gives it
  Numbered,   // up to 31 zones of a zone link, each in the slot of its number
};

// A unit's zone configuration tells of a zone link twice, by a bit and by the link's status blocks, and may
// name a sensor of its own besides. A rule says what counts where these disagree. Behind a network controller
// none applies: there the unit's mode decides, and the controller's list of zones.
struct ZoneRule {
  bool needsLinkBit = false;
  bool needsStatusBlocks = false;
  bool noLinkWhenRelayed = false;
  bool linkBeforeOwnSensor = false;  // only one that has both its bit and its blocks
};
inline constexpr ZoneRule AsListed{.needsLinkBit = true};  // in the controller tree and the network view
inline constexpr ZoneRule AsPolled{.needsStatusBlocks = true};
inline constexpr ZoneRule AsOnStatusTab{.needsStatusBlocks = true, .linkBeforeOwnSensor = true};
inline constexpr ZoneRule AsAwaited{// by the search for devices and the network view's first fill
                                    .needsLinkBit = true,
                                    .needsStatusBlocks = true,
                                    .noLinkWhenRelayed = true,
                                    .linkBeforeOwnSensor = true};

Zones ZonesOf(Address unit, const ZoneRule& rule);

// The slots, 0 to 30, in which a zone of the unit is known to be.
QList<int> PresentSlots(Address unit);

bool RunsZoning(Address unit, int slot);  // the sensor is a CSZ
