// What the diagnostic window asks of each tab's panel. The window knows no more of a panel than this, and a
// panel knows no more of the window than that it is one.
#pragma once

#include <QWidget>
#include <optional>

#include "bus/bus_events.h"
#include "core/selection.h"
#include "platform/busy_state.h"

class Window;

// By a click on the tab, or by the choice of a device while the tab is open.
enum class Arrival { ByTab, BySelection };

// From the lightest reason to the gravest.
enum class Departure {
  SameAgain,  // a second click on the tab, or on the device: the panel is entered anew
  AnotherDevice,
  AnotherTab,
  Closing,
  ProgramEnd,  // don't wait: queue what must go, and the program waits for it before it gives the bus back
  LinkLost,    // nothing can be sent any more
};

// What stands in place of a panel that doesn't apply to the device.
struct Notice {
  QString text;
  QString messageLine = text;
};

class DevicePanel : public QWidget {
  Q_OBJECT

 public:
  using QWidget::QWidget;

  // Once, before anything else: for the window's record of the focus (OnValidate and its like).
  virtual void PlacedIn(Window&) {}

  virtual std::optional<Notice> WhyNotAvailable(const Selection&, Arrival) const { return {}; }

  // Ask the device for what is missing, show what is known.
  virtual void Enter(const Selection& device, Arrival how) = 0;

  // False keeps tab and device as they are, since a box holds a bad value. Closing can't be refused.
  virtual bool MayLeave() { return true; }

  // What was changed on a device is put back. That may wait, speak and hold the window busy, and always ends.
  // A panel goes by its record of what is still to be done, not by having been entered: this is also called
  // where a notice stood, again when a graver reason came up meanwhile, and, for the last two reasons, in the
  // middle of a Leave that waits. It can come inside any wait of the panel's: the tree stays usable while the
  // window is busy. The unit is that of the device that is left.
  virtual void Leave(Departure, [[maybe_unused]] Address unit) {}

  // What was read of the unit counts no more, or can be read only now. False to be entered anew. A panel that
  // holds the user's changes loses none unsaid.
  virtual bool StaysAfter(Identified) { return false; }

  // Shows the newest data in the tables. Asks nothing.
  virtual void Refresh() {}

  // Ten seconds after the last Waiting(true).
  virtual void OnNoAnswer() { emit Said({}); }

  // Which of the window's commands go with the panel, as it is now.
  struct Commands {
    bool print = false;
    bool save = false;
    bool reset = true;
    bool inputDuringReset = true;  // else the panel rests while the window resets devices
  };
  virtual Commands Offers() const { return {}; }

  // A report says itself when it fails.
  virtual bool PrintReport() { return false; }
  virtual bool SaveReport() { return false; }

  // While a BusyLock holds it, the tabs and menus rest and the window stays open.
  BusyState& Busy() { return busy_; }

 signals:
  void Said(const QString& text);  // for the window's message line
  void Waiting(bool waiting);      // an answer is awaited: the hourglass, until OnNoAnswer at the latest
  void HourglassKept(bool kept);   // however long it takes; leaving ends it
  void CommandsChanged();

  // The window hides until this one closes, and the panel stays entered. Then it comes back, on the tab with
  // that key if one is named.
  void OwnWindowOpened(Window* own, const QString& tabAfterwards = {});

 private:
  BusyState busy_{[this] { emit CommandsChanged(); }};
};
