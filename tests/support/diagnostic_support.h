// The diagnostic window on a simulated site, as a technician uses it.
#pragma once

#include "diagnostic/diagnostic_window.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

class DiagnosticTest : public ToolTest {
 protected:
  DiagnosticTest();

  void ConnectTo(const QString& site);
  // Another device has its address, after it was without power for so long.
  void Exchange(const QString& device, int milliseconds = 300'000);
  // As the network view does for a click on a device.
  void OpenOn(Address unit, int zone = 0);

  void ClickNode(const QString& key);
  void ClickTab(const QString& key);
  QString Text(const QString& control) const;  // in the window
  Address ShownUnit() const;                   // as its header says
  QStringList Alarms() const;

  // What the device was told since ForgetHeard, without what only asks: "5/240".
  QStringList Commands(Address receiver) const;

  std::unique_ptr<SimulatedNetwork> network;
  WindowSlot<DiagnosticWindow> window;
};

inline const QString Diagnostic = "frmZVDiagnostic";
