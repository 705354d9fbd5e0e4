// The tests of thermostat controls, building controllers, comfort sensors and zone links.
#include "core/unit_tables.h"
#include "tests/output_tests/test_tab_support.h"

TEST_F(TestTab, EveryOutputOfAThermostatControlFollowsItsButton) {
  OpenTest(4);
  EXPECT_EQ(Text("lblmsg"), "The HVAC unit/controller is ready to be tested.");
  for (int i = 0; i < 8; ++i) {
    const QString state = QString("lblNTCOutputTest(%1)").arg(8 + i), before = Text(state);
    Press(QString("cmdNTCOutputTest(%1)").arg(i));
    EXPECT_EQ(Text(state), before == "ON" ? "OFF" : "ON") << i;
  }
  ClickTab("errors");
  Elapse(1000);
  EXPECT_EQ(ModeOf(4), ZoneSensor);
}

TEST_F(TestTab, ABuildingControllerGetsItsFirstOverridesBackAlsoAfterAQuickReturn) {
  ConnectTo(TestSite);
  SendBusMessage(High, 5, GroupBCTest, 1, Hex("074001"));
  OpenTest(5);
  Click(Diagnostic, "cmdBCTest(7)");
  Press("cmdBCTest(2)");
  EXPECT_EQ(Text("lblOutputs(15)"), "ON");
  EXPECT_EQ(Text("lblOutputs(10)"), "OFF");
  network->faults.extraDelay = 1500;
  Elapse(3000);  // an answer from before the return comes after it
  ClickTab("test");
  ASSERT_TRUE(WaitUntil([this] { return IsOn("cmdBCTest(5)"); }, 20'000));
  Press("cmdBCTest(5)");
  ClickNode("Controller6");
  EXPECT_EQ(Told(5),
            (QStringList{"208/1 00c001", "208/1 00c005", "208/1 074001", "208/1 006001", "208/1 074001"}));
}

TEST_F(TestTab, ABuildingControllersOutputIsNeverForcedOnAndOffAtOnce) {
  ConnectTo(TestSite);
  SendBusMessage(High, 5, GroupBCTest, 1, Hex("000004"));
  OpenTest(5);
  for (int click = 0; click < 3; ++click) Press("cmdBCTest(2)");
  EXPECT_EQ(Told(5), (QStringList{"208/1 000400", "208/1 000004", "208/1 000400"}));
}

// It was exchanged while another unit was shown, and the user is quick.
TEST_F(TestTab, ANewBuildingControllerIsNotLeftWithAForcedOutput) {
  for (int click = 0; click < 8000; click += 500) {
    ConnectTo("1 TGx 5.21\n5 BC 2.00");
    OpenTest(1);
    network->Replace("5 BC 2.10");
    ClickNode("Controller5");
    Elapse(click);
    const auto* output = window.Get()->findChild<QWidget*>("cmdBCTest(1)");
    if (output && output->isEnabled()) Click(Diagnostic, "cmdBCTest(1)");
    Elapse(20'000);
    ClickNode("Controller1");
    Elapse(20'000);
    EXPECT_EQ(network->At<Controller>(5)->status.Bytes().mid(39, 3), Hex("000000")) << click;
    window.Get()->Unload();
  }
}

TEST_F(TestTab, ABuildingControllerIsReadyAtOnceAlsoOnALargeSite) {
  QString site = "5 BC 2.00\n";
  for (int unit = 6; unit <= 40; ++unit) site += QString("%1 TGx 5.21\n").arg(unit);
  ConnectTo(site);
  OpenTest(6);
  ClickNode("Controller5");
  Elapse(3000);
  EXPECT_TRUE(IsOn("cmdBCTest(1)"));
}

TEST_F(TestTab, ABuildingControllerWithoutStatusGetsNoOverrides) {
  ConnectTo(TestSite);
  network->Unplug(5);
  Elapse(1000);
  UnitStatusTable[5][StatusStoredRow] = 0;
  OpenTest(5);
  EXPECT_FALSE(IsOn("cmdBCTest(0)"));
  ClickTab("status");
  EXPECT_EQ(Told(5), QStringList());
}

TEST_F(TestTab, ASensorIsTestedAndReleasedByItsOwnRoads) {
  ConnectTo(TestSite);
  for (const Address unit : {8, 9}) Sensor(unit, OwnSensorAddress(unit)).status.Set(GetZoneStatusByte0, 1);
  const struct {
    Address unit;
    int zone;
    Address sensor;
    QStringList relayed, straight;
  } cases[] = {
      {3, 2, 98, {"31", "417f", "32", "42", "32", "42"}, {}},
      {8, 1, 104, {"417f", "32", "42"}, {"224/49", "224/50", "224/66"}},
      {9, 1, 105, {"31", "417f", "32", "42", "32", "42"}, {}},
  };
  for (const auto& [unit, zone, sensor, relayed, straight] : cases) {
    SCOPED_TRACE(unit);
    OpenTest(unit, zone);
    const bool wasOn = Text("lblDZSTitle(0)").endsWith("ON");
    Press("cmdDZSTest(0)");
    Bar("hscDZSDamper").SetValue(50);
    Press("cmdDZSTest(2)");
    EXPECT_EQ(Text("lblDZSTitle(0)"), wasOn ? "VAV Box Fan      OFF" : "VAV Box Fan      ON");
    EXPECT_EQ(Text("lblDZSTitle(2)"), "Damper Position     50%");
    window.Get()->Unload();
    Elapse(1000);
    const QStringList told = Told(unit);
    ASSERT_EQ(told.size(), relayed.size());
    for (int i = 0; i < told.size(); ++i)
      EXPECT_TRUE(told[i].startsWith("192/112 " + QString::number(sensor, 16) + "e0" + relayed[i])) << i;
    EXPECT_EQ(Commands(sensor), straight);
    EXPECT_FALSE(Sensor(unit, sensor).IsForced());
    EXPECT_NE(GetZoneDamperPosition(unit, sensor - FirstZoneDevice), 50) << "nor do the screens say so";
  }
}

TEST_F(TestTab, BehindANetworkControllerTheFramesGoStraight) {
  ConnectTo("3 THx 5.21 zones=1-4\n176 Master 1.02");
  OpenTest(3, 2);
  const QString fan = Text("lblDZSTitle(0)"), heat = Text("lblDZSTitle(1)");
  Click(Diagnostic, "cmdDZSTest(0)");
  Click(Diagnostic, "cmdDZSTest(1)");
  Press("cmdDZSTest(2)");
  Elapse(20'000);
  EXPECT_NE(Text("lblDZSTitle(0)"), fan) << "the second click keeps the first";
  EXPECT_NE(Text("lblDZSTitle(1)"), heat);
  ClickNode("ZL3");
  Elapse(15'000);
  EXPECT_EQ(Commands(98), (QStringList{"224/49", "224/49", "224/65", "224/50", "224/66"}));
  EXPECT_FALSE(IsOn("cmdZLTest1(1)"));
  Press("cmdZLTest4(2)");
  EXPECT_EQ(Told(NetworkController).filter("192/"), QStringList{"192/204 0000000002"});
}

TEST_F(TestTab, ASensorIsReleasedWhenItsUnitIsReplaced) {
  ConnectTo("3 THx 5.21 zones=1-4\n176 Master 1.02");
  OpenTest(3, 2);
  Press("cmdDZSTest(2)");
  const auto& sensor = *network->At<ComfortSensor>(98);
  ASSERT_TRUE(sensor.IsForced());
  Exchange("3 THx 6.01");
  Elapse(60'000);
  EXPECT_FALSE(sensor.IsForced());
}

TEST_F(TestTab, AZoneWithoutDamperHasNoTestAndGetsNothing) {
  OpenTest(8, 1);
  EXPECT_EQ(Text("lblTitle(7)"), "Test is not available on this zone.");
  ClickNode("Controller2");
  Elapse(10'000);
  ClickNode("2Zone1");
  EXPECT_EQ(Text("lblmsg"), "Test is not available on this controller.");
  EXPECT_EQ(window.Get()->findChild<QWidget*>("fraUnitTest"), nullptr);
  ClickTab("status");
  Elapse(1000);
  EXPECT_EQ(Told(8) + Told(97) + Told(104), QStringList());
  EXPECT_EQ(ModeOf(2), ZoneSensor);
}

TEST_F(TestTab, AZoneLinkIsToldOnlyWhatItSaidItselfAndWhatWasClicked) {
  ConnectTo("1 TGx 5.21 zones=1-2\n3 THx 5.21 zones=1-4");
  Unit(3).zoneDevices[NetworkController]->Answer({GroupNetworkService, 0xCC, Hex("0200020000")});
  OpenTest(1, 1);
  ClickNode("ZL1");
  Elapse(5000);
  Press("cmdZLTest4(1)");
  ClickNode("ZL3");
  EXPECT_FALSE(IsOn("cmdZLTest1(1)")) << "before its first answer";
  Elapse(5000);
  EXPECT_EQ(Text("lblZLTest(3)"), "Digital Input 2 - Purge");
  Click(Diagnostic, "cmdZLTest1(1)");
  WaitUntil([this] { return !Told(3).isEmpty(); }, 5000);
  Press("cmdZLTest3(1)");
  EXPECT_EQ(Text("lblZLTest(1)"), "On");
  EXPECT_EQ(Text("lblZLTest(7)"), "On");
  ClickTab("status");
  Elapse(5000);
  EXPECT_EQ(Told(3), (QStringList{"192/112 b0c0cc0201020000", "192/112 b0c0cc0201020100"}));
}

TEST_F(TestTab, AZoneLinkKeepsTheModesOfTheLastClickAndThoseThatOthersHaveSet) {
  ConnectTo("3 THx 5.21 zones=1-4");
  OpenTest(3, 2);
  ClickNode("ZL3");
  Elapse(5000);
  network->ForgetHeard();
  Click(Diagnostic, "cmdZLTest1(1)");
  WaitUntil([this] { return !Told(3).isEmpty(); }, 5000);
  Elapse(100);
  const QByteArray fromBefore = Hex("b0c0cb 00 0000 0000 0000 0000 0001");  // it was on its way already
  network->Say({OwnAddress, GroupNetworkService, NetworkService::CmdForwardReply, 3, fromBefore});
  Elapse(100);
  Press("cmdZLTest3(2)");
  Unit(3).zoneDevices[NetworkController]->Answer({GroupNetworkService, 0xCC, Hex("0100010000")});
  Elapse(9000);
  Press("cmdZLTest4(1)");
  EXPECT_EQ(Told(3), (QStringList{"192/112 b0c0cc0001000000", "192/112 b0c0cc0001000200",
                                  "192/112 b0c0cc0100010001"}));
}

// Some controllers tell it late, and then give another status from then on. Others never do.
TEST_F(TestTab, AControllerIsTestedAlsoBeforeItHasToldItsVersion) {
  const struct {
    Address unit;
    QStringList test, end;
  } cases[] = {{1, {"8/209", "8/208", "1/91"}, {"8/209", "8/17"}},
               {4, {"8/209", "8/208"}, {"8/209", "8/17"}},
               {5, {"208/1"}, {"208/1"}}};
  for (const auto& [unit, test, end] : cases) {
    SCOPED_TRACE(unit);
    ConnectTo("1 TGx 5.21 ignores=192\n4 NTC 1.05 ignores=192\n5 BC 2.00 ignores=192");
    OpenTest(unit);
    if (unit == 5) Press("cmdBCTest(2)");
    network->At<Controller>(unit)->ignoredQuestions = {};
    Elapse(60'000);
    EXPECT_EQ(Commands(unit), test);
    network->ForgetHeard();
    ClickTab("status");
    Elapse(30'000);
    EXPECT_EQ(Commands(unit), end);
    window.Get()->Unload();
  }
}

TEST_F(TestTab, OneThatTellsItsVersionInItsTestIsBelievedAfterIt) {
  ConnectTo("1 TGx 5.21 ignores=192");
  OpenTest(1);
  Unit(1).ignoredQuestions = {};
  Elapse(60'000);
  ChooseThermostatTest();
  ClickTab("status");
  Elapse(60'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}
