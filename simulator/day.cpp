#include "simulator/day.h"

#include <algorithm>
#include <cmath>

#include "platform/clock.h"

namespace {

constexpr int StepSeconds = 20, HistorySeconds = 7200;

double dayShift = 0;

double Hours(double milliseconds) { return milliseconds / 3'600'000; }
double ClockHour() { return Hours(Clock::Today().time().msecsSinceStartOfDay()); }

}  // namespace

double HourOfDay() { return std::fmod(ClockHour() + dayShift, 24); }

void StartDayAt(const QTime& time) { dayShift = Hours(time.msecsSinceStartOfDay()) - ClockHour() + 24; }

PassedTime::PassedTime() : time_(Clock::Milliseconds() - HistorySeconds * 1000) {}

void PassedTime::CatchUp(const std::function<void(double seconds, double hour)>& step) {
  const qint64 now = Clock::Milliseconds();
  const double hour = HourOfDay() + 24;
  time_ = std::max(time_, now - HistorySeconds * 1000);
  for (; now - time_ >= StepSeconds * 1000; time_ += StepSeconds * 1000)
    step(StepSeconds, std::fmod(hour - Hours(now - time_), 24));
}
