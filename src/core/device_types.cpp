#include "core/device_types.h"

#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/versions.h"

namespace {

struct Kind {
  const char* code;
  const char* name;
};

struct Family {
  bool (*holds)(int type);
  Kind kind;
  const char* boards[4];  // one for each bit of the type
};
const Family Families[] = {
    {IsTGxType,
     {"TGx", "Gas/Electric RTU"},
     {"Compressor Board 1 A57", "Compressor Board 2 A59", "Gas Heat Board A58", "Economizer Board A56"}},
    {IsTCxType,
     {"TCx", "Electric/Electric RTU"},
     {"Compressor Board 1 A57", "Compressor Board 2 A59", "Electric Heat Board A60", "Economizer Board A56"}},
    {IsTHxType,
     {"THx", "Heat Pump RTU"},
     {"Heat Pump Board A61", nullptr, "Electric Heat Board A60", "Economizer Board A56"}},
};

const Family* FamilyOf(int type) {
  for (const Family& family : Families)
    if (family.holds(type)) return &family;
  return nullptr;
}

// A thermostat control tells in its status which equipment it runs.
Kind ThermostatKind(Address unit) {
  if (GetDataLevel(unit) != StatusKnown) return {"NTC", ""};
  const int equipment = GetUnitByte(unit, 0);
  switch (equipment & 0x03) {
    case 1:
      return {"HP1", "HP Unit (HP1 Type)"};
    case 2:
      return {"HP2", "HP Unit (HP2 Type)"};
    case 3:
      return {"GHT", "Gas/Electric Unit"};
  }
  return equipment & 0x3C ? Kind{"EHT", "Electric/Electric Unit"} : Kind{"AHU", "Air Handler Unit"};
}

Kind KindOf(int type, Address unit) {
  if (const Family* family = FamilyOf(type)) return family->kind;
  if (type == NTCType) return ThermostatKind(unit);
  if (type == BCType) return {"BC ", "Building Controller"};
  return {"UNKNOWN OR N/A", "UNKNOWN OR N/A"};
}

const CodeText Modes[] = {
    {0, "Local Thermostat Control Mode"},
    {16, "Zone Sensor Control Mode With No Backup"},
    {17, "Zone Sensor Control Mode With Local Thermostat Backup"},
    {18, "Zone Sensor Control Mode With Return Air Sensor Backup"},
    {32, "Return Air Sensor Control Backup Mode"},
    {33, "Return Air Sensor Control Mode with no Local Thermostat backup"},
    {128, "Remote Demand Control Mode with no backup"},
    {129, "Remote Demand Control Mode with Local Thermostat backup"},
    {130, "Remote Demand Control Mode with Return Air Sensor backup"},
    {131, "Remote Demand Control Mode with Room Sensor backup"},
    {144, "Cool Thermal Storage Control Mode"},
    {160, "Direct Digital Control Mode with no backup"},
    {161, "Direct Digital Control Mode with Local Thermostat backup"},
    {162, "Direct Digital Control Mode with Return Air Sensor backup"},
    {163, "Direct Digital Control Mode with Room Air Sensor backup"},
    {176, "Air Handler Mode"},
    {208, "Remote Test Mode"},
    {209, "Remote Standby Mode"},
    {240, "Manufacturing Test Mode"},
};

struct ExpansionLine {
  const PerUnit<bool>& present;
  const char* name;
};
const ExpansionLine ExpansionLines[] = {
    {SiccavelBoardPresent, "Siccavel Board A67"},
    {VAVBoardPresent, "VAV Board A133"},
    {GPBoardPresent, "GP Board A133"},
    {MGVBoardPresent, "MGV Board A133"},
};

QString Line(const char* text) { return QLatin1String(text) + QLatin1Char('\n'); }

// Empty when the type names a board that its family doesn't have.
QString RooftopBoards(const Family& family, int type) {
  QString lines = Line("Main Board A55");
  for (int bit = 0; bit < 4; ++bit) {
    if (!(type & (1 << bit))) continue;
    if (!family.boards[bit]) return {};
    lines += Line(family.boards[bit]);
  }
  return lines;
}

}  // namespace

bool HasShortStatus(Address unit) {
  const int type = GetDeviceType(unit);
  return type != NTCType && type != BCType && !IsFrom(unit, FirstWith::AlarmPointerInStatus);
}

QString GetDeviceClassName(int type) {
  if (IsVRXType(type)) return "VRX";
  if (type == NTCType) return "NTC";
  return type == BCType ? "BC " : "N/A";
}

QString GetUnitTypeCode(int type, Address unit) { return KindOf(type, unit).code; }
QString GetUnitTypeName(int type, Address unit) { return KindOf(type, unit).name; }

QString GetSystemModeName(int mode) { return TextOfCode(Modes, mode, "Unknown System Operational Mode"); }

QString GetBoardNames(int type, Address unit) {
  const Family* family = FamilyOf(type);
  QString lines = family ? RooftopBoards(*family, type) : QString();
  if (type == NTCType) {
    lines = Line("NTC Board A113");
  } else if (lines.isEmpty()) {
    lines = Line("Device Type not found");
  }
  for (const ExpansionLine& line : ExpansionLines)
    if (line.present[unit]) lines += Line(line.name);
  return lines;
}
