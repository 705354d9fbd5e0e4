#include "orva/editor/parameter_edit.h"

#include <algorithm>
#include <cmath>

#include "core/temperature.h"
#include "core/text_helpers.h"
#include "orva/values/code_codec.h"
#include "orva/values/orva_tables.h"
#include "orva/values/orva_value.h"
#include "orva/values/shown_value.h"

namespace {

constexpr int LargeStepsInRange = 5;
constexpr int MostOptionLines = 21;
constexpr int HundredthsInQuarter = 25;

int NearestQuarter(int hundredths) {
  return static_cast<int>(RoundHalfEven(hundredths / double(HundredthsInQuarter))) * HundredthsInQuarter;
}

QString CountText(int count) { return QString::number(count) + " counts"; }

QString ReadingText(const CountReading& reading, int count) {
  const QString code = QChar(reading.code);
  const double value = ConvertOrvaRawToValue(code, count) / reading.divisor;
  return OrvaValueText(RoundHalfEven(value, reading.decimals)) + ' ' + GetOrvaUnitText(code);
}

}  // namespace

std::optional<ParameterEdit> ParameterEdit::Begin(const WorkingSet& set, OrvaNumber number) {
  const OrvaRow& row = OrvaTables(set.Owner()).Row(number);
  const std::optional<int> stored = set.Raw(number);
  if (!stored || !row.IsUsed()) return std::nullopt;
  return ParameterEdit(set, row, *stored);
}

ParameterEdit::ParameterEdit(const WorkingSet& set, const OrvaRow& row, int stored)
    : owner_(set.Owner()),
      row_(&row),
      setup_(&EditSetupOf(row.place, owner_.version)),
      hundredths_(IsHeldInHundredths(row.place, owner_.version)) {
  // Where a limit follows a parameter that hasn't come, only the stored value is sure to be within it.
  const Limit sure = Exact(row.place);
  minimum_ = PositionOf(FirstKnown(setup_->minimum, set.IsComplete() ? TableMinimum() : sure).Of(set, row));
  maximum_ = PositionOf(FirstKnown(setup_->maximum, set.IsComplete() ? TableMaximum() : sure).Of(set, row));
  Rest(stored);
  if (setup_->opensWhole) {
    // Rounding alone, of the value or of a limit, must not make a sound value look wrong.
    const int exact = position_;
    position_ = PositionOf(Whole(row.place).Of(set, row));
    if (IsOutsideLimits()) position_ = exact;
  }
}

bool ParameterEdit::BelongsTo(const WorkingSet& set) const {
  return set.Owner() == owner_ && set.Raw(row_->place) == stored_;
}

int ParameterEdit::PositionOf(double value) const {
  const double position = RoundHalfEven(hundredths_ ? value * 100 : value);
  return static_cast<int>(std::fmin(std::fmax(position, -32768), 32767));
}

// A zone device's bar goes from one count to the next.
int ParameterEdit::SmallStep() const {
  if (!IsOfZoneDevice()) return 1;
  if (hundredths_) return HundredthsInQuarter;
  const double ofOneCount = OrvaValue(*row_, owner_.version, 1) - OrvaValue(*row_, owner_.version, 0);
  return std::max(1, PositionOf(std::abs(ofOneCount)));
}

int ParameterEdit::LargeStep() const {
  if (IsOfZoneDevice()) return SmallStep();
  const double step = RoundHalfEven(std::abs(maximum_ - minimum_) / double(LargeStepsInRange));
  return std::max(1, static_cast<int>(step));
}

int ParameterEdit::BarPosition() const {
  return std::clamp(position_, std::min(minimum_, maximum_), std::max(minimum_, maximum_));
}

bool ParameterEdit::MoveTo(int position) {
  if (position < std::min(minimum_, maximum_) || position > std::max(minimum_, maximum_)) return false;
  position_ = position;
  moved_ = true;
  return true;
}

bool ParameterEdit::MoveToDefault() { return MoveTo(PositionOf(row_->DefaultValue)); }

void ParameterEdit::Rest(int stored) {
  stored_ = stored;
  position_ = PositionOf(OrvaValue(*row_, owner_.version, stored));
  moved_ = false;
}

std::optional<quint8> ParameterEdit::Raw() const {
  return moved_ ? DisplayCount(*row_, owner_.version, position_) : static_cast<quint8>(stored_);
}

QString ParameterEdit::NumberText(int position, bool celsius) const {
  const double value = hundredths_ ? position / 100.0 : position;
  if (!celsius) return OrvaValueText(value);
  if (!IsTemperatureDifference(*row_, owner_.version)) return QString::number(FahrenheitToCelsius(position));
  return OrvaValueText(RoundHalfEven(value / 2, 2));  // as in the list
}

EditLabels ParameterEdit::Labels(const QString& temperatureUnit) const {
  const bool counts = !setup_->readings.isEmpty();
  const bool converts = temperatureUnit == "C" && row_->Units.startsWith("deg") && !counts;
  // Gas and electric heat are listed in deg F, and open so.
  const bool celsiusLimits = converts && row_->place.block != 2 && row_->place.block != 3;
  const bool celsius = moved_ ? converts : celsiusLimits;
  const int shown = hundredths_ && moved_ ? NearestQuarter(position_) : position_;
  const QString unit = counts ? "counts" : celsius ? "deg.C" : row_->Units;
  const std::optional<quint8> raw = Raw();

  EditLabels labels{NumberText(minimum_, celsiusLimits),
                    NumberText(maximum_, celsiusLimits),
                    NumberText(shown, celsius) + (IsOfZoneDevice() ? QString() : ' ' + unit),
                    raw ? CountText(*raw) : QString(),
                    {}};
  if (raw) {
    for (const CountReading& reading : setup_->readings) labels.readings << ReadingText(reading, *raw);
  }
  return labels;
}

QString ParameterEdit::Description() const {
  return row_->IsOption() && !IsOfZoneDevice() ? OptionLines(row_->Description, row_->place.block)
                                               : row_->Description;
}

QString OptionLines(const QString& description, int block) {
  QString lines = description;
  qsizetype colon = -1, lastBreak = -1;
  for (int option = 0; option < MostOptionLines; ++option) {
    colon = description.indexOf(':', colon + 1);
    if (colon < 0) break;
    qsizetype blank = colon - 2;
    if ((block == 7 || block == 9) && blank >= 0 && description[blank] != ' ') --blank;
    if (blank > lastBreak) lines[lastBreak = blank] = '\n';
  }
  return lines;
}
