#include "table_rules.h"

#include <QRegularExpression>
#include <QSet>
#include <algorithm>

#include "orva/values/code_codec.h"
#include "table_files.h"

namespace {

constexpr int ZoneParameters = 176;
constexpr int MostOptions = 21;  // the editor cuts a description at so many colons

const QMap<DeviceKind, QString> Letters = {{DeviceKind::Rooftop, "cdimhstz"},
                                           {DeviceKind::Thermostat, "cdimhstz"},
                                           {DeviceKind::ComfortSensor, "abcde"},
                                           {DeviceKind::ZoneLink, "abcyz"}};

// From 5.00 the editor shows these as counts, and beside them what the count would be in several units.
const QMap<QString, QList<int>> CountRows = {{"0", {2, 3, 4, 5, 14, 15, 16, 24, 25}},
                                             {"3", {22, 23}},
                                             {"5", {17, 18}},
                                             {"6", {26}},
                                             {"7", {23, 24}},
                                             {"8", {19, 20, 21, 22, 23, 24, 25}},
                                             {"9", {2, 3, 13, 14, 24, 25}}};

bool IsOneOf(const QString& code, const QString& codes) { return code.size() == 1 && codes.contains(code); }
bool IsOption(const SourceRow& row) { return row.scale.units == "option"; }

bool NumberFits(const TableFile& file, const SourceRow& row) {
  return row.number >= 1 && row.number <= (file.OfController() ? ParametersInBlock : ZoneParameters);
}

bool BoundsBeginGroups(const TableFile& file, const SourceRow& row) {
  const auto beginsGroup = [&](const QString& version) {
    return version.isEmpty() || std::ranges::any_of(TableFiles(), [&](const TableFile& other) {
             return other.kind == file.kind && other.version == version;
           });
  };
  return beginsGroup(row.versions.from) && beginsGroup(row.versions.below);
}

// The list shows the unit of the code, the editor that of the row. That of "E" changes within a group.
bool CodeFits(const TableFile& file, const SourceRow& row) {
  if (file.GoesByCode()) return row.scale.code != "E" && GetOrvaUnitText(row.scale.code) == row.scale.units;
  return IsOneOf(row.scale.letter, IsOption(row) ? "c" : Letters[file.kind]);
}

bool FactorsDivide(const TableFile&, const SourceRow& row) {
  return row.scale.factor1 != 0 && row.scale.factor2 != 0;
}

bool TemperatureIsFahrenheit(const TableFile&, const SourceRow& row) {
  return !row.scale.units.startsWith("deg") || row.scale.units == "deg.F";
}

bool LimitsAreInOrder(const TableFile&, const SourceRow& row) {
  return std::ranges::is_sorted(QList{row.scale.min, row.min, row.standard, row.max, row.scale.max});
}

// Only rows with fractions, or of plain counts, are ever edited in hundredths.
bool HundredthsFitTheBar(const TableFile& file, const SourceRow& row) {
  const bool fractions = IsOneOf(file.CodeOf(row.scale), "NSWad");
  return !fractions || (row.min * 100 >= -32768 && row.max * 100 <= 32767);
}

bool CountRowPassesTheCount(const TableFile& file, const SourceRow& row) {
  if (!file.GoesByCode() || !CountRows.value(row.block).contains(row.number)) return true;
  return IsOneOf(row.scale.code, "012@") && row.min == 0 && row.max == 255;
}

bool TextsArePlain(const TableFile&, const SourceRow& row) {
  static const QRegularExpression unfit("[^ !#-~]");
  return !row.description.isEmpty() && !(row.name + row.description + row.options.join(' ')).contains(unfit);
}

bool OnlyOptionsHaveColons(const TableFile&, const SourceRow& row) {
  if (!IsOption(row)) return row.options.isEmpty();
  return (row.description + row.options.join(' ')).count(':') == row.options.size();
}

// But in blocks 7 and 9 the editor drops the first of two digits.
bool OptionsCanBeShown(const TableFile&, const SourceRow& row) {
  const bool twoDigits = row.block == "7" || row.block == "9";
  return row.options.size() <= MostOptions && std::ranges::all_of(row.options, [&](const QString& option) {
           return option.indexOf(':') <= (twoDigits ? 2 : 1);
         });
}

const struct {
  bool (*holds)(const TableFile& file, const SourceRow& row);
  const char* complaint;
} Rules[] = {
    {NumberFits, "the block has no parameter of this number"},
    {BoundsBeginGroups, "a version bound must be the first version of a group"},
    {CodeFits, "the scale's code or letter doesn't fit its units, or the device"},
    {FactorsDivide, "a factor of the scale is 0"},
    {TemperatureIsFahrenheit, "the units of a temperature are deg.F"},
    {LimitsAreInOrder, "min, default and max must rise, within the limits of the scale"},
    {HundredthsFitTheBar, "the limits in hundredths must fit 16 bits"},
    {CountRowPassesTheCount, "this parameter must be a count from 0 to 255"},
    {TextsArePlain, "a description is needed, and texts are ASCII without double quotes"},
    {OnlyOptionsHaveColons,
     "only the scale \"option\" has options, and its only colons follow their numbers"},
    {OptionsCanBeShown, "too many options, or a number of two digits: write them as a sentence"},
};

}  // namespace

QStringList Complaints(const TableSource& source) {
  QStringList complaints = source.complaints;
  QSet<QPair<QString, int>> filled;  // file and parameter
  for (const SourceRow& row : source.rows) {
    const auto complain = [&](const char* complaint) { complaints << row.place + ": " + complaint; };
    bool taken = false;
    for (const TableFile& file : TableFiles()) {
      if (!file.Takes(row)) continue;
      taken = true;
      if (filled.contains({file.name, row.number})) complain("another row holds for the same version");
      filled.insert({file.name, row.number});
      for (const auto& rule : Rules)
        if (!rule.holds(file, row)) complain(rule.complaint);
    }
    if (!taken) complain("no table has this block in these versions");
  }
  complaints.removeDuplicates();
  return complaints;
}
