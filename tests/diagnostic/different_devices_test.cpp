// Real devices may differ from the simulated ones. Whatever a row lets them do, a technician gets through a
// day's work: nothing is out of use, no box is false, and no byte is wrong.
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "network_view/alarm_watch.h"
#include "platform/controls/scroll_bar.h"
#include "tests/orva/tab_support.h"
#include "tests/zone_devices/zone_support.h"

namespace {

const QString Reset = "The controller will reset when you exit the ORVA Parameters tab.";
const QString Complete = "Saving ORVA Parameters complete! " + Reset;
const QString Refused =
    "Refused by the device: Controller 01\nWhat it has not refused takes effect.\n\n" + Reset;
const QString NotRead =
    "These parameters have not been read from the device: Block %1. They were left out; all else was "
    "sent.\n\n" +
    Reset;

struct Difference {
  const char* name;
  QString options = {};        // of unit 1, in the network file
  QString closing = Complete;  // of the upload
  QStringList boxes = {};      // besides
  bool sumsToZero = false;     // so does one of its blocks, with the 1 that is added
  SimulatedNetwork::Faults line = {};
};
void PrintTo(const Difference& row, std::ostream* out) { *out << row.name; }

class DifferentDevices : public OrvaTabTest, public ::testing::WithParamInterface<Difference> {
 protected:
  RooftopUnit& Unit() { return *network->At<RooftopUnit>(1); }
  int ModeOf() { return Unit().status.At(GetSystemModeCode.byte); }
  ScrollBar& Bar(const QString& name) { return Find<ScrollBar>(Diagnostic, name); }

