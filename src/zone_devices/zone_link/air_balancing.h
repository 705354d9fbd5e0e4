// Air balancing of the zones behind one unit: all dampers go to their minimum or to their maximum, and each
// zone's limit is then stored in its comfort sensor. The mode stays in force until Normal is sent.
#pragma once

#include <QObject>

#include "bus/line/frame.h"
#include "core/shared_state.h"
#include "platform/timer.h"
#include "zone_devices/zone_link/balanced_units.h"

class AirBalancing : public QObject {
  Q_OBJECT

 public:
  explicit AirBalancing(Address unit);

  bool IsPossible() const;
  void Begin();
  void AskAgain();  // for the zone link's state, where that is needed

  DamperMode Mode() const { return mode_; }
  bool IsChanging() const { return tick_.Enabled(); }

  // Does nothing while a change runs. The zone is the one whose damper is being watched.
  void ChangeTo(DamperMode mode, std::optional<int> zoneSlot);
  // For a window that closes: the commands that the change still needs are queued at once.
  void Finish();

  // Stores the position as the zone's minimum or maximum, whichever is in force.
  void SetLimit(int zoneSlot, int percent) const;

 signals:
  void StateArrived();
  void ChangeEnded(bool sent);

 private:
  struct Step {
    Frame frame;
    int pause;  // from when the frame was queued
  };

  bool IsRelayed() const { return link_.road == Road::ThroughUnit; }
  Frame StateQuestion() const;
  ZoneContact Zone(int slot) const;
  QList<Step> Sequence() const;
  void BeginSequence();
  void TakeStep();
  void OnTick();
  void End();
  void OnState(Address unit);
  void OnZoneStatus(Address unit, int zone);
  void Hear(DamperMode mode);

  const ZoneContact link_;
  DamperMode mode_ = DamperMode::Normal;
  ZoneLinkState state_;
  bool stateAwaited_ = false;

  // The change that runs.
  DamperMode wanted_ = DamperMode::Normal;
  std::optional<int> zoneSlot_;
  int repeats_ = 0;
  QList<Step> steps_;         // those that are left
  Receipt command_;           // the last one
  Receipt question_;          // the first one
  bool isStillHeld_ = false;  // in spite of Normal, by the answer
  qint64 nextStepAt_ = 0;
  Timer tick_;
};
