#include "network_view/zone_descriptions.h"

#include "core/device_types.h"
#include "core/network_files.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "network_view/found_units.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"

namespace {

using Descriptions = PerUnit<PerZone<QString>>;

const QString Title = "Edit Descriptions";

Descriptions untouched;  // ZoneDescriptions without what the user has typed since it was read or written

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
  return HasZonesToDescribe(unit) ? PresentSlots(unit) : QList<int>{0};
}

QString SensorName(Address unit, int slot, int zone) {
  return (RunsZoning(unit, slot) ? "CSZ " : "CS ") + FormatNumber(zone, "00");
}

// False when the file is there and can't be read.
bool TakeStoredDescriptions() {
  const std::optional<Descriptions> stored = ReadDescriptions();
  if (!stored) return false;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    for (int slot = 0; slot < UnitsInBlock; ++slot) {
      const QString& text = (*stored)[unit][slot];
      if (!text.isEmpty() && ZoneDescriptions[unit][slot] == untouched[unit][slot])
        ZoneDescriptions[unit][slot] = untouched[unit][slot] = text;
    }
  }
  return true;
}

// Asks once, with the first description that would lose a letter.
bool MayLoseLetters() {
  for (const auto& ofUnit : ZoneDescriptions) {
    for (const QString& text : ofUnit) {
      if (AsStored(text) == text) continue;
      const QString question =
          "The file cannot keep every letter: \"%1\" would become \"%2\".\nDo you want to save the "
          "descriptions so?";
      return ShowMessage(question.arg(text, AsStored(text)), Title, MessageIcon::Question, Buttons::YesNo) ==
             Answer::Yes;
    }
  }
  return true;
}

bool WriteDescriptions() {
  RecordWriter file;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    const QList<int> inUse = SlotsInUse(unit);
    for (int slot = 0; slot < UnitsInBlock; ++slot) {
      const QString& text = ZoneDescriptions[unit][slot];
      if (text.isEmpty() && !inUse.contains(slot)) continue;
      file << unit << slot + 1 << FitForDescription(text);
      file.EndLine();
    }
  }
  return WriteTextFile(FileToWrite(ZoneDescriptionFile(NetworkName)), file.Text());
}

}  // namespace

void LoadZoneDescriptions() { ZoneDescriptions = untouched = ReadDescriptions().value_or(Descriptions()); }

bool StoreZoneDescriptions() {
  if (!MayLoseLetters()) return false;
  if (!TakeStoredDescriptions() || !WriteDescriptions()) {
    ShowMessage("The descriptions of " + NetworkName + " could not be saved.", Title, MessageIcon::Error);
    return false;
  }
  LoadZoneDescriptions();
  return true;
}

void JoinZoneDescriptions() {
  if (!NetworkKeepsFiles()) return;
  TakeStoredDescriptions();
  if (ZoneDescriptions != ReadDescriptions().value_or(untouched)) StoreZoneDescriptions();
}

bool HasZonesToDescribe(Address unit) {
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
