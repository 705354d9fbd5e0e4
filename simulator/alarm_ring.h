// The 84 latest alarms of a unit, and the pointer to where the next one goes.
#pragma once

#include <QByteArray>

class AlarmRing {
 public:
  static constexpr int Slots = 84, FirstPointer = 164, LastPointer = 247, PageSize = 28;

  void Add(int code);
  void Clear() { *this = AlarmRing(); }
  int Pointer() const { return pointer_; }
  QByteArray Page(int page) const;  // the page's number, then its codes

 private:
  QByteArray codes_ = QByteArray(Slots, '\0');  // slot n is the one that the pointer 247 - n names
  int pointer_ = LastPointer;
};
