// Whose configuration the setup window holds, where it goes, and what the technician is told of it.
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "core/unit_tables.h"
#include "tests/bc_setup/bc_support.h"

namespace {

const QString Completed = "Upload BC Configuration completed.";
const QString TwoControllers = "3 TGx 5.21\n 5 BC 2.00\n 6 BC 2.00";
const BCConfig Fives = ConfigWith({{0, 0, 5}, {5, 26, 5}}), Sixes = ConfigWith({{1, 0, 6}, {3, 26, 6}});

class BCTransfer : public BCSetupTest {
 protected:
  QString BlocksAsked(Address controller) {
    QString numbers;
    for (const Frame& frame : network->HeardBy(controller))
      if (frame.group == GroupOrvaBlock && IsQuestion(frame)) numbers += QString::number(frame.command - 16);
    return numbers;
  }
  QString Told(Address controller) { return Commands(controller).join(' '); }
  void BeginUpload() { Choose(BCSetup, "mnuUploadBCConfiguration"); }
  bool ExitAsks() {
    dialogs.asked.clear();
    dialogs.answers = {Answer::No};
    Choose(BCSetup, "mnuExitBCConfig");
    dialogs.answers.clear();
    return LastSaid().startsWith("If you exit now") && FindWindow(BCSetup);
  }
};

TEST_F(BCTransfer, TheWindowTakesThePlaceOfTheDiagnosticWindowAndUploadsWhatWasChanged) {
  ConnectTo(TwoControllers + "\n 32 TGx 5.21\n 40 BC 2.00");
  Put(5, Fives);
  ZoneDescriptions[5][0] = "Lobby";
  OpenSetup(5);
  EXPECT_FALSE(window.Get()->isVisible());
  EXPECT_EQ(BlocksAsked(5) + '|' + BlocksAsked(6) + '|' + BlocksAsked(40), "012345|5|");
  EXPECT_EQ(
      Says("lblAD") + Says("lblDes") + Says("lblControllerType") + Says("lblVersion") + Says("lblStatus"),
      "5 Building ControllerLobbyBC2.00Online");
  EXPECT_TRUE(ExitAsks());

  Tick("chkOutputOn(1)");
  BeginUpload();
  Elapse(20'000);
  EXPECT_EQ(Told(5), "4/0 4/1 4/2 4/3 4/4 4/5 5/240");
  EXPECT_EQ(Told(6), "");
  EXPECT_EQ(HeldBy(5), ConfigWith({{0, 0, 7}, {5, 26, 5}}));
  EXPECT_EQ(LastSaid(), Completed);
  ShowTab(3);
  EXPECT_FALSE(ExitAsks());
  EXPECT_FALSE(FindWindow(BCSetup));
  EXPECT_TRUE(window.Get()->isVisible());
}

TEST_F(BCTransfer, TheUploadFindsAReplacedControllerAndNoOtherDeviceGetsItsConfiguration) {
  for (const char* other : {"5 BC 2.00", "5 BC 2.10", "5 TGx 5.21"}) {
    const bool alike = QString(other) == "5 BC 2.00";  // a power cut, or one that can take the configuration
    for (const bool noticed : {true, false}) {
      ConnectTo(TwoControllers);
      OpenSetup(5);
      Tick("chkOutputOn(1)");
      dialogs.asked.clear();
      if (noticed) network->Unplug(5);
      Elapse(300'000);
      network->Replace(other);
      network->Plug(5);
      network->ForgetHeard();
      if (noticed) Elapse(60'000);
      EXPECT_EQ(dialogs.AskedTexts(), QStringList()) << other;
      BeginUpload();
      Elapse(30'000);
      EXPECT_EQ(Told(5), alike ? "4/0 4/1 4/2 4/3 4/4 4/5 5/240" : "") << other;
      EXPECT_TRUE(LastSaid().startsWith(
          alike ? Completed : "Upload BC Configuration failed.\nReplaced by another device: Controller 05"))
          << LastSaid().toStdString();
      UnloadWindow(BCSetup);
      UnloadWindow(Diagnostic);
    }
  }
}

TEST_F(BCTransfer, AControllerThatHasJustBeenReplacedIsReadAndTakesItsOwnConfiguration) {
  ConnectTo(TwoControllers);
  OpenOn(3);
  Exchange("5 BC 2.10");
  Put(5, Sixes);
  ASSERT_TRUE(WaitUntil([] { return !IsOffline(5); }, 60'000));
  PressSetup(5);
  Elapse(60'000);
  EXPECT_EQ(Says("lblVersion"), "2.10");
  EXPECT_EQ(Config(), Sixes);
  BeginUpload();
  Elapse(30'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList(Completed));
}

// Its blocks don't depend on its version.
TEST_F(BCTransfer, AControllerThatTellsItsVersionLateOrNeverTakesItsConfigurationWithoutAFalseAlarm) {
  for (const bool late : {true, false}) {
    ConnectTo("3 TGx 5.21\n5 BC 2.00 ignores=192");
    OpenSetup(5);
    dialogs.asked.clear();
    if (late) Device(5).ignoredQuestions = {};
    Elapse(60'000);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList());
    BeginUpload();
    Elapse(30'000);
    EXPECT_EQ(dialogs.AskedTexts(), QStringList(Completed)) << late;
    UnloadWindow(BCSetup);
    UnloadWindow(Diagnostic);
  }
}

TEST_F(BCTransfer, ANeighbourThatWasAwayStillHoldsItsUnits) {
  ConnectTo("3 TGx 5.21\n 5 BC 2.00\n 6 BC 2.00");
  Put(5, ConfigWith({}));
  Put(6, ConfigWith({{5, 1, 0x08}}));
  OpenSetup(5);
  ShowTab(5);
  network->Unplug(6);
  Elapse(300'000);
  network->Plug(6);
  Elapse(60'000);
  TickUnit(0, 0);
  EXPECT_TRUE(LastSaid().startsWith("Control conflict"));
}

TEST_F(BCTransfer, AFileThatIsLoadedAtOnceIsCheckedAgainstWhatTheNeighboursHold) {
  ConnectTo("3 TGx 5.21\n 5 BC 2.00\n 6 BC 2.00");
  Put(5, Fives);
  Put(6, ConfigWith({{5, 1, 0x08}}));
  PressSetup(5);
  Load(BCFileText(ConfigWith({})));
  Elapse(30'000);
  EXPECT_EQ(BlocksAsked(6), "5");
  EXPECT_EQ(Config(), ConfigWith({}));
  ShowTab(5);
  TickUnit(0, 0);
  EXPECT_TRUE(LastSaid().startsWith("Control conflict"));

  Choose(BCSetup, "mnuExitBCConfig");
  network->Unplug(6);
  PressSetup(5);
  Load(BCFileText(ConfigWith({})));
  BeginUpload();
  Elapse(20'000);
  EXPECT_EQ(BlocksAsked(5), "") << "not while it is being written";
  EXPECT_EQ(LastSaid(), Completed);
}

TEST_F(BCTransfer, AControllerThatWithholdsABlockGetsNothingOfTheOneBefore) {
  ConnectTo(TwoControllers);
  OpenSetup(5);
  Choose(BCSetup, "mnuExitBCConfig");
  Device(6).refusedReads[2] = Controller::NoAnswer;
  PressSetup(6);
  ShowTab(3);
  EXPECT_TRUE(Find(BCSetup, "fraConfig(2)").isVisible());
  Elapse(60'000);
  EXPECT_EQ(BlocksAsked(6), "0122");
  EXPECT_TRUE(LastSaid().startsWith("Controller 06 did not send block 2"));
  EXPECT_NE(SetupWindow().cursor().shape(), Qt::WaitCursor);
  EXPECT_FALSE(Box("chkEventOver(0)").isEnabled());
  EXPECT_EQ(Says("lblAD"), "");
  for (const char* command :
       {"mnuUploadBCConfiguration", "mnuSaveToFile", "mnuSaveBCReportAs", "mnuPrintBCReport"}) {
    dialogs.asked.clear();
    Choose(BCSetup, command);
    EXPECT_TRUE(LastSaid().startsWith("The configuration has not been read")) << command;
  }
  Elapse(20'000);
  EXPECT_EQ(Told(6), "");
  EXPECT_TRUE(printer.documents.isEmpty());
  EXPECT_FALSE(ExitAsks()) << "there is nothing to lose";

  PressSetup(6);
  Elapse(60'000);
  Load(BCFileText(Sixes));
  EXPECT_EQ(Says("lblAD"), "6 Building Controller");
  EXPECT_EQ(Units(0).Lines(), QStringList("03 VRX"));
  BeginUpload();
  Elapse(20'000);
  EXPECT_EQ(HeldBy(6), Sixes);
}

TEST_F(BCTransfer, ASilentNeighbourIsPassedOverAndALostAnswerIsAskedForAgain) {
  ConnectTo(TwoControllers);
  Put(5, Fives);
  network->Unplug(6);
  Device(5).refusedReads[0] = Controller::NoAnswer;
  PressSetup(5);
  Elapse(15'000);
  Device(5).refusedReads.clear();
  Elapse(20'000);
  EXPECT_EQ(BlocksAsked(5), "0012345");
  EXPECT_EQ(Config(), Fives);
  EXPECT_TRUE(dialogs.asked.isEmpty());
}

TEST_F(BCTransfer, RepliesChangeNothingOnceASetIsShown) {
  ConnectTo(TwoControllers);
  Put(5, Fives);
  PressSetup(5);
  Load(BCFileText(Sixes));
  Elapse(30'000);
  network->Say({130, GroupOrvaBlock2, OrvaBlock::BlockOfBC, 5, Hex("0C") + Fives.Block(5)});
  Elapse(1000);
  ShowTab(2);
  EXPECT_EQ(Config(), Sixes);
}

TEST_F(BCTransfer, AValueOutOfRangeLeavesTheWindowGreyUntilAFileRepairsIt) {
  ConnectTo(TwoControllers);
  for (const ByteOfBlock& wrong : {ByteOfBlock{5, 14, 215}, {4, 14, 4}}) {
    if (FindWindow(BCSetup)) {
      EXPECT_FALSE(ExitAsks()) << "there is nothing to lose";
    }
    dialogs.asked.clear();
    Put(5, ConfigWith({wrong}));
    PressSetup(5);
    Elapse(30'000);
    EXPECT_EQ(dialogs.AskedTexts(),
              QStringList("QNP Program Overrides and Setup data cannot be displayed. BC "
                          "configurations might be corrupted."));
    EXPECT_FALSE(IsEnabled(&Find(BCSetup, "fraConfig(0)")));
    EXPECT_NE(SetupWindow().cursor().shape(), Qt::WaitCursor);
  }
  for (const char* command : {"mnuUploadBCConfiguration", "mnuSaveToFile"}) {
    dialogs.asked.clear();
    Choose(BCSetup, command);
    EXPECT_TRUE(LastSaid().startsWith("The configuration has not been read")) << command;
  }
  Elapse(20'000);
  EXPECT_EQ(Told(5), "");

  Load(BCFileText(Fives));
  EXPECT_TRUE(IsEnabled(&Find(BCSetup, "fraConfig(0)")));
  EXPECT_TRUE(ExitAsks());
  BeginUpload();
  Elapse(20'000);
  EXPECT_EQ(LastSaid(), Completed);
  EXPECT_EQ(HeldBy(5), Fives);
}

TEST_F(BCTransfer, AControllerThatFallsSilentBeforeItsLastBlockIsNotReset) {
  OpenWith(Fives);
  BeginUpload();
  Elapse(9500);
  BusBusy.Hold();  // no poll notices it
  network->Unplug(5);
  Elapse(30'000);
  EXPECT_EQ(Told(5), "4/0 4/1 4/2 4/3 4/4 4/5");
  EXPECT_TRUE(LastSaid().startsWith("Upload BC Configuration failed.\nOffline: Controller 05\n"));
}

TEST_F(BCTransfer, AnUploadSendsTheBytesOfItsStartAndIsNotDisturbed) {
  OpenWith(Fives);
  BeginUpload();
  Elapse(3000);
  for (const char* command : {"mnuUploadBCConfiguration", "mnuLoadFromFile", "mnuExitBCConfig"})
    Choose(BCSetup, command);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList(3, "Please wait until the upload has ended."));
  ShowTab(4);
  Tick("chkFastResponseTimer(0)");
  Elapse(20'000);
  EXPECT_EQ(Told(5) + Told(3), "4/0 4/1 4/2 4/3 4/4 4/5 5/240");
  EXPECT_EQ(HeldBy(5), Fives);
  EXPECT_TRUE(ExitAsks()) << "the edit is not in the controller";

  BeginUpload();
  Elapse(30'000);
  EXPECT_EQ(LastSaid(), Completed);
  Load(BCFileText(Sixes));
  EXPECT_TRUE(ExitAsks());
}

TEST_F(BCTransfer, ARefusedBlockIsNamedAndHoldsUpNeitherTheOthersNorTheReset) {
  OpenWith(Fives);
  const QMap<int, int> refusals[] = {{{0, 0x41}},
                                     {{1, 0x43}},
                                     {{2, 0x44}},
                                     {{5, 0x46}},
                                     {{0, 0x4D}, {1, 0x4D}, {2, 0x4D}, {3, 0x4D}, {4, 0x4D}, {5, 0x4D}}};
  for (const QMap<int, int>& refused : refusals) {
    Device(5).refusedWrites = refused;
    network->ForgetHeard();
    BeginUpload();
    Elapse(30'000);
    EXPECT_EQ(Told(5), "4/0 4/1 4/2 4/3 4/4 4/5 5/240");
    EXPECT_EQ(LastSaid(), "Refused by the device: Controller 05\nWhat it has not refused takes effect.");
    EXPECT_FALSE(dialogs.AskedTexts().contains(Completed));
  }
  EXPECT_TRUE(ExitAsks()) << "the controller doesn't have all that is shown";
}

TEST_F(BCTransfer, ASecondUploadWaitsUntilTheControllerHasStartedAnew) {
  OpenWith(Fives);
  BeginUpload();
  for (int waited = 0; waited < 20'000 && LastSaid() != Completed; waited += 100) Elapse(100);
  dialogs.asked.clear();
  Tick("chkOutputOn(1)");
  BeginUpload();
  Elapse(30'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList(Completed));
  EXPECT_EQ(HeldBy(5), Config());
}

// The first one starts anew meanwhile, and tells nobody what it holds.
TEST_F(BCTransfer, AfterAnUploadTheNextControllerIsRefusedItsUnitsAtOnceAndMayTakeThoseItGaveUp) {
  ConnectTo("3 TGx 5.21\n 4 NTC 1.05\n 5 BC 2.00\n 6 BC 2.00");
  Put(5, ConfigWith({{5, 1, 0x08}}));
  Put(6, ConfigWith({}));
  OpenSetup(5);
  ShowTab(5);
  TickUnit(0, 0);
  TickUnit(0, 1);
  BeginUpload();
  ASSERT_TRUE(WaitUntil([this] { return LastSaid() == Completed; }, 20'000));
  Choose(BCSetup, "mnuExitBCConfig");
  network->Unplug(5);
  dialogs.asked.clear();
  OpenSetup(6);
  ShowTab(5);
  TickUnit(0, 0);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  TickUnit(0, 1);
  EXPECT_TRUE(LastSaid().startsWith("Control conflict"));
  EXPECT_EQ(Config(), ConfigWith({{5, 1, 0x08}}));
}

TEST_F(BCTransfer, AFileReachesAControllerThatCannotReadItsBlocks) {
  ConnectTo("3 TGx 5.21\n 5 BC 2.00");
  Device(5).refusedReads[0] = OrvaBlock::ReadWriteError;
  PressSetup(5);
  Elapse(4000);
  Load(BCFileText(Sixes));
  BeginUpload();
  Elapse(30'000);
  EXPECT_EQ(LastSaid(), Completed);
  EXPECT_EQ(HeldBy(5), Sixes);
}

TEST_F(BCTransfer, ALostLinkEndsTheUploadAndBringsNoWindowBack) {
  OpenWith(Fives);
  BeginUpload();
  Elapse(5000);
  network->HangUp();
  Elapse(30'000);
  const QString said = dialogs.AskedTexts().join('|');
  EXPECT_TRUE(said.contains("failed.\nThe connection was lost")) << said.toStdString();
  EXPECT_FALSE(said.contains(Completed) || said.contains("Exit?") || Told(5).contains("5/240"));
  EXPECT_FALSE(FindWindow(BCSetup) || FindWindow(Diagnostic));
}

TEST_F(BCTransfer, TheStatusFollowsTheController) {
  OpenWith(Fives);
  DeviceAlarmFlag[5] = true;
  Elapse(5000);
  EXPECT_EQ(Says("lblStatus"), "Alarm");
  network->Unplug(5);
  Elapse(60'000);
  EXPECT_EQ(Says("lblStatus"), "Offline");
  EXPECT_EQ(ForeColor(&Find(BCSetup, "lblStatus")), Red);
  BeginUpload();
  Elapse(30'000);
  EXPECT_TRUE(LastSaid().startsWith("Upload BC Configuration failed.\nOffline"));
}

}  // namespace
