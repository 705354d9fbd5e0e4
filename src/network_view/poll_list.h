// Keeps the addresses at which a network's devices were found, so that the next connection asks only those.
#pragma once

// Not for a network without a name, and never fewer addresses than are stored.
void StorePollList();
