// The Test tab on a site with every kind of device.
#pragma once

#include "bus/line/send.h"
#include "platform/controls/scroll_bar.h"
#include "tests/support/diagnostic_support.h"

inline const QString TestSite =
    "1 TGx 6.01 compressors=4 vav mgv siccavel\n2 TCx 4.10\n3 THx 5.21 zones=1-4\n4 NTC 1.05\n5 BC 2.00\n"
    "6 BC 2.00\n7 TGx 2.99 mode=0\n8 TGx 5.21 sensor\n9 TCx 4.10 relayed-sensor\n10 TCx 4.00";

class TestTab : public DiagnosticTest {
 protected:
  // Until the device is ready; what it was told on the way is still among the Commands.
  void OpenTest(Address unit, int zone = 0) {
    if (!network) ConnectTo(TestSite);
    OpenOn(unit, zone);
    network->ForgetHeard();
    ClickTab("test");
    Elapse(12'000);
  }
  void ChooseThermostatTest() {
    Choose(Diagnostic, "mnuTest(2)");
    Elapse(10'000);
  }
  // Until the device has told what came of it.
  void Press(const QString& button) {
    Click(Diagnostic, button);
    Elapse(9000);
  }
  ScrollBar& Bar(const QString& name) { return Find<ScrollBar>(Diagnostic, name); }
  bool IsOn(const QString& control) { return Find(Diagnostic, control).isEnabled(); }

  // The commands with their data in hex: "1/7 73".
  QStringList Told(Address receiver) const {
    QStringList told;
    for (const Frame& frame : network->HeardBy(receiver)) {
      if (IsQuestion(frame)) continue;
      told << QString("%1/%2 %3")
                  .arg(frame.group)
                  .arg(frame.command)
                  .arg(QString(frame.data.toHex()))
                  .trimmed();
    }
    return told;
  }

  RooftopUnit& Unit(Address unit) { return *network->At<RooftopUnit>(unit); }
  ComfortSensor& Sensor(Address unit, Address sensor) {
    return static_cast<ComfortSensor&>(*Unit(unit).zoneDevices.at(sensor));
  }
  int ModeOf(Address unit) { return Unit(unit).status.At(GetSystemModeCode.byte); }
};
