// A device's status is seconds old. What it was told meanwhile may have happened or not.
#pragma once

#include <QList>

#include "bus/line/frame.h"
#include "bus/line/receipt.h"
#include "core/status_accessors.h"

// Whether an answer that came at that time shows what became of the frame. One that comes right behind the
// frame may have been on its way already. A frame that was dropped changes nothing, so any answer does.
inline constexpr int TimeToObey = 2000;
bool TellsOf(qint64 answerAt, const Receipt& frame, int timeToObey = TimeToObey);
// Also by a reset. Some units begin anew when they are told again.
inline constexpr int TimeToChangeMode = 30'000;

// A unit can mark a status as not to be stored. That one makes the tables no newer.
bool IsStoredStatus(const Frame& heard);

// The outputs and inputs of a unit: its last status, and the commands that no status has told of yet.
class ExpectedState {
 public:
  explicit ExpectedState(Address tested) : unit(tested) {}

  // The time counts as long as the status shows otherwise.
  void Note(const StatusBit& point, bool on, const Receipt& frame, int timeToObey = TimeToObey);
  void OnStatus();  // of this unit

  // Both hold while a command is on its way.
  bool MayBeOn(const StatusBit& point) const { return MayBe(point, true); }
  bool MayBeOff(const StatusBit& point) const { return MayBe(point, false); }
  bool WillBeOn(const StatusBit& point) const;  // when all commands have been obeyed

  const Address unit;

 private:
  struct Command {
    StatusBit point;
    bool on;
    Receipt frame;
    int timeToObey;
    bool IsFor(const StatusBit& other) const { return point.byte == other.byte && point.mask == other.mask; }
  };
  bool MayBe(const StatusBit& point, bool on) const;

  QList<Command> commands_;
};
