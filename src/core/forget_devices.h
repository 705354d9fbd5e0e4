// What devices have told must neither be shown for another device, nor written into one.
#pragma once

#include "core/address.h"

void ForgetDevice(Address unit);  // another one has its address now; all but its place in the network
void ForgetDevices();             // at the start of a connection, which may lead to another site
