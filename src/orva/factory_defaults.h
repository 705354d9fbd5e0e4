// Makes a controller load its factory defaults, and asks it every second until it says that it has, or
// refuses. One that doesn't know the question counts as silent.
#pragma once

#include <QObject>

#include "bus/line/receipt.h"
#include "core/address.h"
#include "platform/timer.h"

class FactoryDefaults : public QObject {
  Q_OBJECT

 public:
  enum class Outcome { Loaded, Refused, NoAnswer };

  FactoryDefaults();

  // The unit is flagged for its reset unless it refuses, and its blocks are forgotten. Does nothing while it
  // runs.
  void Start(Address unit);
  void Abandon();  // without an outcome
  bool IsRunning() const { return unit_ != 0; }
  Address Unit() const { return unit_; }  // 0 unless it runs
  void WaitForEnd() const;

 signals:
  void Ended(Address unit, Outcome outcome);  // it may come inside a signal of the bus

 private:
  void AskState();
  void End(Outcome outcome);

  Address unit_ = 0;
  bool flaggedBefore_ = false;
  Receipt command_, firstQuestion_;
  Timer WaitForTransferDefaults_;
  Timer patience_;
};
