// Everything that devices have told, at the start of a connection: it may lead to another site, and what a
// device of the last one said must neither be shown nor written into a device of this one.
#pragma once

void ForgetDevices();
