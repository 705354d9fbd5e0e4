// Makes a controller load its factory defaults, and asks it every second until it says that it has. One that
// refuses, or stays silent for a minute, has not confirmed it.
#pragma once

#include <QObject>

#include "bus/line/receipt.h"
#include "bus/roll_call.h"
#include "orva/values/orva_device.h"
#include "platform/timer.h"

class FactoryDefaults : public QObject {
  Q_OBJECT

 public:
  FactoryDefaults();

  // Tells nobody else who has the controller's address now. Does nothing while it runs.
  void Start(const OrvaDevice& controller);
  void GiveUp();  // it hasn't confirmed
  bool IsRunning() const { return controller_.unit != 0; }
  void WaitForEnd() const;

 signals:
  // It is flagged for its reset if it has loaded them, or has kept the parameters of an upload before. Its
  // stored blocks are forgotten. This may come inside a signal of the bus.
  void Ended(Address unit, bool loaded);

 private:
  void OnTick();
  void End(bool loaded);

  OrvaDevice controller_;
  RollCall call_;    // before it is told
  Receipt command_;  // of what it is told
  bool isRefused_ = false;
  bool neededReset_ = false;  // for an upload before
  Timer WaitForTransferDefaults_;
  Timer patience_;
};
