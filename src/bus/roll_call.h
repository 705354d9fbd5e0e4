// No acknowledgement of a command is counted on, and polls notice a dead one late or never. This asks a
// device whether it is there: one question, and twice more while it stays silent. Whatever it says counts as
// its answer.
#pragma once

#include <QObject>

#include "bus/line/frame.h"
#include "bus/line/receipt.h"
#include "platform/timer.h"

class RollCall : public QObject {
 public:
  enum Outcome { Answered, Silent, NotAsked };  // the last: the link was lost, or the bus was never free

  RollCall();
  ~RollCall() override { Stop(); }

  void Start(const Frame& question);  // one that the device is known to answer
  void Stop();
  bool IsRunning() const { return tick_.Enabled(); }
  Outcome Result() const { return outcome_; }  // of the last one, when it has ended

 private:
  void OnTick();
  void End(Outcome outcome);

  Frame question_;
  Receipt receipt_;
  int unanswered_ = 0;
  qint64 tryBeganAt_ = 0;
  Outcome outcome_ = NotAsked;
  Timer tick_;
};

// These run the event loop until they know, or until the system ends the program.
RollCall::Outcome CallDevice(const Frame& question);

struct Attendance {
  QList<Address> offline;
  bool allAsked = true;

  bool AllAnswered() const { return allAsked && offline.isEmpty(); }
  QString OfflineText() const;  // "Controller 5 is offline."
};
Attendance CallControllers(const QList<Address>& units);
