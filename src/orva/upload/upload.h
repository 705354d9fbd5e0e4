// Runs the plan of an upload and says of each target what became of it. It doesn't go by acknowledgements: a
// target is served when all its frames have left, and it has answered the calls before and behind them. A
// refusal is about one frame, and stops none of the others. Who is gone, replaced or cut off gets nothing
// more.
#pragma once

#include <QObject>

#include "bus/line/receipt.h"
#include "bus/roll_call.h"
#include "orva/upload/upload_plan.h"
#include "platform/timer.h"

// For those that get more than one frame.
inline const QString AfterRefusal = "\nWhat it has not refused takes effect.";

struct UploadResult {
  enum Failure { None, Refused, Offline, Replaced, NotSent, LinkLost, Stopped };
  struct Target {
    QString name;
    bool gotFrame = false;   // so its parameters may have changed, also when it failed
    Failure failure = None;  // the first one but a refusal
    bool IsServed() const { return failure <= Refused; }
  };
  QList<Target> targets;  // in the plan's order

  bool Succeeded() const;       // all are served, and nothing was refused
  QString RefusalText() const;  // names who refused something
  QString FailureText() const;  // a line for each other kind of failure, which names its targets
};

class Upload : public QObject {
  Q_OBJECT

 public:
  explicit Upload(QObject* parent = nullptr);

  void Start(const UploadPlan& plan);  // does nothing while one runs
  // For a window that is dismissed: no further frame is queued, and Finished comes at once.
  void Stop();
  bool IsRunning() const { return tick_.Enabled(); }

 signals:
  void StepBegan(const UploadStep& step, int percentOfAll);
  // Never inside a signal of the bus, unless Stop is called there.
  void Finished(const UploadResult& result);

 private:
  void OnTick();
  void BeginStep();
  bool FrameStillWaits();
  void OnFrameHeard(const Frame& frame);
  void Call(const OrvaDevice& target);
  void EndCall();
  void Note(int target, UploadResult::Failure failure);
  void Abandon(UploadResult::Failure failure);
  void Finish();

  UploadPlan plan_;
  UploadResult result_;
  qsizetype begun_ = 0;             // of the steps
  std::optional<Receipt> receipt_;  // of the last step's frame, until it has left or was dropped
  std::optional<RollCall> call_;    // of the last step, until its outcome is noted
  qint64 stepBeganAt_ = 0, nextStepAt_ = 0;
  Timer tick_;
};
