// The devices that a building controller has to do with: those of its own block of 31 addresses. Its
// configuration names a unit by its place in that block, 1 to 31.
#pragma once

#include <QList>
#include <QString>

#include "bc_setup/bc_config.h"

Address AddressOfPlace(Address controller, int place);
QString AddressText(Address unit);  // "07"

struct BCUnit {
  int place;
  QString text;  // "07 VRX"
};
QList<BCUnit> UnitsAround(Address controller);  // those that are present, by rising address

QList<Address> OtherControllersAround(Address controller);

// By what the others said or were sent last. One that never answered holds no unit.
void NoteBCHolds(Address controller, const BCConfig& uploaded);  // it can't say so itself while it starts
bool IsHeldByAnother(Address controller, BC::Action action, int place);
