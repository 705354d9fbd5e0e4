#include "network_view/zone_descriptions.h"

#include "core/device_types.h"
#include "core/network_files.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "platform/program_files.h"
#include "platform/text_file.h"

namespace {

using Descriptions = PerUnit<PerZone<QString>>;

constexpr ZoneRule AsDescribed{.needsLinkBit = true, .needsStatusBlocks = true, .linkBeforeOwnSensor = true};

// Nothing for a file that is there and can't be read.
std::optional<Descriptions> ReadDescriptions() {
  const QString path = FileToRead(ZoneDescriptionFile(NetworkName));
  const std::optional<QString> text = path.isEmpty() ? QString() : ReadTextFile(path);
  if (!text) return std::nullopt;
  Descriptions descriptions;
  for (const QString& line : text->split('\n')) {
    RecordReader record(line);
    const Address unit = record.NextNumber();
    const int zone = record.NextNumber();
    if (IsUnitAddress(unit) && zone >= 1 && zone <= UnitsInBlock && !record.AtEnd())
      descriptions[unit][zone - 1] = record.Next();
  }
  return descriptions;
}

// These get a line also while their description is empty.
QList<int> SlotsInUse(Address unit) {
  if (!UnitPresent[unit]) return {};
  return HasNumberedZones(unit) ? PresentSlots(unit) : QList<int>{0};
}

QString SensorName(Address unit, int slot, int zone) {
  return (RunsZoning(unit, slot) ? "CSZ " : "CS ") + FormatNumber(zone, "00");
}

}  // namespace

void LoadZoneDescriptions() { ZoneDescriptions = ReadDescriptions().value_or(Descriptions()); }

bool StoreZoneDescriptions() {
  const std::optional<Descriptions> stored = ReadDescriptions();
  if (!stored) return false;
  RecordWriter file;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    const QList<int> inUse = SlotsInUse(unit);
    for (int slot = 0; slot < UnitsInBlock; ++slot) {
      QString text = ZoneDescriptions[unit][slot];
      if (!inUse.contains(slot)) {
        if (text.isEmpty()) text = (*stored)[unit][slot];
        if (text.isEmpty()) continue;
      }
      file << unit << slot + 1 << FitForDescription(text);
      file.EndLine();
    }
  }
  return WriteTextFile(FileToWrite(ZoneDescriptionFile(NetworkName)), file.Text());
}

bool HasNumberedZones(Address unit) {
  const int type = GetDeviceType(unit);
  return IsControllerType(type) && type != BCType && ZonesOf(unit, AsDescribed) == Zones::Numbered;
}

QList<DescribedZone> DescribedZonesOf(Address unit) {
  const int type = GetDeviceType(unit);
  if (type == BCType) return {DescribedZone()};
  if (!IsControllerType(type)) return {};
  const Zones zones = ZonesOf(unit, AsDescribed);
  if (zones == Zones::None) return {{0, "ZON 01"}};
  if (zones == Zones::OwnSensor) return {{0, SensorName(unit, OwnSensorSlot(unit), 1)}};
  QList<DescribedZone> numbered;
  for (const int slot : PresentSlots(unit)) numbered.append({slot, SensorName(unit, slot, slot + 1)});
  return numbered;
}

QString FitForDescription(QString text) {
  for (QChar& character : text) {
    if (character == '"') character = '\'';
    if (character < ' ') character = ' ';
  }
  return text;
}
