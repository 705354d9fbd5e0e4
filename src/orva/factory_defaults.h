// Makes a controller load its factory defaults, and asks it every second until it says that it has, or
// refuses. One that doesn't know the question counts as silent.
#pragma once

#include <QObject>

#include "bus/line/receipt.h"
#include "bus/roll_call.h"
#include "orva/values/orva_device.h"
#include "platform/timer.h"

inline QString DefaultsNotToldText(Address unit) {
  return QString("Controller %1 was not told to load its factory defaults.").arg(unit);
}

class FactoryDefaults : public QObject {
  Q_OBJECT

 public:
  enum class Outcome { Loaded, Refused, NoAnswer, NotTold };

  FactoryDefaults();

  // Tells nobody else who has the controller's address now. Does nothing while it runs.
  void Start(const OrvaDevice& controller);
  void Abandon();  // without an outcome
  bool IsRunning() const { return Unit() != 0; }
  bool IsTold() const { return command_.has_value(); }
  Address Unit() const { return controller_.unit; }  // 0 unless it runs
  void WaitForEnd() const;

 signals:
  // The unit is flagged for its reset unless it refuses, and its blocks are forgotten.
  void Told(Address unit);
  void Ended(Address unit, Outcome outcome);  // it may come inside a signal of the bus

 private:
  void OnTick();
  void Tell();
  void AskState();
  void End(Outcome outcome);

  OrvaDevice controller_;
  bool flaggedBefore_ = false;
  RollCall call_;  // before it is told, and when it says that it has loaded them
  bool hasLoaded_ = false;
  std::optional<Receipt> command_;
  Receipt firstQuestion_;
  Timer WaitForTransferDefaults_;
  Timer patience_;
};
