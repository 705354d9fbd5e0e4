// Which window opens for a node, with whose bytes, and what its closing asks and leaves behind.
#include <QAction>

#include "core/orva_blocks.h"
#include "tests/zone_devices/zone_support.h"

namespace {

using ZoneWindows = ZoneDeviceTest;

TEST_F(ZoneWindows, EachSensorIsReadAndWrittenAtItsOwnAddress) {
  ConnectTo(ZonedSite);
  const struct {
    QString node;
    Address unit, sensor;
    QString head;
  } sensors[] = {{"3Zone5", 3, 101, "3 Heat Pump RTU - CSZ5 - Lobby"},
                 {"9Zone1", 9, 105, "9 Gas/Electric RTU - CS1 - Lobby"},
                 {"24Zone1", 24, 120, "24 Gas/Electric RTU - CS1 - Lobby"},
                 {"42Zone1", 42, 107, "42 Gas/Electric RTU - CS1 - Lobby"}};
  for (const auto& row : sensors) {
    SCOPED_TRACE(row.node.toStdString());
    QByteArray& bytes = Sensor(row.unit, row.sensor).parameters;
    bytes[2] = static_cast<char>(4 * row.unit);
    ZoneDescriptions[row.unit][SelectionOf(row.node).zone - 1] = "Lobby";
    OpenSetup(row.node);
    EXPECT_FALSE(window.Get()->isVisible());
    EXPECT_EQ(Says("lblAD"), row.head);
    EXPECT_EQ(Says("lblVersion"), "1.05");
    EXPECT_EQ(Says("lblDZSCalibrations(0)"), QString("%1 deg.F").arg(row.unit));
    EXPECT_TRUE(FindWindow(setup)->findChild<QAction*>("mnuSensors(4)"));
    Move("hscDZSCalibrations(0)", 7);
    Upload();
    EXPECT_EQ(bytes[2], 7);
    CloseSetup();
    EXPECT_TRUE(window.Get()->isVisible());
    EXPECT_EQ(Find<TabStrip>(Diagnostic, "UnitInfo").SelectedKey(), "status");
  }
  EXPECT_EQ(Sensor(3, 98).parameters[2], 16);
  EXPECT_EQ(Sensor(4, 97).parameters[2], 16);
}

TEST_F(ZoneWindows, BehindANetworkControllerBothKindsOpen) {
  ConnectTo(ControlledSite);
  network->At<RooftopUnit>(9)->status.Set(GetZoneDeviceConfig, 0);  // only the controller knows of its sensor
  Link(3).parameters[31] = 77;
  Sensor(9, 105).parameters[2] = 36;
  Elapse(60'000);
  OpenSetup("ZL3");
  EXPECT_EQ(Says("txtZLSeasonalSettings(0)"), "77 votes");
  EXPECT_EQ(Says("txtZLZone(1)"), "70 deg.F");
  CloseSetup();
  OpenSetup("9Zone1");
  EXPECT_EQ(Says("lblDZSCalibrations(0)"), "9 deg.F");
}

TEST_F(ZoneWindows, NoneOpensForADeviceThatWasLeftOrHasNotSentEverything) {
  ConnectTo(ZonedSite);
  network->faults.extraDelay = 2000;
  AskForParameters("3Zone2");
  Elapse(1500);
  ClickTab("status");
  Elapse(10'000);
  network->faults.extraDelay = 0;
  EXPECT_TRUE(ZoneDataFlags.CS[3][1]);
  EXPECT_FALSE(FindWindow(SensorSetup));

  const QByteArray parameters = std::exchange(Link(3).parameters, {});
  AskForParameters("ZL3");
  Elapse(15'000);
  EXPECT_FALSE(FindWindow(LinkSetup));
  EXPECT_EQ(Text("lblmsg"), "The device has not sent Zone Link. Please click on the tab to retry.");

  network->Unplug(105);
  ClickNode("9Zone1");
  Elapse(15'000);
  EXPECT_FALSE(FindWindow(SensorSetup));
  EXPECT_TRUE(Text("lblmsg").startsWith("The device has not sent Comfort Sensor."));
}

TEST_F(ZoneWindows, ASetThatComesLaterLeavesTheEditsAlone) {
  ConnectTo(ZonedSite);
  OpenSetup("9Zone1");
  Move("hscDZSCalibrations(0)", 7);
  const QByteArray expected = QByteArray(Sensor(9, 105).parameters).replace(2, 1, "\x07");
  network->Say({OwnAddress, GroupZoneDevice, ZoneDevice::Parameters, 105, QByteArray(27, 1)});
  Elapse(1000);
  Upload();
  EXPECT_EQ(Sensor(9, 105).parameters, expected);
}

// The sensor also says other things meanwhile.
TEST_F(ZoneWindows, OnASlowLineAnUploadEndsWhenTheSensorHasItAndNoOldByteComesBack) {
  ConnectTo(ZonedSite);
  network->faults.extraDelay = 2500;
  OpenSetup("9Zone1");
  Move("hscDZSCalibrations(0)", 7);
  const Frame status{OwnAddress, GroupZoneDevice, ZoneDevice::Status, 105, Sensor(9, 105).status.Bytes()};
  Timer talk(900, [&] { network->Say(status); });
  talk.SetEnabled(true);
  Upload();
  EXPECT_EQ(Sensor(9, 105).parameters[2], 7);
  CloseSetup();
  OpenSetup("9Zone1");
  EXPECT_EQ(Says("lblDZSCalibrations(0)"), "1.75 deg.F");
}

TEST_F(ZoneWindows, AnUploadThatFailsIsSaidAndClosingStillAsks) {
  ConnectTo(ZonedSite);
  for (const auto& [node, name] : {std::pair{"3Zone2", "Controller 3 - CSZ 2"}, {"ZL3", "ZL 3"}}) {
    OpenSetup(node);
    const auto devices = std::exchange(network->At<RooftopUnit>(3)->zoneDevices, {});
    Upload();
    EXPECT_TRUE(dialogs.asked.last().text.endsWith(QString("\nOffline: ") + name)) << name;
    network->At<RooftopUnit>(3)->zoneDevices = devices;
    CloseSetup();
    EXPECT_TRUE(dialogs.asked.last().text.startsWith("If you exit now")) << name;
  }
}

TEST_F(ZoneWindows, ClosingAsksUnlessTheDeviceHasWhatIsShown) {
  ConnectTo(ZonedSite);
  OpenSetup("ZL3");
  const auto asks = [this] {
    dialogs.WillAnswer(Answer::No);
    const bool refused = !FindWindow(setup)->Unload();
    dialogs.answers.clear();
    return refused;
  };
  EXPECT_TRUE(asks());
  EXPECT_EQ(dialogs.asked.last().title, "ZL ORVA Setup");
  Press("cmdZLORVA(2)");
  Click("frmZVSaveParameters", "cmdCancel");
  EXPECT_TRUE(asks()) << "the upload was cancelled";
  Upload();
  Move("hscZLZone(0)", 3);
  EXPECT_TRUE(asks()) << "changed since";
  Upload();
  EXPECT_FALSE(asks());
  EXPECT_FALSE(ZoneDataFlags.ZL[3]) << "the next window reads what the device really has";
}

TEST_F(ZoneWindows, ALostLinkClosesThemWithoutAQuestion) {
  ConnectTo(ZonedSite);
  OpenSetup("ZL3");
  ChooseTab(2);
  Elapse(3000);
  Press("cmdAirBalancing(1)", 200);
  network->HangUp();
  Elapse(5000);
  EXPECT_FALSE(FindWindow(LinkSetup));
  EXPECT_FALSE(dialogs.AskedTexts().join(' ').contains("Exit?"));
}

}  // namespace