  void LosePowerForAMinute() {
    network->Unplug(1);
    Elapse(60'000);
    Unit().Answer({GroupUnitCommand, UnitCommand::Reset, {}});
    network->Plug(1);
  }

  void ChangeAParameter() {
    EnterAgain();
    Blocks expected = Held(1);
    expected[4][1] = 30;
    Apply({4, 2}, 30);
    dialogs.asked.clear();
    Upload();
    EXPECT_EQ(LastMessage(), GetParam().closing);
    EXPECT_EQ(UploadNoteStands(), GetParam().closing == Refused);
    for (const int block : expected.keys())
      EXPECT_EQ(QString(Held(1)[block].left(27).toHex(' ')), QString(expected[block].left(27).toHex(' ')))
          << block;
    network->ForgetHeard();
    ClickTab("status");
    EXPECT_EQ(Resets(1), 1);
    Elapse(60'000);
  }

  void TestOutputs() {
    const int mode = ModeOf(), rhSetpoint = Unit().status.At(GetRHSetpoint.byte);
    ClickTab("test");
    Elapse(60'000);
    EXPECT_EQ(Text("lblmsg"), "The unit is ready to be tested.");
    for (const int output : {14, 16, 17})  // compressors 1, 3 and 4
      EXPECT_TRUE(Find(Diagnostic, QString("cmdOutputTest(%1)").arg(output)).isEnabled()) << output;
    Click(Diagnostic, "cmdOutputTest(0)");
    Elapse(10'000);
    EXPECT_TRUE(IsBlowerOn(1));
    Choose(Diagnostic, "mnuTest(2)");
    Elapse(60'000);
    EXPECT_EQ(Text("lblmsg"), "The unit is ready to be tested.");
    EXPECT_TRUE(Bar("hscrDACTest(0)").isEnabled());
    Bar("hscrRHSetpointTest").SetValue(80);
    Click(Diagnostic, "optTestMGV(1)");
    Bar("hscrMGVTest").SetValue(60);
    Elapse(10'000);
    EXPECT_EQ(Unit().boards.ForcedGasValve(), 60);
    ClickTab("errors");
    Elapse(150'000);
    EXPECT_EQ(ModeOf(), mode);
    EXPECT_NEAR(Unit().status.At(GetRHSetpoint.byte), rhSetpoint, 3) << "it may round";
    EXPECT_EQ(Unit().boards.ForcedGasValve(), std::nullopt);
  }

  void LookAtAlarms() {
    EXPECT_EQ(Text("lblError(4)"), "45");
    EXPECT_FALSE(Alarms().isEmpty());
    window.Get()->Unload();
    AlarmWatch watch;
    watch.Look();
    Unit().RaiseAlarm(13);
    Elapse(60'000);
    watch.Look();
    EXPECT_TRUE(DeviceAlarmFlag[1]);
  }
};

}  // namespace

TEST_P(DifferentDevices, ServeAllTheSame) {
  const Difference& row = GetParam();
  ConnectTo("1 TGx 6.01 compressors=4 vav mgv siccavel alarm=45 " + row.options + "\n2 TGx 6.01");
  if (row.sumsToZero) {
    QByteArray& block = Held(1)[8];
    block[26] = static_cast<char>(block[26] - CalcChecksum(block.left(27)) - 1);
  }
  OpenOn(1);
  LosePowerForAMinute();
  Elapse(120'000);
  EXPECT_TRUE(HasBoard(GetDeviceType(1), CompressorBoard2)) << "while it stays selected";
  network->faults = row.line;
  ChangeAParameter();
  TestOutputs();
  LookAtAlarms();
  dialogs.asked.removeIf([&](const AskedQuestion& box) { return box.text == row.closing; });
  EXPECT_EQ(dialogs.AskedTexts(), row.boxes);
}

INSTANTIATE_TEST_SUITE_P(
    Main, DifferentDevices,
    ::testing::Values(Difference{.name = "NoDifference"},  //
                      Difference{.name = "ABlockHasASumOfZero", .sumsToZero = true},
                      Difference{.name = "BoardsAreFoundLate", .options = "late-boards=20"},
                      Difference{
                          .name = "ABlockIsMissing", .options = "lacks=9", .closing = NotRead.arg("9-GP")},
                      Difference{.name = "ABlockIsRefused",
                                 .options = "refuses=5",
                                 .closing = Refused,
                                 .boxes = {"Error in reading/writing the ORVA Block."}},
                      Difference{.name = "WritingIsAnsweredWithNotReady",
                                 .options = "not-ready=0,3,5,6,7,8,9",
                                 .closing = Refused},
                      Difference{.name = "ItsEquipmentIsBlank", .options = "blank=56"},
                      Difference{.name = "ItsDischargeAirIsBlank", .options = "blank=9"},
                      Difference{.name = "ItsDischargeAirIsUntold", .options = "ignores=9"},
                      Difference{.name = "ItChangesItsModeSlowly", .options = "slow-mode=20"},
                      Difference{.name = "ItObeysOnlyInTest", .options = "obeys-in-test"},
                      Difference{.name = "ItRoundsTheRHSetpoint", .options = "coarse-rh"},
                      Difference{.name = "ItAcknowledgesNothing", .options = "unacknowledged"},
                      Difference{.name = "ItsStatusComesInGroup0", .options = "plain-status"},
                      Difference{.name = "TheLineIsSlow", .line = {.extraDelay = 2500}},
                      Difference{.name = "FramesComeInPieces", .line = {.pause = 600}}),
    [](const auto& row) { return std::string(row.param.name); });

namespace {

using DifferentZoneDevices = ZoneDeviceTest;

}  // namespace

TEST_F(DifferentZoneDevices, AZoneLinkWithoutATimeClockIsSetUpAllTheSame) {
  ConnectTo("3 THx 5.21 zones=2,5 no-clock");
  OpenSetup("ZL3");
  EXPECT_FALSE(Get("hscZLZone(1)").isEnabled());
  Move("hscZLZone(0)", 4);
  network->ForgetHeard();
  Upload();
  EXPECT_EQ(Link(3).parameters[0], 4);
  EXPECT_EQ(Told(3).size(), 1) << "not an empty set for the clock";
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("These parameters have not been read from the device: Time "
                                              "Clock. They were left out; all else was sent."));
}

TEST_F(DifferentZoneDevices, AZoneLinkMayTellMoreOfItsState) {
  ConnectTo("3 THx 5.21 zones=2,5 long-state");
  OpenOn(3);
  ClickNode("ZL3");
  ClickTab("test");
  Elapse(10'000);
  EXPECT_TRUE(Find(Diagnostic, "cmdZLTest3(1)").isEnabled());
  ClickTab("status");
  OpenSetup("ZL3");
  ChooseTab(2);
  Elapse(20'000);
  EXPECT_TRUE(Get("fraZLAirBalancing").isVisible());
}

TEST_F(DifferentZoneDevices, ASensorWhoseStatusComesFromItsZoneLinkTakesAllThatIsMeantForIt) {
  ConnectTo("3 THx 5.21 zones=2,5 silent-sensors");
  OpenSetup("3Zone5");
  Move("hscDZSCalibrations(0)", 7);
  Upload();
  EXPECT_EQ(Sensor(3, 101).parameters[2], 7);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("Saving ORVA Parameters complete!"));
  dialogs.asked.clear();
  CloseSetup();
  Choose(Diagnostic, "mnuAction(1)");
  EXPECT_EQ(Text("lblmsg"), "Resetting controllers complete.");
  ClickTab("test");
  Elapse(5000);
  Click(Diagnostic, "cmdDZSTest(0)");
  Elapse(5000);
  EXPECT_TRUE(Sensor(3, 101).IsForced());
  ExpectProgramEnd([this] { EXPECT_EQ(dialogs.AskedTexts(), QStringList()); });
  ShutDownProgram();
}

TEST_F(DifferentZoneDevices, AMasterThatAsksForShortStatusesHidesNeitherZonesNorReadings) {
  for (const char* master : {"130", "176"}) {
    ConnectTo(QString("3 THx 5.21 zones=2,5\n4 NTC 1.05\n%1 Master 1.02 short-polls").arg(master));
    for (int second = 0; second < 120; ++second) {
      Elapse(1000);
      EXPECT_EQ(GetDataLevel(3), StatusKnown) << master;
      EXPECT_EQ(GetDataLevel(4), StatusKnown) << master;
    }
    EXPECT_TRUE(ZonePresent[3][1] && ZonePresent[3][4]) << master;
  }
}

TEST_F(DifferentZoneDevices, ABuildingControllersProgramMayOverrideOutputsDuringATest) {
  ConnectTo("5 BC 2.00 own-overrides");
  OpenOn(5);
  ClickTab("test");
  Elapse(5000);
  ClickTab("status");
  EXPECT_EQ(Commands(5), QStringList()) << "nothing was switched, and no program's override may stay forced";
  ClickTab("test");
  Elapse(5000);
  Click(Diagnostic, "cmdBCTest(7)");
  Elapse(60'000);
  ClickTab("status");
  Elapse(150'000);
  EXPECT_EQ(network->At<Controller>(5)->status.At(16), 0);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}
