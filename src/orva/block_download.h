// Reads all parameter blocks of a device into the tables of core/. One that doesn't come holds up no other.
// When most have come, the rest are asked for once more.
#pragma once

#include "bus/download.h"
#include "orva/values/orva_device.h"

class BlockDownload : public QObject {
  Q_OBJECT

 public:
  BlockDownload();

  void Start(const OrvaDevice& device);  // in place of one that is under way
  void Stop();

 signals:
  // After the last block, or when the device is gone. Never inside a signal of the bus, so whoever listens
  // may open a dialog.
  void Ended();

 private:
  void AskForAll();
  void OnTimedOut(const Frame& question);
  void GoOnWithout();
  void AskAgainOrEnd();

  OrvaDevice device_;
  bool isNotReady_ = false;  // it has said so, and has sent no block since
  int repeats_ = 0;          // left for one that isn't
  QList<Frame> unanswered_;
  bool isSecondTry_ = false;
  Download download_;
  Timer end_;
};
