// What a technician does on every kind of site. A site that is added to the table is played by each session.
#include <QAction>
#include <QLineEdit>

#include "platform/controls/lists.h"
#include "platform/controls/tab_strip.h"
#include "tests/sessions/session_support.h"

namespace {

constexpr Site Sites[] = {
    {"OldSoftware", R"(
       1  TGx  1.10
       2  TCx  2.99  mode=0
       3  THx  3.00
       4  TGx  3.03  mode=16
       5  TCx  3.05  alarm=3
       6  THx  4.00
       7  TGx  4.01  vav
       8  NTC  1.05)"},
    {"NewSoftware", R"(
       1  TGx  4.10
       2  TCx  5.00
       3  THx  5.01
       4  TGx  5.21
       5  TCx  6.01  alarm=87
       6  THx  6.13
       7  NTC  2.00
       8  BC   2.00)"},
    {"Equipment", R"(
       1  TGx  6.01  compressors=4 vav gp mgv conversions
       2  TGx  5.01  ecm compressors=2
       3  TCx  6.01  compressors=1 no-economizer
       4  THx  5.21  siccavel sensor
       5  TGx  5.00  four-stage gp
       6  NTC  1.10  alarm=5 mode=17)"},
    {"Zones", R"(
       1  TGx  5.21  zones=1-3
       2  TCx  4.01  relayed-sensor
       3  TGx  5.01  relay
       4  THx  6.01  sensor
       5  BC   2.00
      32  TGx  5.21
      42  TCx  5.01  zones=2,9)"},
    {"AnotherMaster", R"(
       1  TGx  6.01  zones=1-3 gp
       2  TCx  4.10  sensor mode=17
       3  THx  5.01  mode=16
       4  NTC  1.05
       5  BC   2.00
       6  TGx  2.99  mode=0
     130  Master 1.02)"},
    {"NetworkController", R"(
       1  TGx  6.01  zones=1-3 gp mode=129
       2  TCx  4.10  sensor mode=17
       3  THx  5.01  mode=0
       4  NTC  1.05
       5  BC   2.00
       6  TGx  4.01  mode=16
       7  TGx  5.01  mode=128
       8  THx  5.01  zones=5-6
     176  Master 1.02)"},
    {"Faults", R"(
       1  TGx  6.01  zones=1-3 dead-sensors gp
       2  TCx  5.01  withholds=6 refuses=4
       3  THx  5.21  ignores=158,159 gp
       4  TGx  4.01  offline=300
       5  BC   2.00  offline=600
      32  NTC  1.05)"},
};

class SiteSession : public SessionTest, public testing::WithParamInterface<Site> {
 protected:
  // Each device in the tree beside the tabs.
  void VisitEach(const std::function<void(const QString& node)>& visit) {
    Connect(GetParam().devices);
    OpenDevice(1);
    for (const QString& node : Nodes().mid(1)) {  // the first is the network
      ChooseNode(node);
      visit(node);
    }
  }

