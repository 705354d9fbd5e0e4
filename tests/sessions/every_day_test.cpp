// What happens on a site now and then, and sites that are unlike the others.
#include <QLineEdit>

#include "datalog/data_logging.h"
#include "platform/controls/lists.h"
#include "tests/sessions/session_support.h"

namespace {

constexpr Site Masters[] = {
    {"NoMaster", ""}, {"AnotherMaster", "130 Master 1.02"}, {"NetworkController", "176 Master 1.02"}};

class EverydaySession : public SessionTest, public testing::WithParamInterface<Site> {
 protected:
  void Open() {
    Connect(QString("1 TGx 6.01 zones=1-2 gp\n2 TCx 4.10 zones=3-4\n3 NTC 1.05\n4 BC 2.00\n") +
            GetParam().devices);
    OpenDevice(1);
  }
  void OnEachTab(const std::function<void(const QString& tab)>& happens) {
    Open();
    for (const QString& tab : Tabs()) {
      ChooseTab(tab);
      Step(tab);
      happens(tab);
    }
  }
  void SwitchOffForAMinute(const QString& when) {
    network->Unplug(1);
    Step(when + ", the unit is off");
    network->Plug(1);
    Step(when + ", the unit is back", 5);
  }
};
INSTANTIATE_TEST_SUITE_P(, EverydaySession, testing::ValuesIn(Masters), &NameOf);

using OtherSession = SessionTest;

}  // namespace

TEST_P(EverydaySession, AUnitIsOffForAMinute) {
  OnEachTab([this](const QString& tab) { SwitchOffForAMinute(tab); });
}

TEST_P(EverydaySession, AUnitIsOffWhileItsParametersAreChanged) {
  Open();
  ChooseTab("ORVA Parameters");
  Step("Parameters");
  Front().findChild<ListBox*>("ORVAList")->setCurrentRow(3);
  ChangeEach();
  Press("cmdORVA(8)");  // Apply
  SwitchOffForAMinute("Changed");
  Press("cmdORVA(4)");
  Press("cmdOk");
  Step("Uploaded", 2);
  SwitchOffForAMinute("Uploaded");
}

TEST_P(EverydaySession, AUnitIsReplaced) {
  QString there = "TGx 6.01", another = "TCx 5.21";
  OnEachTab([&](const QString& tab) {
    network->Unplug(1);
    Step(tab + ", the unit is off");
    std::swap(there, another);
    network->Replace("1 " + there);
    network->Plug(1);
    Step(tab + ", another unit is there", 5);
  });
}

TEST_P(EverydaySession, AnAnswerIsLost) {
  OnEachTab([this](const QString& tab) {
    network->faults.swallowed = 1;
    ChooseTab(tab);
    Step(tab + " again, and an answer is lost");
  });
}

TEST_P(EverydaySession, TheUserResetsAUnit) {
  OnEachTab([this](const QString& tab) {
    Command("mnuAction(1)");  // Reset Controller
    Step(tab + ", reset", 2);
    Command("mnuAction(2)");  // Clear Delays
    Step(tab + ", delays cleared");
  });
}

TEST_F(OtherSession, ALargeSite) {
  const QStringList kinds{"TGx 5.21", "TCx 4.10", "THx 6.01", "NTC 2.00", "BC 2.00"};
  QString site;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit)
    site += QString("%1 %2\n").arg(unit).arg(kinds[unit % kinds.size()]);
  Connect(site);
  Step("Polling", 10);
}

TEST_F(OtherSession, ASingleUnit) {
  Connect("7 TGx 5.21 gp sensor\n", SingleUnit);
  Step("Polling", 10);
  OpenDevice(7);
  for (const QString& tab : Tabs()) {
    ChooseTab(tab);
    Step(tab);
  }
}

TEST_F(OtherSession, ASingleComfortSensor) {
  Connect("99 CS 1.02\n", SingleSensor);
  ChangeEach();
  Press("cmdDZSORVA(0)");
  Step("Uploaded");
  const QString calibration = Tabs().last();
  ChooseTab(calibration);
  ChangeEach();
  PressEach(calibration);
}

TEST_F(OtherSession, ADataLogWithItsWorkbook) {
  Connect("1 TGx 6.01 zones=1-2 vav gp\n2 NTC 1.05\n3 BC 2.00\n");
  TheDataLogging().ShowDataLogSetup();
  Step("Setup");
  auto* devices = Front().findChild<ListBox*>("lstUnitInfo");
  for (int row = 0; row < devices->count(); ++row) {
    devices->item(row)->setCheckState(Qt::Checked);
    devices->setCurrentRow(row);
    for (const char* all : {"cmdSelectall", "cmdzonedataselect", "cmdbcdataselectall"}) Press(all);
  }
  Front().findChild<QLineEdit*>("txtFilename")->setText("log");
  Front().findChild<QLineEdit*>("txtPeriodNo")->setText("10");  // minutes
  Press("chkPCTime");                                           // it starts at once
  Press("cmdstartlogging");
  Step("Logging", 5);
  Step("Logged", 60);
  Press("cmdExcel");
  Step("Workbook");
}
