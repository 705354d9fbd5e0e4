#include "tests/zone_devices/zone_support.h"

#include "platform/controls/lists.h"
#include "platform/controls/scroll_bar.h"

void ZoneDeviceTest::AskForParameters(const QString& node) {
  if (!window.Get()) OpenOn(SelectionOf(node).unit);
  ClickNode(node);
  ClickTab("orva");
  setup = node.startsWith("ZL") ? LinkSetup : SensorSetup;
}

void ZoneDeviceTest::OpenSetup(const QString& node) {
  AskForParameters(node);
  ASSERT_TRUE(WaitUntil([this] { return FindWindow(setup) != nullptr; }, 30'000)) << node.toStdString();
  Elapse(100);
}

void ZoneDeviceTest::CloseSetup() {
  ASSERT_TRUE(FindWindow(setup)->Unload());
  Elapse(100);
}

ComfortSensor& ZoneDeviceTest::Sensor(Address unit, Address sensor) const {
  return dynamic_cast<ComfortSensor&>(*network->At<RooftopUnit>(unit)->zoneDevices.at(sensor));
}

ZoneLink& ZoneDeviceTest::Link(Address unit) const {
  if (ZoneLink* controller = network->At<ZoneLink>(NetworkController)) return *controller;
  return dynamic_cast<ZoneLink&>(*network->At<RooftopUnit>(unit)->zoneDevices.at(NetworkController));
}

bool ZoneDeviceTest::IsTicked(const QString& name) const { return Get<QAbstractButton>(name).isChecked(); }

// At the left end, where a box has its mark.
void ZoneDeviceTest::Press(const QString& name, int milliseconds) {
  Click(Get(name), QPoint(8, Get(name).height() / 2));
  Elapse(milliseconds);
}

void ZoneDeviceTest::Move(const QString& bar, int position) {
  EXPECT_TRUE(Get(bar).isEnabled() && Get<ScrollBar>(bar).SetValue(position)) << bar.toStdString();
}

void ZoneDeviceTest::ChooseTab(int tab) {
  auto& tabs = Get<TabStrip>(setup == LinkSetup ? "tabZLORVASetup" : "tabDZSORVA");
  Click(tabs, tabs.tabRect(tab - 1).center());
}

void ZoneDeviceTest::ChooseZone(const QString& box, int zone) {
  Get<ComboBox>(box).setCurrentText(QString("Zone %1").arg(zone));
}

void ZoneDeviceTest::Upload() {
  Press(setup == LinkSetup ? "cmdZLORVA(2)" : "cmdDZSORVA(2)");
  Click("frmZVSaveParameters", "cmdOk");
  ASSERT_TRUE(WaitUntil([] { return !FindWindow("frmZVSaveParameters"); }, 60'000));
  Elapse(100);  // a failure is said after the dialog has closed
}

QStringList ZoneDeviceTest::Told(Address receiver) const {
  QStringList told;
  for (const Frame& frame : network->HeardBy(receiver)) {
    if (IsQuestion(frame)) continue;
    told << (QString::asprintf("%02x/%02x ", frame.group, frame.command) + frame.data.toHex()).trimmed();
  }
  return told;
}
