// No acknowledgement of a command is counted on, and polls notice a dead one late or never. This asks a
// device whether it is there, and twice more while no answer comes.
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

  // Only its own answer ends it. All else may be older than the question, and shows after three tries that
  // the device is there.
  void Start(const Frame& question);
  void AskWhoItIs(Address unit);  // its type and version, which the tables hold when it has answered
  void Stop();
  bool IsRunning() const { return tick_.Enabled(); }
  Outcome Result() const { return outcome_; }  // of the last one, when it has ended

 private:
  void Ask(const Frame& question);
  void OnTick();
  void OnFrame(const Frame& frame);
  void End(Outcome outcome);

  Frame question_;
  Address toIdentify_ = 0;
  Receipt receipt_;
  int unanswered_ = 0;
  bool isThere_ = false;  // it has said something since it was asked
  qint64 tryBeganAt_ = 0;
  Outcome outcome_ = NotAsked;
  Timer tick_;
};

// These run the event loop until they know, or until the system ends the program.
RollCall::Outcome CallDevice(const Frame& question);
RollCall::Outcome AskWhoItIs(Address unit);

struct Attendance {
  QList<Address> offline;
  bool allAsked = true;

  bool AllAnswered() const { return allAsked && offline.isEmpty(); }
  QString OfflineText() const;  // "Controller 5 is offline."
};
Attendance CallControllers(const QList<Address>& units);
