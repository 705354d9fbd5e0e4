// What the diagnostic window asks of each tab's panel. The window knows no more of a panel than this, and a
// panel knows nothing of the window.
#pragma once

#include <QWidget>

#include "core/address.h"

class DevicePanel : public QWidget {
  Q_OBJECT

 public:
  using QWidget::QWidget;

  // The text to show in place of the panel when it doesn't apply to the device; empty when it does.
  virtual QString WhyNotAvailable(Address, int /*zone*/) const { return {}; }

  // The device was selected, or this tab was opened for it: ask it for what is missing, show what is known.
  virtual void Enter(Address unit, int zone) = 0;

  // Another device or tab takes over. What was changed on a device is put back; that may wait, and always
  // ends.
  virtual void Leave() {}

  // Shows the newest data in the tables. Asks nothing.
  virtual void Refresh() {}

  // The panel's reports; false when it has none of that kind. A report says itself when it fails.
  virtual bool PrintReport() { return false; }
  virtual bool SaveReport() { return false; }

 signals:
  void Said(const QString& text);  // for the window's message line
  void Waiting(bool waiting);      // an answer is awaited
};
