// Reads all parameter blocks of a device into the tables of core/.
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
  // After the last block, or at the first that doesn't come. Never inside a signal of the bus, so whoever
  // listens may open a dialog.
  void Ended();

 private:
  void OnTimedOut();

  OrvaDevice device_;
  int repeats_ = 0;  // left for a device that wasn't ready, and has sent no block since
  Download download_;
  Timer end_;
};
