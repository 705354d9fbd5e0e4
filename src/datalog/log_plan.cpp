#include "datalog/log_plan.h"

#include <QDir>
#include <cmath>

#include "core/text_helpers.h"
#include "platform/clock.h"

using enum TimeUnit;

namespace {

constexpr int HighestCount = 32767;

qint64 SecondsOf(TimeUnit unit) {
  constexpr qint64 Lengths[] = {1, 60, 3600, 24 * 3600, 7 * 24 * 3600};
  return Lengths[static_cast<int>(unit)];
}

std::optional<double> NumberOf(const QString& text) {
  bool isNumber = false;
  const double number = text.toDouble(&isNumber);
  return isNumber && std::isfinite(number) ? std::optional(number) : std::nullopt;
}

}  // namespace

Moment Now() { return Clock::Today().toSecsSinceEpoch(); }

Moment operator+(Moment moment, Duration duration) {
  const qint64 seconds = duration.count * SecondsOf(duration.unit);
  if (duration.unit < Days) return moment + seconds;
  const QDateTime later = QDateTime::fromSecsSinceEpoch(moment).addDays(seconds / SecondsOf(Days));
  return later.isValid() ? later.toSecsSinceEpoch() : moment + seconds;  // summer time skips an hour
}

QString LogPlan::FileOf(Address unit) const {
  return QDir(folder).filePath(baseName + "_Controller" + QString::number(unit) + ".txt");
}

qint64 SampleCount(Duration interval, Duration period) {
  if (period.unit < interval.unit) return 0;
  const qint64 step = interval.count * SecondsOf(interval.unit);
  const qint64 whole = period.count * SecondsOf(period.unit);
  if (period.unit == interval.unit || interval.unit == Days) return whole / step;
  // So many in each minute, hour or day.
  const qint64 part = SecondsOf(interval.unit == Hours ? Days : std::min(period.unit, Hours));
  return part / step * (whole / part);
}

std::optional<int> CountOf(const QString& text) {
  const double count = RoundHalfEven(NumberOf(text).value_or(0));
  return count >= 1 && count <= HighestCount ? std::optional(static_cast<int>(count)) : std::nullopt;
}

QString FaultOfCount(const QString& box, const QString& text, TimeUnit unit) {
  const QString must = "The " + box + " must be a positive number";
  const std::optional<double> number = NumberOf(text);
  if (!number) return must + ".";
  if (unit <= Minutes && (*number < 1 || *number > 60)) return must + " between 1 to 60.";
  if (*number < 1) return must + " greater than or equal to 1.";
  return CountOf(text) ? QString() : must + ".";
}

bool IsValidFileName(const QString& name) {
  return std::none_of(name.begin(), name.end(), [](QChar character) {
    return character.category() == QChar::Other_Control || QStringView(u"\\/:*?\"<>|").contains(character);
  });
}

QString BaseNameOf(const QString& fileName) {
  return fileName.size() >= 4 && fileName[fileName.size() - 4] == '.' ? fileName.chopped(4) : fileName;
}
