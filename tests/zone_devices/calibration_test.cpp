// The CO2 calibration on each road, and a sensor that is alone on the line.
#include <QLineEdit>

#include "bus/line/send.h"
#include "core/shared_state.h"
#include "platform/registry/settings.h"
#include "tests/zone_devices/zone_support.h"
#include "zone_devices/sensor/co2_sensor.h"
#include "zv/start.h"

namespace {

class CO2Calibration : public ZoneDeviceTest {
 protected:
  void Button(int index, int milliseconds = 8000) {
    Press(QString("cmdDZSCO2(%1)").arg(index), milliseconds);
  }
  QString Readout(int index) const { return Says(QString("lblDZSCO2(%1)").arg(index)); }

  void OpenTab(const QString& node) {
    OpenSetup(node);
    ChooseTab(2);
    Elapse(8000);
  }

  void WalkThrough() {
    EXPECT_EQ(Readout(9) + ' ' + Readout(8), "V102012/03 12/03");
    Button(0);
    EXPECT_TRUE(Readout(1).endsWith("4ppm"));
    const QString fromComfortSensor = Readout(0);
    Elapse(1'800'000);
    EXPECT_EQ(Readout(0), fromComfortSensor) << "the two readings are compared, and are of one time";
    Type(Get("txtCO2Elevation"), "1200");
    Button(2);
    Button(1);
    EXPECT_EQ(Readout(2), "1200ft");
    Button(12);
    Button(8);
    EXPECT_EQ(Readout(7), "Normal");
    Button(9, 0);
    EXPECT_EQ(Readout(7), "") << "it would read as completed";
    Button(10, 30'000);
    EXPECT_EQ(Readout(7), "Calibration");
    Button(10);
    EXPECT_EQ(Readout(7), "Normal");
    Button(13);
    Type(Get("txtSpanCO2"), "2000");
    Button(4);
    Button(5);
    EXPECT_EQ(Readout(4), "2000ppm");
    Button(6);
    Button(7);
    EXPECT_EQ(Readout(5), "Calibration");
  }

  void SearchLoneSensor() {
    network = std::make_unique<SimulatedNetwork>("99 CS 1.02\n");
    WriteSetting("SerialPorts/COM1", "/dev/null");
    ASSERT_TRUE(StartTool());
    setup = "frmStartUp";
    Press("optNetworkOption(2)");
    Press("cmdDoneParameters");
    setup = LoneSetup;
    ASSERT_TRUE(WaitUntil([] { return SingleSensorFound; }, 20'000));
  }
};

TEST_F(CO2Calibration, WorksOnEachRoadOfAUnit) {
  ConnectTo(ZonedSite);
  for (const char* node : {"3Zone17", "24Zone1", "42Zone1"}) {
    SCOPED_TRACE(node);
    OpenTab(node);
    WalkThrough();
    CloseSetup();
  }
  EXPECT_TRUE(Told(97).isEmpty());
}

TEST_F(CO2Calibration, WorksBehindANetworkController) {
  ConnectTo(ControlledSite);
  for (const char* node : {"3Zone5", "9Zone1"}) {
    SCOPED_TRACE(node);
    OpenTab(node);
    WalkThrough();
    CloseSetup();
  }
}

TEST_F(CO2Calibration, OnlyTheAnswerToTheLastRequestOfThisSensorCounts) {
  ConnectTo(ZonedSite);
  OpenTab("9Zone1");
  for (const int delay : {700, 0}) {  // also an answer that comes when the next request has left
    network->faults.extraDelay = delay;
    for (int gap = 100; gap < 2000; gap += 130) {
      Button(0, gap);
      Button(1, 4000);
      EXPECT_EQ(Readout(2), "640ft") << gap << " after " << delay;
    }
  }
  Button(12);
  network->ForgetHeard();
  Button(8, 0);
  WaitUntil([this] { return !Told(105).isEmpty(); }, 5000);
  Elapse(100);
  network->Unplug(105);  // after the request, before the fetch
  Elapse(3000);
  network->Say({OwnAddress, GroupZoneDevice, ZoneDevice::AskRegister, 107, Hex("00")});
  network->Say({OwnAddress, GroupZoneDevice, ZoneDevice::AskRegister, 105, {}});
  Elapse(100);
  EXPECT_EQ(Readout(6), "");
  network->Plug(105);
  Elapse(4000);
  EXPECT_EQ(Readout(6), "Normal") << "an empty answer is asked for again";
}

TEST_F(CO2Calibration, AFetchThatIsDroppedFromTheQueueIsSentAgain) {
  ConnectTo(ZonedSite);
  OpenTab("9Zone1");
  Button(1, 0);
  const Frame fetch{105, GroupZoneDevice, ZoneDevice::AskRegister};
  ASSERT_TRUE(WaitUntil([&] { return IsWaiting(High, fetch); }, 3000));
  DropHighQuestions();
  Elapse(3000);
  EXPECT_EQ(Readout(2), "640ft");
}

TEST_F(CO2Calibration, ABadEntrySendsNothing) {
  ConnectTo(ZonedSite);
  OpenTab("9Zone1");
  network->ForgetHeard();
  for (const char* entry : {"", "abc", "-1", "1.5", "1,5", "1e3", "65536", "99999999999", "65535"}) {
    Get<QLineEdit>("txtCO2Elevation").setText(entry);
    Button(2, 1000);
  }
  EXPECT_EQ(dialogs.AskedTexts(), QStringList(8, "You need to enter the elevation in ft."));
  Button(11);
  Press("optABC(2)");
  Button(11);
  EXPECT_EQ(Told(105), (QStringList{"e0/22 030fffff", "e0/22 b700", "e0/22 b703"}));
}

TEST_F(CO2Calibration, IsRefusedForASensorThatHasNone) {
  ConnectTo(ZonedSite);
  Sensor(42, 107).status.Set(GetZoneStatusByte0, 130);
  Elapse(60'000);
  OpenTab("42Zone1");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("CO2 Calibration is not available on this comfort sensor."));
  EXPECT_TRUE(Get("fraDZSORVA").isVisible());
  EXPECT_TRUE(Told(107).isEmpty());
}

TEST(CO2Answers, ReadAsTheSensorMeansThem) {
  for (const auto& [answer, text] : {std::pair{"03", "Error"}, {"06", "Warmup"}, {"08", "Idle"}, {"10", ""}})
    EXPECT_EQ(CO2StatusText(Hex(answer)), text);
  EXPECT_EQ(CO2Number(Hex("fffe")), -2);
  EXPECT_EQ(CO2DateText("201V"), "");
}

using LoneSensor = CO2Calibration;

TEST_F(LoneSensor, IsCalibratedAndSetUp) {
  SearchLoneSensor();
  Elapse(3000);
  EXPECT_EQ(Says("lblAD") + ' ' + Says("lblControllerType") + ' ' + Says("lblVersion"), "3 CS 1.02");
  ChooseTab(2);
  Elapse(3000);
  WalkThrough();
  ChooseTab(1);
  dialogs.asked.clear();
  Move("hscDZSCalibrations(0)", 7);
  Press("cmdDZSORVA(0)");
  EXPECT_TRUE(dialogs.asked.isEmpty()) << "the frame hasn't left yet";
  Elapse(4000);
  EXPECT_EQ(network->At<ComfortSensor>(99)->parameters[2], 7);
  ExpectProgramEnd(
      [this] { EXPECT_EQ(dialogs.AskedTexts(), QStringList("Saving ORVA Parameters complete!")); });
  CloseSetup();
  FAIL() << "the program goes on";
}

TEST_F(LoneSensor, TellsItsOwnReadingAnewWithEachRead) {
  SearchLoneSensor();
  Elapse(3000);
  ChooseTab(2);
  const QString atConnect = Readout(0);
  Elapse(3'600'000);
  Button(0);
  EXPECT_NE(Readout(0), atConnect);
  EXPECT_EQ(Readout(0).remove("ppm").toInt() + 4, Readout(1).remove("ppm").toInt());
  network->Unplug(99);
  Button(0);
  EXPECT_EQ(Readout(0), "") << "an old one would be compared with the gas";
}

TEST_F(LoneSensor, AnUploadToASensorThatWasPulledOffFails) {
  SearchLoneSensor();
  Elapse(3000);
  network->Unplug(99);
  Press("cmdDZSORVA(0)", 15'000);
  EXPECT_EQ(dialogs.AskedTexts(),
            QStringList("The upload failed. The Comfort Sensor may not have the new parameters.\n\nOffline: "
                        "Comfort Sensor 3"));
  dialogs.WillAnswer(Answer::No);
  EXPECT_FALSE(FindWindow(LoneSetup)->Unload());
}

TEST_F(LoneSensor, TheUploadButtonKeepsTheKeyboard) {
  SearchLoneSensor();
  Elapse(3000);
  Get("cmdDZSORVA(0)").setFocus();
  Press("cmdDZSORVA(0)", 15'000);
  EXPECT_EQ(FindWindow(LoneSetup)->focusWidget(), &Get("cmdDZSORVA(0)"));
}

TEST_F(LoneSensor, ClosingLetsTheUploadLeave) {
  SearchLoneSensor();
  Elapse(3000);
  Move("hscDZSCalibrations(0)", 7);
  Press("cmdDZSORVA(0)");
  ExpectProgramEnd([this] { EXPECT_EQ(network->At<ComfortSensor>(99)->parameters[2], 7); });
  CloseSetup();
  FAIL() << "the program goes on";
}

TEST_F(LoneSensor, AnUploadThatFailsWhileItClosesIsSaid) {
  SearchLoneSensor();
  Elapse(3000);
  Press("cmdDZSORVA(0)");
  Clock::After(1, [this] { network->HangUp(); });
  ExpectProgramEnd([this] { EXPECT_EQ(dialogs.AskedTexts().filter("The upload failed.").size(), 1); });
  CloseSetup();
}

TEST_F(LoneSensor, AStatusThatNeverComesEndsTheSearch) {
  SearchLoneSensor();
  network->Unplug(99);
  Elapse(15'000);
  EXPECT_EQ(dialogs.AskedTexts(),
            QStringList("The Comfort Sensor has not sent its status. Please check your connection."));
  EXPECT_TRUE(FindWindow("frmStartUp")->isVisible());
}

TEST_F(LoneSensor, ALostLinkLeadsBackToTheConnectionWindow) {
  SearchLoneSensor();
  Elapse(3000);
  network->HangUp();
  Elapse(3000);
  EXPECT_FALSE(FindWindow(LoneSetup));
  Click("frmStartUp", "cmdDoneParameters");
  Elapse(15'000);
  EXPECT_TRUE(FindWindow(LoneSetup));
}

}  // namespace
