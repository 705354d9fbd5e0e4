// The time of day in the network, and how time passes there.
#pragma once

#include <QTime>
#include <functional>

// Hours since midnight. The day can start at another time than the clock's, to see what a unit does then.
double HourOfDay();
void StartDayAt(const QTime& time);

constexpr bool IsOccupiedHour(double hour) { return hour >= 6 && hour < 19; }

// Time passes for a device only when somebody asks it. It then takes the steps that have fallen due, and at
// the first question those of its past two hours, so that it is found at work.
class PassedTime {
 public:
  PassedTime();
  void CatchUp(const std::function<void(double seconds, double hour)>& step);

 private:
  qint64 time_;  // the end of the last step
};
