// What the user calls the units and zones of the connected network.
#pragma once

// Reads them into ZoneDescriptions; a file that is missing or damaged empties them all.
void LoadZoneDescriptions();
