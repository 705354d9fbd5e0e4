// The windows of comfort sensors and zone links, reached and used as a technician does.
#pragma once

#include "tests/support/diagnostic_support.h"

inline const QString SensorSetup = "frmZV_DZSORVASetup", LoneSetup = "frmZV_DZSSingleORVASetup";
inline const QString LinkSetup = "frmZV_ZLORVASetup";

// Unit 3 has a zone link, 9 a sensor on the bus, 24 one behind it, and 42 one on the bus in the second block.
inline const QString ZonedSite =
    "3 THx 5.21 zones=2,5,17 vav\n4 TGx 5.21 zones=1\n9 TGx 6.01 sensor\n24 TGx 5.01 relayed-sensor\n"
    "32 TGx 5.21\n42 TGx 5.21 sensor\n";
inline const QString ControlledSite =
    "3 THx 5.21 zones=2,5,17\n9 TGx 6.01 sensor\n12 TGx 5.21\n176 Master 1.00\n";

class ZoneDeviceTest : public DiagnosticTest {
 protected:
  void AskForParameters(const QString& node);  // in the diagnostic window, which is opened where it isn't
  void OpenSetup(const QString& node);
  void CloseSetup();

  ComfortSensor& Sensor(Address unit, Address sensor) const;
  ZoneLink& Link(Address unit) const;

  // In the window that is open.
  template <class Control = QWidget>
  Control& Get(const QString& name) const {
    return Find<Control>(setup, name);
  }
  QString Says(const QString& name) const { return Caption(&Get(name)); }
  bool IsTicked(const QString& name) const;
  void Press(const QString& name, int milliseconds = 0);
  void Move(const QString& bar, int position);
  void ChooseTab(int tab);
  void ChooseZone(const QString& box, int zone);
  void Upload();  // to the device that is shown

  // What was sent to the receiver since ForgetHeard, without what only asks: "e0/22 0203".
  QStringList Told(Address receiver) const;

  QString setup;
};
