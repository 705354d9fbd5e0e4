// A controller's way into a test mode: frame after frame, at the pace of the bus. It ends with its owner. The
// controller must first say who it is and what it has, since that is what it gets back.
#pragma once

#include <QList>
#include <functional>

#include "bus/line/frame.h"
#include "bus/line/receipt.h"
#include "orva/values/orva_device.h"
#include "platform/timer.h"

class ModeChange {
 public:
  using Send = std::function<Receipt(const Frame&)>;
  ModeChange(Address unit, Send send);

  // Before the next mode is told: at first while the unit still runs as it did.
  void Ask(const QList<Frame>& questions);

  // RemoteTest or RemoteDemand. Takes the place of a change that is still under way.
  void Begin(int mode);
  void OnStatus();  // of this unit

  int Mode() const { return mode_; }
  bool IsSent() const { return questions_.isEmpty() && steps_.isEmpty(); }
  bool IsReached() const { return reached_; }  // by the last status, which is newer than the frame

 private:
  void Step();
  bool MayBeTold();

  const Address unit_;
  const OrvaDevice tested_ = OrvaDevice::Controller(unit_);
  const Send send_;
  int mode_ = 0;
  bool hasStatus_ = false;  // since the page was opened
  bool reached_ = false;
  QList<Frame> questions_, steps_;
  Receipt lastFrame_, modeFrame_, statusQuestion_;
  Timer pace_{50, [this] { Step(); }};
};
