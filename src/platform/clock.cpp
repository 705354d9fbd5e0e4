#include "platform/clock.h"

#include <QCoreApplication>
#include <QElapsedTimer>
#include <QThread>
#include <QTimer>
#include <ctime>
#include <map>
#include <optional>

#include "platform/program/program_end.h"

namespace {

struct Alarms {
  using Key = std::pair<qint64, Clock::AlarmId>;  // due time, then the order of setting
  std::map<Key, Clock::Task> waiting;
  std::map<Clock::AlarmId, qint64> dueTimes;
  Clock::AlarmId lastId = 0;
  QTimer* wakeUp = nullptr;  // of the real clock
  qint64 simulatedNow = 0;
  std::optional<QDateTime> simulatedStart;
  qint64 simulatedSetting = 0;  // seconds
  int waitDepth = 0;
  int outermostLoopLevel = 1;
};

// Never destroyed, since timers that live as long as the program still cancel their alarms at its end.
Alarms& TheAlarms() {
  static Alarms& alarms = *new Alarms;
  return alarms;
}

// Takes out the first alarm that is due by the given time; an empty task when there is none.
Clock::Task TakeDue(qint64 time) {
  auto& alarms = TheAlarms();
  const auto first = alarms.waiting.begin();
  if (first == alarms.waiting.end() || first->first.first > time) return {};
  Clock::Task task = std::move(first->second);
  alarms.dueTimes.erase(first->first.second);
  alarms.waiting.erase(first);
  return task;
}

void ArmWakeUp();

// One alarm for each event, with the next one armed before: a task that waits holds up no other.
void OnWakeUp() {
  const Clock::Task task = TakeDue(Clock::Milliseconds());
  ArmWakeUp();
  if (task) task();
}

void ArmWakeUp() {
  auto& alarms = TheAlarms();
  if (alarms.simulatedStart || !QCoreApplication::instance()) return;
  if (!alarms.wakeUp) {
    alarms.wakeUp = new QTimer(QCoreApplication::instance());
    alarms.wakeUp->setSingleShot(true);
    alarms.wakeUp->setTimerType(Qt::PreciseTimer);
    QObject::connect(alarms.wakeUp, &QTimer::timeout, &OnWakeUp);
  }
  if (alarms.waiting.empty()) {
    alarms.wakeUp->stop();
  } else {
    const qint64 distance = alarms.waiting.begin()->first.first - Clock::Milliseconds();
    alarms.wakeUp->start(static_cast<int>(std::max<qint64>(0, distance)));
  }
}

// Moves the simulated time on to the next alarm and runs it, or to the end when none is due before.
void StepSimulated(qint64 end) {
  auto& alarms = TheAlarms();
  QCoreApplication::processEvents();
  if (alarms.simulatedNow >= end) return;
  const bool due = !alarms.waiting.empty() && alarms.waiting.begin()->first.first <= end;
  const qint64 next = due ? alarms.waiting.begin()->first.first : end;
  alarms.simulatedNow = std::max(alarms.simulatedNow, next);
  if (const Clock::Task task = due ? TakeDue(next) : Clock::Task()) task();
}

qint64 MillisecondsWithSleep() {
#ifdef CLOCK_BOOTTIME
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return time.tv_sec * qint64{1000} + time.tv_nsec / 1'000'000;
#else
  return Clock::Milliseconds();  // it counts the sleep there
#endif
}

}  // namespace

qint64 Clock::Milliseconds() {
  if (TheAlarms().simulatedStart) return TheAlarms().simulatedNow;
  static const QElapsedTimer timer = [] {
    QElapsedTimer started;
    started.start();
    return started;
  }();
  return timer.elapsed();
}

QDateTime Clock::Today() {
  const auto& start = TheAlarms().simulatedStart;
  return start ? start->addMSecs(TheAlarms().simulatedNow) : QDateTime::currentDateTime();
}

qint64 Clock::SteadySeconds() {
  if (IsSimulated()) return Today().toSecsSinceEpoch() - TheAlarms().simulatedSetting;
  static const qint64 origin = QDateTime::currentMSecsSinceEpoch() - MillisecondsWithSleep();
  return (origin + MillisecondsWithSleep()) / 1000;
}

Clock::AlarmId Clock::After(int milliseconds, Task task) {
  auto& alarms = TheAlarms();
  const AlarmId id = ++alarms.lastId;
  const qint64 due = Milliseconds() + std::max(0, milliseconds);
  alarms.waiting.emplace(Alarms::Key{due, id}, std::move(task));
  alarms.dueTimes.emplace(id, due);
  ArmWakeUp();
  return id;
}

void Clock::Cancel(AlarmId alarm) {
  auto& alarms = TheAlarms();
  const auto due = alarms.dueTimes.find(alarm);
  if (due == alarms.dueTimes.end()) return;
  alarms.waiting.erase({due->second, alarm});
  alarms.dueTimes.erase(due);
  ArmWakeUp();
}

void Clock::Simulate(const QDateTime& start) { TheAlarms().simulatedStart = start; }

bool Clock::IsSimulated() { return TheAlarms().simulatedStart.has_value(); }

void Clock::SimulateSetting(int secondsForward) {
  SimulateSleep(secondsForward);
  TheAlarms().simulatedSetting += secondsForward;
}

void Clock::SimulateSleep(int seconds) { Simulate(TheAlarms().simulatedStart->addSecs(seconds)); }

void Clock::Run(int milliseconds) {
  const qint64 end = Milliseconds() + milliseconds;
  do StepSimulated(end);
  while (Milliseconds() < end);
  // What is due just now belongs to this run as well.
  while (const Task task = TakeDue(end)) task();
  QCoreApplication::processEvents();
}

bool WaitUntil(const std::function<bool()>& condition, int milliseconds) {
  auto& alarms = TheAlarms();
  const qint64 end = Clock::Milliseconds() + milliseconds;
  const Clock::AlarmId wakeUp = Clock::After(milliseconds, [] {});
  ++alarms.waitDepth;
  bool met = false;
  while (!ProgramHasEnded() && !(met = condition()) && Clock::Milliseconds() < end) {
    if (Clock::IsSimulated()) {
      StepSimulated(end);
    } else {
      QCoreApplication::processEvents(QEventLoop::AllEvents | QEventLoop::WaitForMoreEvents);
    }
  }
  --alarms.waitDepth;
  Clock::Cancel(wakeUp);
  return met;
}

void WaitMilliseconds(int milliseconds) {
  if (milliseconds > 0) WaitUntil([] { return false; }, milliseconds);
}

void WaitHalfSecond() { WaitMilliseconds(500); }
void WaitSeconds(double seconds) { WaitMilliseconds(static_cast<int>(seconds * 1000)); }
void Pause(int seconds) { WaitMilliseconds(seconds * 1000); }

void ProcessEvents() {
  ++TheAlarms().waitDepth;  // whoever calls this is still on the stack
  QCoreApplication::processEvents();
  --TheAlarms().waitDepth;
}

bool IsOutermostEventLoop() {
  return TheAlarms().waitDepth == 0 &&
         QThread::currentThread()->loopLevel() <= TheAlarms().outermostLoopLevel;
}
