// Gets a row of answers from a device for a window: each question goes out half a second after the answer to
// the one before, in place of the questions that still wait in the high queue then.
//
//   download_.Start({BlockQuestion(unit, 4), ...});
//
// What the answers say comes by BusEvents and is stored before Answered. The window drops the download when
// it closes, or when the user goes elsewhere.
#pragma once

#include <QList>
#include <QObject>

#include "bus/messages.h"
#include "platform/timer.h"

inline Frame Question(Address receiver, int group, int command, const QByteArray& data = {}) {
  return {receiver, group, command, OwnAddress, data};
}

class Download : public QObject {
  Q_OBJECT

 public:
  static constexpr int LongestWaitForBus = 30'000;  // some master may never lend it

  explicit Download(QObject* parent = nullptr);
  ~Download() override;

  void Start(const QList<Frame>& questions);  // in place of what was being downloaded
  void Append(const Frame& question);         // behind those that are left
  void Repeat();                              // asks again for what didn't come
  void Skip();                                // goes on without it
  void Stop();

  bool IsRunning() const { return !questions_.isEmpty(); }
  // After a time-out: the device is gone, tells nothing of all this, or can't even be asked.
  bool IsHopeless() const;

 signals:
  void Answered(const Frame& question, const Frame& answer);
  void Finished();
  // The download waits for Repeat or Skip, or for its answer all the same.
  void TimedOut(const Frame& question);
  void Refused(const Frame& question);  // the device has said that it can't tell; the same, but at once

 private:
  void Ask();
  void WatchForAnswer();
  void OnFrame(const Frame& frame);

  QList<Frame> questions_;  // the first one is being asked
  bool hasAnswered_ = false;
  int timeOuts_ = 0;
  qint64 askedAt_ = 0, lastWaitedAt_ = 0;
  Timer patience_;
  Timer pause_;
};