  void EditController(const QString& node);
  void EditZoneDevice(const QString& node);
  void EditBuildingController(const QString& node);
  void Upload(const QString& step);  // from the dialog that is open
  void ChangeConversions();
  void SwitchHibernation(bool on);
};
INSTANTIATE_TEST_SUITE_P(, SiteSession, testing::ValuesIn(Sites), &NameOf);

void SiteSession::Upload(const QString& step) {
  ShortStep(step + ", the choice of devices");
  Press("cmdOk");
  Step(step, 3);
}

// Each parameter is looked at and moved by a step.
void SiteSession::EditController(const QString& node) {
  auto& list = Find<ListBox>(DeviceWindow, "ORVAList");
  for (const int block : {11, 0, 1, 2, 3, 12, 13, 14}) {  // from block 0 to 9
    Press(QString("cmdORVA(%1)").arg(block));
    for (int row = 0; row < list.count(); ++row) {
      list.setCurrentRow(row);
      ShortStep(node + ", parameter " + list.Line(row).section('\t', 0, 0), 0);
      if (Front().objectName() != DeviceWindow) Front().Unload();  // a box with the parameter's options
      ChangeEach();
      Press("cmdORVA(8)");  // Apply
    }
  }
  Step(node + ", all parameters changed");
  dialogs.texts = {home.filePath("parameters.dat"), home.filePath("parameters.dat")};
  Command("mnuFileAction(3)");  // Save To File
  Press("cmdORVA(4)");
  Upload(node + ", upload");
  Command("mnuFileAction(1)");  // Load Defaults
  Step(node + ", defaults loaded", 2);
  Command("mnuFileAction(2)");  // Load from User File
  ShortStep(node + ", file loaded");
  Press("cmdORVA(5)");
  Press("cmdSelectall");
  Upload(node + ", upload to all");
}

// A comfort sensor or a zone link, which has a window of its own. Its second tab is the calibration of the
// CO2 sensor, or air balancing.
void SiteSession::EditZoneDevice(const QString& node) {
  ChangeEach();
  ShortStep(node + ", settings changed");
  Press("cmdDZSORVA(2)");
  Press("cmdZLORVA(2)");
  Upload(node + ", upload");
  const QString service = Tabs().last();
  ChooseTab(service);
  Step(node + ", " + service);
  if (Front().findChild<TabStrip*>()->SelectedKey() == "service") {
    ChangeEach();
    PressEach(node + ", " + service);
    Press("cmdAirBalancing(0)");  // Normal
    Step(node + ", " + service + " ended");
  }
  Front().Unload();
}

void SiteSession::EditBuildingController(const QString& node) {
  if (!Press("cmdBCSetup")) return;
  Step(node + ", setup");
  for (const QString& tab : Tabs()) {
    ChooseTab(tab);
    ChangeEach();
    ShortStep(node + ", setup, " + tab);
  }
  PrintAndSave();
  Command("mnuUploadBCConfiguration");
  Step(node + ", setup uploaded");
  Front().Unload();
}

// Each gets another number, so that a byte in the wrong place is seen.
void SiteSession::ChangeConversions() {
  int number = 0;
  for (auto* box : Front().findChildren<QLineEdit*>())
    if (box->isVisible()) box->setText(QString::number(++number));
}

// Only the supervisor sees these commands. The passcode's hash would differ in each play.
void SiteSession::SwitchHibernation(bool on) {
  const QString action = on ? "mnuAction(4)" : "mnuAction(5)";
  Find<QAction>(DeviceWindow, action).setVisible(true);
  Command(action);
}

}  // namespace

TEST_P(SiteSession, Polling) {
  Connect(GetParam().devices);
  PrintAndSave();
  for (int minutes = 1; minutes <= 10; ++minutes) Step("Polling");
}

TEST_P(SiteSession, Tabs) {
  VisitEach([this](const QString& node) {
    for (const QString& tab : Tabs()) {
      ChooseTab(tab);
      Step(node + ", " + tab);
      PrintAndSave();
      ShortStep(node + ", " + tab + ", reports");
      if (Front().objectName() != DeviceWindow) Front().Unload();
      for (int diagram = 0; diagram < 4; ++diagram) {
        if (!Press(QString("cmdControlStaging(%1)").arg(diagram))) continue;
        ShortStep(node + ", " + Front().windowTitle(), 10);
        Press("cmdBack");
      }
    }
  });
}

TEST_P(SiteSession, OutputTests) {
  VisitEach([this](const QString& node) {
    ChooseTab("Test");
    Step(node + ", test");
    PressEach(node + ", test");
    ChangeEach();
    Step(node + ", test, bars moved");
    Command("mnuTest(2)");  // Thermostat Test
    Step(node + ", thermostat test");
    PressEach(node + ", thermostat test");
    ChangeEach();
    Step(node + ", thermostat test, bars moved");
    ChooseTab("Status");
    Step(node + ", test left");
  });
}

TEST_P(SiteSession, Commands) {
  VisitEach([this](const QString& node) {
    ChooseTab("Errors");
    Step(node + ", errors");
    Press("cmdAlarms(1)");  // ClearError Buffer
    Step(node + ", errors cleared");
    ChooseTab("GP Boards Detail");
    Step(node + ", boards");
    ChangeConversions();
    ChooseTab("Status");
    Step(node + ", conversions changed");
    SwitchHibernation(true);
    Step(node + ", hibernation");
    SwitchHibernation(false);
    Step(node + ", hibernation ended");
  });
}

TEST_P(SiteSession, Parameters) {
  VisitEach([this](const QString& node) {
    ChooseTab("ORVA Parameters");
    Step(node + ", parameters");
    if (node.startsWith("Controller")) EditController(node);
    if (Front().objectName() != DeviceWindow) EditZoneDevice(node);
    ChooseTab("Status");
    Step(node + ", parameters left", 2);
    EditBuildingController(node);
  });
}
