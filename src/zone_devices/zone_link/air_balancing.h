// Air balancing of the zones behind one unit: all dampers go to their minimum or to their maximum, and each
// zone's limit is then stored in its comfort sensor. The mode stays in force until Normal is sent.
#pragma once

#include <QObject>

#include "bus/line/receipt.h"
#include "platform/timer.h"
#include "zone_devices/zone_link/damper_mode.h"

class AirBalancing : public QObject {
  Q_OBJECT

 public:
  explicit AirBalancing(Address unit);

  bool IsPossible() const;
  void Begin();
  void AskAgain();  // for the zone link's state, where that is needed

  DamperMode Mode() const;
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
    int pause;                            // from when the frame was queued
    std::optional<DamperMode> mode = {};  // that the dampers are told by it
  };

  bool IsRelayed() const { return link_.road == Road::ThroughUnit; }
  ZoneContact Zone(int slot) const;
  void NoteTold(DamperMode mode, const Receipt& command = {}) const;
  Receipt Send(const Step& step) const;
  void TakeStep();
  void OnTick();
  void EndChange(bool sent);
  void OnState(Address unit);

  const ZoneContact link_;
  DamperMode mode_ = DamperMode::Normal;
  ZoneLinkState state_;
  bool stateAwaited_ = false;

  QList<Step> steps_;  // those that are left
  std::optional<Receipt> command_;
  qint64 nextStepAt_ = 0;
  Timer tick_;
};
