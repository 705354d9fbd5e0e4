#include "zone_devices/form/setting_values.h"

#include <bit>

#include "core/shared_state.h"
#include "core/temperature.h"
#include "core/text_helpers.h"
#include "orva/values/orva_tables.h"
#include "orva/values/zone_codecs.h"

namespace {

int Whole(double value) { return static_cast<int>(RoundHalfEven(value)); }

int LowestBit(const Setting& setting) { return std::countr_zero(static_cast<unsigned>(setting.mask)); }

const OrvaRow& RowOf(const WorkingSet& set, const Setting& setting) {
  return OrvaTables(set.Owner()).Row(setting.place);
}

float ValueOf(const OrvaRow& row, int raw) {
  return row.place.block == SensorBlock ? ConvertCSOrvaRawToValue(row, raw)
                                        : ConvertZLOrvaRawToValue(row, raw);
}

}  // namespace

QString PlainNumber(double value) { return value == 0 ? "0" : QString::number(value, 'g', 7); }

std::optional<int> RawOf(const WorkingSet& set, const Setting& setting) {
  const std::optional<int> byte = set.Raw(setting.place);
  if (!byte) return std::nullopt;
  return (*byte & setting.mask) >> LowestBit(setting);
}

void PutRaw(WorkingSet& set, const Setting& setting, int raw) {
  const int others = set.Raw(setting.place).value_or(0) & ~setting.mask;
  set.SetRaw(setting.place, others | (raw << LowestBit(setting) & setting.mask));
}

bool IsSwitchedOff(const WorkingSet& set, const Setting& setting) {
  return setting.off && RawOf(set, setting) == setting.off->raw;
}

QString ValueText(const WorkingSet& set, const Setting& bar, int raw) {
  if (bar.form == Setting::Level) return QString::number(raw);
  if (bar.form == Setting::Votes) return QString("%1 votes").arg(raw);
  const OrvaRow& row = RowOf(set, bar);
  if (!row.IsUsed()) return QString("%1 counts").arg(raw);
  const float value = ValueOf(row, raw);
  if (bar.form == Setting::Scaled || TemperatureUnit != "C") return PlainNumber(value) + ' ' + row.Units;
  const bool difference = bar.form == Setting::Difference;
  return PlainNumber(difference ? RoundHalfEven(value / 2, 2) : FahrenheitToCelsius(Whole(value))) + " deg.C";
}

bool IsScaleAssumed(const WorkingSet& set, const Setting& setting) {
  return setting.IsBar() && RowOf(set, setting).IsScaleAssumed();
}

BarEnds EndsOf(const WorkingSet& set, const Setting& bar) {
  const OrvaRow& row = RowOf(set, bar);
  if (bar.limits == Setting::HundredthsOfTable) return {Whole(100 * row.MinValue), Whole(100 * row.MaxValue)};
  if (bar.limits == Setting::CountsOfTable) return {Whole(row.MinCount), Whole(row.MaxCount)};
  if (!bar.floorByte) return {bar.low, bar.high};
  const int floor = set.Raw(OrvaNumber::OfByte(bar.place.block, *bar.floorByte)).value_or(bar.low);
  return {std::min(floor, bar.high), bar.high};
}

int PositionOf(const WorkingSet& set, const Setting& bar, int raw) {
  return bar.limits == Setting::HundredthsOfTable ? Whole(100 * ValueOf(RowOf(set, bar), raw)) : raw;
}

std::optional<int> RawAt(const WorkingSet& set, const Setting& bar, int position) {
  std::optional<int> raw = position;
  if (bar.limits == Setting::HundredthsOfTable) {
    const int snapped = bar.smallStep * Whole(static_cast<double>(position) / bar.smallStep);
    raw = ConvertCSOrvaValueToRaw(RowOf(set, bar), snapped / 100.0f);
  }
  return raw >= 0 && raw <= 255 ? raw : std::nullopt;
}

void KeepAboveFloor(WorkingSet& set, const Setting& moved, const QList<Setting>& others) {
  for (const Setting& other : others) {
    if (other.place.block != moved.place.block || other.floorByte != moved.place.Byte()) continue;
    const int floor = EndsOf(set, other).low;
    if (RawOf(set, other) < floor) PutRaw(set, other, floor);
  }
}

int ShownFlags(const Setting& flags, int raw) {
  for (int bit = 0; bit < flags.choices.size(); ++bit)
    if (raw & 1 << bit) raw &= ~flags.choices[bit].beats;
  return raw;
}

bool MayChangeFlag(const Setting& flags, int raw, int bit) {
  const int shown = ShownFlags(flags, raw);
  const bool wouldBeBeaten = !(ShownFlags(flags, shown | 1 << bit) & 1 << bit);
  return !flags.choices[bit].locked && !wouldBeBeaten && !(shown & flags.choices[bit].beats);
}

// What a flag has hidden doesn't come to light when it goes.
int WithFlag(const Setting& flags, int raw, int bit, bool on) {
  return (raw & ~(1 << bit) & ~flags.choices[bit].beats) | on << bit;
}

WorkingSet WithDefaults(WorkingSet set, const QList<Section>& sections) {
  for (const Section& section : sections) {
    for (const Setting& setting : section.settings) {
      for (int slot = 0; slot < (setting.bytesPerZone ? UnitsInBlock : 1); ++slot)
        PutRaw(set, setting.OfZone(slot), setting.standard);
    }
  }
  return set;
}
