// Keeps the addresses at which a network's devices were found, so that the next connection asks only those.
#pragma once

// A network without a name, and a single controller, leave nothing on the disk.
bool NetworkKeepsFiles();

// Not for a network without a name, and never fewer addresses than are stored.
void StorePollList();
