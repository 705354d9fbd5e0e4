// Reads the alarms that a controller keeps: its pointer first, which newer ones tell in their status, then
// three pages.
#pragma once

#include "bus/download.h"

class AlarmDownload : public QObject {
  Q_OBJECT

 public:
  AlarmDownload();

  void Start(Address unit);  // in place of one that is under way
  void Stop() { download_.Stop(); }
  bool IsRunning() const { return download_.IsRunning(); }

 signals:
  void Complete(Address unit, int pointer);  // once more when an alarm has come meanwhile
  void Failed();                             // the unit has named no place in its ring
  void Unanswered();

 private:
  void OnPointer(int reportedPointer);

  Address unit_ = 0;
  int pointer_ = 0;  // 0: not known yet
  int unanswered_ = 0;
  Download download_;
};
