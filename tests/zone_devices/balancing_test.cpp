// Air balancing through a unit, and behind a network controller.
#include <QLineEdit>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "bus/unit_commands.h"
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "phone_book/current_network.h"
#include "phone_book/network_dialog.h"
#include "platform/controls/lists.h"
#include "platform/registry/settings.h"
#include "tests/support/full_disk.h"
#include "tests/zone_devices/zone_support.h"

namespace {

class Balancing : public ZoneDeviceTest {
 protected:
  enum Mode { Normal, Minimum, Maximum };

  void OpenTab(const QString& node = "ZL3") {
    OpenSetup(node);
    ChooseTab(2);
    ASSERT_TRUE(WaitUntil([this] { return Get("fraZLAirBalancing").isVisible(); }, 20'000));
  }
  // Behind a network controller. Gives the command that brings the unit's inputs back.
  QString OpenWithOtherInputs() {
    ConnectTo(ControlledSite);
    network->At<RooftopUnit>(3)->status.Set(IsSmokeAlarmOn, true);  // any input that balancing hasn't
    Elapse(30'000);
    OpenTab();
    return QString::asprintf("01/2e %02x", UnitStatusTable[3][4]);
  }
  void ChangeTo(Mode mode, int milliseconds = 15'000) {
    Press(QString("cmdAirBalancing(%1)").arg(mode), milliseconds);
  }
  void ChangeToNormalWithout(ComfortSensor& deaf, int milliseconds) {
    deaf.dead = true;
    ChangeTo(Normal, milliseconds);
    deaf.dead = false;
  }
  bool IsResting() const { return !Get("cmdAirBalancing(0)").isEnabled(); }
  QString Box(int index) const { return Says(QString("txtZLAirBalancing(%1)").arg(index)); }
  int ZoneMode() const { return Sensor(3, 113).status.At(GetZoneModeCode.byte); }

  void WalkThrough() {
    OpenTab();
    EXPECT_EQ(Get<ComboBox>("cboZLAirBalancingZone").count(), 3);
    EXPECT_FALSE(Get("cmdSetDamperPosition").isEnabled());
    ChooseZone("cboZLAirBalancingZone", 5);
    ChangeTo(Maximum);
    EXPECT_EQ(Box(4) + ' ' + Box(2), "Maximum Damper Position: 100 %");
    Move("hscAirBalancing", 70);
    Press("cmdSetDamperPosition", 30'000);
    EXPECT_EQ(Box(2), "Damper Position: 70 %");
    ChangeTo(Minimum);
    EXPECT_EQ(Says("cmdSetDamperPosition"), "Set Min. Damper Position");
    Move("hscAirBalancing", 10);
    ZoneDataFlags.CS[3][4] = true;
    Press("cmdSetDamperPosition", 3000);
    EXPECT_FALSE(ZoneDataFlags.CS[3][4]);
    ChangeTo(Normal);
    EXPECT_EQ(Box(4), "Normal");
    EXPECT_EQ(ZoneMode(), 1);
    EXPECT_EQ(Sensor(3, 101).parameters.mid(9, 2).toHex(), "19b2");
    EXPECT_EQ(Sensor(3, 98).parameters.mid(9, 2).toHex(), "33ff");
  }
};

TEST_F(Balancing, ThroughTheUnitKeepsTheTestModesOfTheZoneLink) {
  ConnectTo(ZonedSite);
  // Each differs from the others, and from whether its input or relay is on.
  Link(3).Answer({GroupNetworkService, NetworkService::SetZoneLinkModes, Hex("0002030405")});
  WalkThrough();
  EXPECT_EQ(Told(3).value(0), "c0/70 b0c0cc0202030405");
}

TEST_F(Balancing, WorksBesideAnotherMaster) {
  ConnectTo(ZonedSite + "130 Master 1.00\n");
  WalkThrough();
}

TEST_F(Balancing, BehindANetworkControllerTheToolTellsUnitAndZones) {
  ConnectTo(ControlledSite);
  WalkThrough();
  EXPECT_EQ(Told(96), (QStringList{"08/11", "08/12", "08/01", "08/01"}));
  EXPECT_EQ(Told(3).value(0), "01/2e 41");
}

TEST_F(Balancing, NormalSendsTheInputsFromBeforeAlsoInALaterWindow) {
  const QString before = OpenWithOtherInputs();
  ASSERT_NE(before, "01/2e 41");
  ChangeTo(Minimum, 30'000);
  ASSERT_EQ(UnitStatusTable[3][4], 0x41);
  CloseSetup();
  OpenTab();
  EXPECT_EQ(Box(4), "Minimum");
  ChangeTo(Normal, 0);
  ChooseTab(2);  // the status is still the forced one
  Elapse(15'000);
  ChangeTo(Normal);
  EXPECT_EQ(Told(3), (QStringList{"01/2e 41"} + QStringList(4, before)));

  UnitStatusTable[3][4] = 0x43;
  emit OnBus().StatusArrived(3);
  ChooseTab(2);
  ChangeTo(Normal);
  EXPECT_EQ(Told(3).last(), "01/2e 43") << "now they are the unit's own";
}

TEST_F(Balancing, AReplacedUnitKeepsItsOwnInputs) {
  const QString before = OpenWithOtherInputs();
  ChangeTo(Maximum, 30'000);
  network->Unplug(3);
  Elapse(300'000);
  network->Replace("3 THx 6.01");
  network->At<RooftopUnit>(3)->status.Set(IsSmokeAlarmOn, true);
  network->Plug(3);
  Elapse(60'000);
  const QString own = QString::asprintf("01/2e %02x", UnitStatusTable[3][4]);
  ASSERT_NE(own, before);
  ChangeTo(Normal);
  EXPECT_EQ(Told(3).last(), own);
  ChangeTo(Minimum, 30'000);
  ChangeTo(Normal);
  EXPECT_EQ(Told(3), (QStringList{"01/2e 41", own, own, "01/2e 41", own, own}));
}

TEST_F(Balancing, AUnitThatWasSilentForAWhileGetsItsInputsBack) {
  const QString before = OpenWithOtherInputs();
  ChangeTo(Maximum, 30'000);
  network->Unplug(3);
  Elapse(300'000);
  network->Plug(3);
  Elapse(60'000);
  ChangeTo(Normal);
  EXPECT_EQ(Told(3).last(), before);
}

TEST_F(Balancing, AUnitThatMissedNormalStillGetsItsInputsBack) {
  const QString before = OpenWithOtherInputs();
  ASSERT_NE(before, "01/2e 41");
  ChangeTo(Maximum, 30'000);
  network->Unplug(3);
  ChangeTo(Normal, 2000);
  network->Plug(3);
  Elapse(30'000);
  ASSERT_EQ(UnitStatusTable[3][4], 0x41);
  ChooseTab(2);
  ChangeTo(Normal);
  EXPECT_EQ(Told(3).last(), before);
}

// It doesn't tell that it has missed its inputs.
TEST_F(Balancing, OneLostFrameOfNormalLeavesTheUnitNotForced) {
  OpenWithOtherInputs();
  ChangeTo(Maximum, 30'000);
  network->Unplug(3);
  Clock::After(600, [this] { network->Plug(3); });
  ChangeTo(Normal, 30'000);
  RooftopUnit& unit = *network->At<RooftopUnit>(3);
  unit.status.Set(IsSmokeAlarmOn, true);  // which a forced unit doesn't tell
  unit.Answer({GroupStatusRequest, StatusRequest::AskStatus, {}});
  EXPECT_TRUE(unit.status.Is(IsSmokeAlarmOn));
}

// The watched zone misses Normal twice, and answers.
TEST_F(Balancing, NormalGoesAgainWhenTheAnswerStillTellsMaximum) {
  const QString before = OpenWithOtherInputs();
  ChangeTo(Maximum, 30'000);
  network->ForgetHeard();
  ChangeToNormalWithout(Sensor(3, 98), 2800);
  Elapse(3000);
  EXPECT_TRUE(IsResting()) << "under the same hourglass";
  Elapse(3000);
  EXPECT_FALSE(IsResting());
  EXPECT_EQ(Box(4), "Normal");
  EXPECT_EQ(Sensor(3, 98).status.At(GetZoneModeCode.byte), 1);
  EXPECT_EQ(Told(96), QStringList(4, "08/01"));
  EXPECT_EQ(Told(3), QStringList(4, before));
}

TEST_F(Balancing, ThroughTheUnitItGoesAgainWithTheNewestTestModesOfTheZoneLink) {
  ConnectTo(ZonedSite);
  OpenTab();
  ChangeTo(Maximum);
  network->Unplug(3);
  ChangeTo(Normal, 900);
  network->Plug(3);
  Link(3).Answer({GroupNetworkService, NetworkService::SetZoneLinkModes, Hex("0200010002")});
  network->ForgetHeard();
  Elapse(15'000);
  EXPECT_EQ(Box(4), "Normal");
  EXPECT_EQ(ZoneMode(), 1);
  EXPECT_EQ(Told(3), QStringList("c0/70 b0c0cc0000010002"));
}

TEST_F(Balancing, AZoneLinkThatTellsItsNewModeLateIsNotTakenForOneThatHasEndedIt) {
  ConnectTo(ZonedSite);
  OpenTab();
  ChangeTo(Minimum, 700);
  Link(3).Answer({GroupNetworkService, NetworkService::SetZoneLinkModes, Hex("0000000000")});
  Elapse(10'000);
  Link(3).Answer({GroupNetworkService, NetworkService::SetZoneLinkModes, Hex("0100000000")});
  Elapse(10'000);
  EXPECT_EQ(Box(4), "Minimum");
  CloseSetup();
  dialogs.asked.clear();
  ExpectProgramEnd([this] {
    EXPECT_TRUE(
        dialogs.AskedTexts().join('|').startsWith("Air balancing may still be in force: Controller 3."));
  });
  ShutDownProgram();
}

// By somebody else, or later than it was waited for.
TEST_F(Balancing, WhatAZoneLinkTellsAsEndedIsNotNamedAtTheEnd) {
  ConnectTo(ZonedSite);
  OpenTab();
  ChangeTo(Maximum, 60'000);
  CloseSetup();
  Link(3).Answer({GroupNetworkService, NetworkService::SetZoneLinkModes, Hex("0000000000")});
  OpenTab();
  Elapse(10'000);
  EXPECT_EQ(Box(4), "Normal");
  dialogs.asked.clear();
  ExpectProgramEnd([this] { EXPECT_EQ(dialogs.AskedTexts(), QStringList()); });
  ShutDownProgram();
}

TEST_F(Balancing, ACommandIsWaitedForAndWhenItIsDroppedThatIsSaidAndNothingFollows) {
  ConnectTo(ControlledSite);
  OpenTab();
  ResetController(3);  // until it has started, the command waits
  ChangeTo(Maximum, 9000);
  EXPECT_TRUE(IsResting());
  ClearQueues();
  Elapse(5000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("The damper setting could not be sent. Please try again."));
  EXPECT_EQ(Told(96), QStringList());
}

// Another master talks all the time: commands leave, but questions wait. The last answer is from before
// Normal.
TEST_F(Balancing, TheButtonsWaitForNoQuestion) {
  ConnectTo(ZonedSite + "130 Master 1.00\n");
  OpenTab();
  ChangeTo(Maximum);
  network->faults.extraDelay = 1500;
  Elapse(1500);
  network->ForgetHeard();
  Timer master(700, [this] { network->Say({2, 6, 134, 130}); });
  master.SetEnabled(true);
  ChangeTo(Normal, 7000);
  EXPECT_FALSE(IsResting());
  EXPECT_EQ(Told(3).size(), 1);
}

TEST_F(Balancing, WhatAZoneSaidBeforeNormalIsNoAnswerToIt) {
  ConnectTo(ControlledSite);
  OpenTab();
  ChangeTo(Maximum, 30'000);
  ChangeTo(Normal, 500);
  network->Say({OwnAddress, GroupZoneDevice, ZoneDevice::Status, 98, Sensor(3, 98).status.Bytes()});
  Sensor(3, 98).dead = true;
  Elapse(15'000);
  EXPECT_EQ(Box(4), "Normal");
  EXPECT_EQ(Told(96).count("08/01"), 2);
}

// It would end the new one.
TEST_F(Balancing, NormalIsNotRepeatedOnceAnotherUnitIsBalanced) {
  ConnectTo("3 THx 5.21 zones=2\n12 THx 5.21 zones=7\n176 Master 1.00\n");
  OpenTab();
  ChangeTo(Maximum, 30'000);
  ChangeToNormalWithout(Sensor(3, 98), 5000);
  CloseSetup();
  OpenSetup("ZL12");
  ChooseTab(2);
  Elapse(20'000);
  network->ForgetHeard();
  ChangeTo(Maximum, 60'000);
  EXPECT_EQ(Told(96), QStringList("08/11"));
}

// One command is for the zones of all units behind a network controller, and the comfort sensors of units
// without zones hear it too.
class BalancingOfAllUnits : public Balancing {
 protected:
  void SetUp() override {
    ConnectTo("3 THx 5.21 zones=2,5\n9 TGx 6.01 sensor\n12 THx 5.21 zones=7\n176 Master 1.00\n");
    Elapse(60'000);
    OpenTab();
  }
  ComfortSensor& Zone(Address sensor) const { return *network->At<ComfortSensor>(sensor); }
  void SetModes(const QList<Address>& sensors, int mode) const {
    for (const Address sensor : sensors) Zone(sensor).SetMode(mode);
  }
  void ExpectNamedAtTheEnd(const QString& units) {
    dialogs.asked.clear();
    ExpectProgramEnd([this, units] {
      const QString said = dialogs.AskedTexts().join('|');
      EXPECT_EQ(said.section('\n', 0, 0),
                units.isEmpty() ? "" : "Air balancing may still be in force: " + units + '.');
    });
    ShutDownProgram();
  }
};

// A zone that is dead may have missed Normal, but the others purge by now, or it was long ago.
class LastNormal : public BalancingOfAllUnits, public ::testing::WithParamInterface<int> {};

TEST_P(LastNormal, EndsNoPurgeOfTheSite) {
  ChangeTo(Maximum, 60'000);
  Zone(101).dead = true;
  ChangeTo(Normal, GetParam());
  network->ForgetHeard();
  if (GetParam() < 600'000) SetModes({98, 103, 105}, 17);
  ExpectProgramEnd([this] { EXPECT_EQ(Told(96), QStringList()); });
  ShutDownProgram();
}
INSTANTIATE_TEST_SUITE_P(After, LastNormal, ::testing::Values(120'000, 700'000),
                         ::testing::PrintToStringParamName());

TEST_F(BalancingOfAllUnits, WhatSomebodyElseTellsTheZonesLaterIsNotEnded) {
  ChangeTo(Maximum, 60'000);
  Zone(98).dead = true;
  ChangeTo(Normal, 3'600'000);
  network->ForgetHeard();
  SetModes({101, 103, 105}, 17);
  Elapse(120'000);
  Zone(98).dead = false;
  Elapse(120'000);
  EXPECT_EQ(Told(96), QStringList());
  EXPECT_EQ(Box(4), "Normal");
}

TEST_F(BalancingOfAllUnits, APurgeOfTheSiteIsNoBalancingThatIsLeft) {
  ChangeTo(Maximum, 60'000);
  Zone(98).dead = true;
  ChangeTo(Normal, 3'600'000);
  SetModes({98, 101, 103, 105}, 17);
  Zone(98).dead = false;  // by the same power cut, say
  Elapse(120'000);
  EXPECT_EQ(Told(96), (QStringList{"08/11", "08/01", "08/01"}));
  ExpectNamedAtTheEnd("");
}

// The unit that is shown is polled more often than the others.
TEST_F(Balancing, APurgeThatHasJustBegunIsNotEndedForAZoneThatComesBackWithIt) {
  ConnectTo("3 THx 5.21 zones=2\n12 THx 5.21 zones=7\n176 Master 1.00\n");
  OpenTab();
  ChangeTo(Maximum, 60'000);
  ChangeToNormalWithout(Sensor(3, 98), 600'000);
  Sensor(12, 103).SetMode(17);
  Elapse(120'000);
  EXPECT_EQ(Told(96), (QStringList{"08/11", "08/01", "08/01"}));
}

TEST_F(BalancingOfAllUnits, NorIsAZoneThatPurgedByItselfBefore) {
  Timer purge(100, [this] { Zone(103).SetMode(17); });
  purge.SetEnabled(true);
  Elapse(60'000);
  ChangeTo(Maximum, 60'000);
  ChangeTo(Normal, 300'000);
  EXPECT_EQ(Told(96), (QStringList{"08/11", "08/01", "08/01"}));
  ExpectNamedAtTheEnd("");
}

TEST_F(BalancingOfAllUnits, ANormalThatTheWatchedZoneTellsLaterCountsToo) {
  ChangeTo(Maximum, 60'000);
  Timer stubborn(100, [this] { Zone(98).SetMode(17); });
  stubborn.SetEnabled(true);
  ChangeTo(Normal, 60'000);
  EXPECT_EQ(Box(4), "Maximum");
  stubborn.SetEnabled(false);
  Zone(98).SetMode(1);
  Elapse(60'000);
  EXPECT_EQ(Box(4), "Normal");
  ExpectNamedAtTheEnd("");
}

// The dampers of both are released by the second one's Normal, but the first one is still forced to run.
TEST_F(BalancingOfAllUnits, OfTwoUnitsThatWereBalancedTheOneWithoutNormalIsNamed) {
  ChangeTo(Maximum, 60'000);
  CloseSetup();
  OpenTab("ZL12");
  ChangeTo(Maximum, 60'000);
  ChangeTo(Normal, 60'000);
  EXPECT_EQ(Told(96), (QStringList{"08/11", "08/11", "08/01", "08/01"}));
  ExpectNamedAtTheEnd("Controller 3");
}

// Unit, mode, inputs and whose they are, as the next start finds them.
QString Kept(const QString& network = "Plant2") { return ReadSetting("Balancing/" + network).toString(); }

TEST_F(Balancing, ModeAndInputsAreKeptFromBeforeTheFirstCommandUntilNormalHasLeft) {
  const int own = OpenWithOtherInputs().right(2).toInt(nullptr, 16);
  ChangeTo(Maximum, 0);
  EXPECT_TRUE(Kept().startsWith(QString("3:2:%1:").arg(own)));
  Elapse(30'000);
  ChangeTo(Minimum);
  ChangeTo(Normal, 0);
  CloseSetup();
  ASSERT_FALSE(Told(96).contains("08/01"));
  EXPECT_TRUE(Kept().startsWith(QString("3:1:%1:").arg(own)));
  Elapse(10'000);
  EXPECT_EQ(Kept(), "");
}

TEST_F(Balancing, TheyAreKeptAsLongAsAZoneStaysHeld) {
  ConnectTo(ControlledSite);
  OpenTab();
  ChangeTo(Maximum, 60'000);
  Timer stubborn(100, [this] { Sensor(3, 98).SetMode(17); });
  stubborn.SetEnabled(true);
  ChangeTo(Normal, 300'000);
  EXPECT_TRUE(Kept().startsWith("3:2:"));
  EXPECT_EQ(Box(4), "Maximum");
  EXPECT_EQ(Told(96).count("08/01"), 6) << "three times two";
}

TEST_F(Balancing, WhatAFullDiskDoesNotKeepIsSaid) {
  const QString before = OpenWithOtherInputs();
  const auto saidWithoutRoom = [this](const auto& step) {
    dialogs.asked.clear();
    WithRoomFor(0, step);
    return dialogs.AskedTexts().join('|');
  };
  EXPECT_TRUE(saidWithoutRoom([this] { ChangeTo(Maximum); }).contains("Click Normal before"));
  ChangeTo(Minimum);
  EXPECT_TRUE(saidWithoutRoom([] { MoveBalancingSetting("Plant2", "Roof"); }).contains("\"Plant2\""));
  EXPECT_NE(Kept(), "");
  EXPECT_TRUE(saidWithoutRoom([this] { ChangeTo(Normal); }).contains("After a new start"));
  EXPECT_EQ(Told(3).last(), before);
}

TEST_F(Balancing, ANewStartGoesOnWithWhatWasKept) {
  WriteSetting("Balancing/Plant2", "12:1:64 3:2:194");
  WriteSetting("Balancing/Plant3", "3:1:0");
  ConnectTo(ControlledSite);
  network->At<RooftopUnit>(3)->Answer({1, 46, Hex("41")});
  Sensor(3, 101).SetMode(17);
  Elapse(30'000);
  OpenTab();
  EXPECT_EQ(Box(4), "Maximum");
  ChangeTo(Normal);
  EXPECT_EQ(Told(3), QStringList(2, "01/2e c2"));
  Elapse(30'000);
  EXPECT_EQ(Kept() + '|' + Kept("Plant3"), "12:1:64|3:1:0");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(Balancing, AUnitThatIsNoLongerForcedAtTheNewStartKeepsItsOwnInputs) {
  WriteSetting("Balancing/Plant2", "3:2:194");
  ConnectTo(ControlledSite);
  Sensor(3, 101).SetMode(17);
  Elapse(30'000);
  OpenSetup("ZL3");
  UnitStatusTable[3][4] = 0x01;
  ChooseTab(2);
  Elapse(20'000);
  EXPECT_EQ(Box(4), "Normal") << "somebody has ended it";
  EXPECT_EQ(Kept(), "");
  ChangeTo(Normal);
  EXPECT_EQ(Told(3), QStringList(2, "01/2e 01"));
}

TEST_F(Balancing, WhatWasKeptCountsWhileTheUnitStillRunsAsForced) {
  ConnectTo(
      "3 THx 5.21 zones=2\n4 THx 5.21 zones=3\n5 THx 5.21 zones=4\n6 THx 5.21 zones=5\n7 THx 5.21 zones=6\n"
      "176 Master 1.00\n");
  OpenTab();
  ChangeTo(Maximum);
  const QString sameController = ':' + Kept().section(':', 3);
  ChangeTo(Normal);
  CloseSetup();
  const struct {
    QString controller;
    int inputs;
    const char *shown, *told;
  } cases[] = {{sameController, 0x41, "Maximum", "01/2e 43"},
               {sameController, 0x08, "Normal", "01/2e 08"},
               {":48/5.21", 0x41, "Normal", "01/2e 41"},
               {"", 0x41, "Maximum", "01/2e 43"}};  // as earlier versions have kept it
  Address unit = 4;
  for (const auto& each : cases) {
    SCOPED_TRACE(unit);
    WriteSetting("Balancing/Plant2", QString("%1:2:67").arg(unit) + each.controller);
    OpenSetup(QString("ZL%1").arg(unit));
    UnitStatusTable[unit][4] = static_cast<quint8>(each.inputs);
    ChooseTab(2);
    ASSERT_TRUE(WaitUntil([this] { return Get("fraZLAirBalancing").isVisible(); }, 20'000));
    EXPECT_EQ(Box(4), each.shown);
    ChangeTo(Normal, 40'000);
    EXPECT_EQ(Told(unit++), QStringList(2, each.told));
    EXPECT_EQ(Kept(), "");
    CloseSetup();
  }
}

// Straight to the tab, before any zone has been heard.
TEST_F(Balancing, ANewStartOnANetworkWithoutANameGoesOnTooAndNormalEndsIt) {
  WriteSetting("Balancing/NetworkFromLastPoll", "3:1:194");
  ConnectTo(ControlledSite);
  NetworkName = "New_Network_AutoPoll";
  network->At<RooftopUnit>(3)->Answer({1, 46, Hex("41")});
  Elapse(30'000);
  OpenTab();
  EXPECT_EQ(Box(4), "Minimum");
  ChangeTo(Normal);
  EXPECT_EQ(Told(3), QStringList(2, "01/2e c2"));
  EXPECT_EQ(Kept("NetworkFromLastPoll"), "");
}

TEST_F(Balancing, WhatWasKeptFollowsTheNetworkToItsNewName) {
  WriteSetting("SerialPorts/COM1", "/dev/null");
  WriteSetting("Balancing/NetworkFromLastPoll", "3:2:194");
  NetworkName = "New_Network_AutoPoll";
  auto* dialog = new NetworkDialog(NetworkDialog::Task::RenameCurrent);
  dialog->Present();
  Find<QLineEdit>(dialog->objectName(), "txtNetworkName").setText("Roof");
  Find<QComboBox>(dialog->objectName(), "cboModemName").setCurrentText("COM1");
  Click(dialog->objectName(), "cmdDone");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  EXPECT_EQ(Kept("Roof") + '|' + Kept("NetworkFromLastPoll"), "3:2:194|");
}

TEST_F(Balancing, ALimitNeverGoesToAnotherUnitsSensorOnTheBus) {
  ConnectTo("3 THx 5.21 zones=2,5,17\n5 TGx 5.21 sensor\n");
  OpenTab();
  ChooseZone("cboZLAirBalancingZone", 5);
  ChangeTo(Maximum);
  UnitStatusTable[3][GetZoneDeviceConfig.byte] |= OwnSensorBit;
  Move("hscAirBalancing", 70);
  Press("cmdSetDamperPosition", 3000);
  EXPECT_EQ(Told(3).last(), "c0/70 65e0150ab2");
  EXPECT_EQ(Told(101), QStringList());
}

TEST_F(Balancing, OneChangeRunsAtATimeAndOutlastsItsWindow) {
  ConnectTo(ControlledSite);
  OpenTab();
  ChangeTo(Maximum, 0);
  EXPECT_FALSE(Get("cmdAirBalancing(0)").isEnabled() || Get("cmdSetDamperPosition").isEnabled());
  CloseSetup();
  Elapse(10'000);
  EXPECT_EQ(ZoneMode(), 17);
  EXPECT_EQ(Told(96), QStringList("08/11"));
}

TEST_F(Balancing, AChangeOutlastsTheProgram) {
  ConnectTo(ControlledSite);
  OpenTab();
  ChangeTo(Minimum);
  ChangeTo(Normal, 0);
  ExpectProgramEnd([this] { EXPECT_EQ(ZoneMode(), 1); });
  ShutDownProgram();
}

TEST_F(Balancing, WithoutAZoneNothingCanBeSet) {
  ConnectTo(ZonedSite);
  Link(3).zones.clear();
  OpenSetup("ZL3");
  ZonePresent[3] = {};
  ChooseTab(2);
  Elapse(3000);
  ChangeTo(Maximum);
  EXPECT_EQ(Box(4), "Maximum");
  EXPECT_FALSE(Get("cmdSetDamperPosition").isEnabled());
}

TEST_F(Balancing, IsRefusedWithoutZonesOfALink) {
  ConnectTo(ZonedSite);
  OpenSetup("ZL24");
  ChooseTab(2);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("Air Balancing is only available on multi-zone ZL network."));
  EXPECT_EQ(Get<TabStrip>("tabZLORVASetup").SelectedIndex(), 1);
}

TEST_F(Balancing, TheBoardsVoltsAreTranslated) {
  ConnectTo(ZonedSite);
  OpenTab();
  network->Unplug(3);
  Elapse(1000);
  ReportedBytes& board = network->At<RooftopUnit>(3)->boards.Record(ExpansionBoard::VAV);
  board.Put(GetVAVAnalogOutput1.byte, 50);
  board.Put(GetVAVAnalogInput1.byte, 51);
  StoreExpansionBoardReply(3, board.Bytes());
  Elapse(2000);
  EXPECT_EQ(Box(5), "VFD Blower (0-10VDC):   50 %");
  EXPECT_EQ(Box(6), "Bypass Damper (10-2VDC):   62 %");
  EXPECT_EQ(Box(7), "0 - 1.25 inWC:   0.25 inWC");
}

}  // namespace

TEST_F(Balancing, WhatNoBoardAndNoZoneHasToldIsLeftOut) {
  ConnectTo("3 TGx 5.21 vav zones=1-2 dead-sensors ignores=159");
  OpenTab();
  for (const int box : {2, 5, 6, 7, 8, 9, 11, 12}) EXPECT_EQ(Box(box).right(1), ":") << box;
}

TEST_F(Balancing, NoLimitIsSetFromAPositionThatTheZoneHasNotTold) {
  ConnectTo("3 TGx 5.21 zones=1-2 dead-sensors");
  OpenTab();
  ChangeTo(Maximum);
  EXPECT_EQ(Box(1), "");
  EXPECT_FALSE(Get("cmdSetDamperPosition").isEnabled());

  Sensor(3, 97).dead = false;
  Elapse(15'000);
  EXPECT_EQ(Box(1), "100%");
  EXPECT_TRUE(Get("cmdSetDamperPosition").isEnabled());
  ChooseZone("cboZLAirBalancingZone", 2);
  EXPECT_EQ(Box(1), "");
  EXPECT_FALSE(Get("cmdSetDamperPosition").isEnabled());
}
