#include "bc_setup/bc_neighbours.h"

#include "core/device_types.h"
#include "core/unit_tables.h"

Address AddressOfPlace(Address controller, int place) {
  return (controller - FirstUnit) / UnitsInBlock * UnitsInBlock + place;
}

QString AddressText(Address unit) { return QString::number(unit).rightJustified(2, '0'); }

QList<BCUnit> UnitsAround(Address controller) {
  QList<BCUnit> units;
  for (int place = 1; place <= UnitsInBlock; ++place) {
    const Address unit = AddressOfPlace(controller, place);
    const int type = GetDeviceType(unit);
    if (UnitPresent[unit] && type != BCType)
      units.append({place, AddressText(unit) + ' ' + GetDeviceClassName(type)});
  }
  return units;
}

QList<Address> OtherControllersAround(Address controller) {
  QList<Address> others;
  for (int place = 1; place <= UnitsInBlock; ++place) {
    const Address other = AddressOfPlace(controller, place);
    if (other != controller && GetDeviceType(other) == BCType) others << other;
  }
  return others;
}

void NoteBCHolds(Address controller, const BCConfig& uploaded) {
  for (int block = 0; block < BC::Blocks; ++block)
    StoreBytes(AllBCBlocks[controller][block], uploaded.Block(block));
}

bool IsHeldByAnother(Address controller, BC::Action action, int place) {
  return std::ranges::any_of(OtherControllersAround(controller), [&](Address other) {
    BCConfig theirs;
    theirs.SetBlock(BC::ActionsBlock, AllBCBlocks[other][BC::ActionsBlock]);
    return theirs[BC::UnitTakes(action, place)] != 0;
  });
}
