// What a test changes on a device and must give back: one record for each device, written before the first
// frame that changes it, and played back however the test ends. A unit that is left in test heats and cools
// nobody.
//
// The first value that is remembered holds, since the device then reports the test's own. It also holds for
// the next test, until a status has come that is newer than the frames that gave it back. But a mode that the
// user or its master gives a unit during its test stays.
#pragma once

#include <optional>

#include "bus/line/receipt.h"
#include "core/device_types.h"
#include "core/zone_contact.h"

// The unit's page is open: whatever mode it reports, it isn't taken for a forgotten one.
void BeginTest(Address unit);

void RememberModeBeforeTest(Address unit, int testMode = RemoteTest);  // that it is about to be told
void NoteHibernation(Address unit, bool on, const Receipt& command);   // by the user
void RememberGasValveForced(Address unit);

// These give what is remembered. Nothing where the device hasn't told its own: then it mustn't be changed.
std::optional<int> RememberRHSetpoint(Address unit);  // the byte
struct Overrides {
  int ownByte, forcedOn, forcedOff;  // output 1 in the lowest bit
};
std::optional<Overrides> RememberOverrides(Address buildingController);

// The contact's road is the one that the test frame takes.
void RememberBoxForced(const ZoneContact& sensor);
void RememberDamperForced(const ZoneContact& sensor);
void RememberSensorShown(const ZoneContact& sensor);  // it is released all the same, but needn't answer

// The RH set point and the gas valve, while the test goes on.
void PutBackThermostatSettings(Address unit);

// Queues all that the devices must get back, and doesn't wait. What a later status shows not to have arrived
// is sent again; a device that isn't seen to have it all back in the end is named to the user.
void EndAllTests();

// Resets the units that are in test although nobody here tests them: another program has left them so. Also
// repeats what was to be given back and fell out of the queue.
void ResetForgottenTests();
