// Uploads on a simulated site: who gets which bytes, and what the technician is told at the end.
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "orva/upload/upload_dialog.h"
#include "platform/controls/control.h"
#include "platform/timer.h"
#include "tests/support/diagnostic_support.h"

namespace {

const QString Dialog = "frmZVSaveParameters";
const QString Complete = "Saving ORVA Parameters complete!";
const QString CompleteWithReset =
    Complete + " The controller will reset when you exit the ORVA Parameters tab.";
const QString ThreeAlike = "1 TGx 5.21\n 2 TGx 5.20\n 3 TGx 5.29\n";

// Bytes that no device has by itself.
WorkingSet NewParameters(const OrvaDevice& owner) {
  WorkingSet set(owner);
  for (const int block : owner.Blocks())
    set.SetBlock(block, QByteArray(IsZoneDeviceBlock(block) ? 20 : 27, static_cast<char>(200 + block)));
  return set;
}

class UploadTest : public DiagnosticTest {
 protected:
  void Open(const WorkingSet& set) {
    UploadDialog* dialog = OpenUploadDialog(set, &owner);
    ASSERT_TRUE(dialog);
    QObject::connect(dialog, &UploadDialog::Ended, [this](bool all) { ownerHasAll = all; });
    network->ForgetHeard();
    dialogs.asked.clear();
  }
  void OpenFor(Address unit) { Open(NewParameters(OrvaDevice::Controller(unit))); }
  ListBox& List() { return Find<ListBox>(Dialog, "lstUnits"); }
  void UploadToAll() {
    Click(Dialog, "cmdSelectall");
    Click(Dialog, "cmdOk");
  }
  QString ClosingMessage() {
    EXPECT_TRUE(WaitUntil([] { return !FindWindow(Dialog); }, 1'800'000));
    Elapse(1000);
    for (const AskedQuestion& box : dialogs.asked)
      if (box.title == "Saving ORVA Parameters") return box.text;
    return {};
  }
  bool Has(Address unit, int blockOnBus, int block) {
    return network->At<Controller>(unit)->blocks.value(blockOnBus).left(27) ==
           QByteArray(27, char(200 + block));
  }
  QString Told(Address receiver) { return Commands(receiver).join(' '); }
  // The lines of the closing message that name who failed.
  QString Failures() { return ClosingMessage().section("\n\n", 1, 1); }
  QString Refusals() { return ClosingMessage().section('\n', 0, 0); }
  void AwaitCommands(Address receiver, int count) {
    ASSERT_TRUE(WaitUntil([&] { return Commands(receiver).size() == count; }, 120'000));
  }
  // So that all that is heard belongs to the upload.
  void StopPolls() {
    BusBusy.Hold();
    Elapse(5000);
  }

  QWidget owner;
  bool ownerHasAll = false;
};

TEST_F(UploadTest, ListsWhatFitsAndServesOnlyWhatIsTicked) {
  ConnectTo("1 TGx 5.21\n 2 TGx 5.29\n 3 TGx 5.30\n 4 TCx 5.21\n 5 NTC 5.21\n 6 BC 5.21\n 32 TGx 5.20");
  OrvaBlockReceived[2][4] = OrvaBlockReceived[32][4] = true;
  OpenFor(32);
  EXPECT_EQ(List().Lines().join('|'),
            "Controller 01   VRX 5.21|Controller 02   VRX 5.29|Controller 32   VRX 5.20");
  EXPECT_FALSE(IsShown(&Find(Dialog, "chkFactory")));
  Click(Dialog, "cmdOk");
  Elapse(15'000);
  network->Say({130, GroupOrvaBlock2, OrvaBlock::BlockNotFound, 32});  // what another master has asked for
  EXPECT_FALSE(FindWindow(Dialog)->Unload());
  EXPECT_FALSE(IsEnabled(&Find(Dialog, "cmdOk")));
  EXPECT_EQ(ClosingMessage(), CompleteWithReset);
  EXPECT_EQ(Told(32), "4/0 4/3 4/4 4/5 4/6 4/7 4/8 4/9");
  for (const int block : {0, 3, 4, 5, 6, 7, 8, 9}) EXPECT_TRUE(Has(32, block, block));
  EXPECT_EQ(Told(1) + Told(2), "");
  EXPECT_TRUE(ownerHasAll && OrvaChanged[32] && !OrvaBlockReceived[32][4]);
  EXPECT_TRUE(!OrvaChanged[2] && OrvaBlockReceived[2][4]);
}

TEST_F(UploadTest, SendsNothingWithoutAChoiceOrWithoutAnyBlock) {
  ConnectTo(ThreeAlike);
  EXPECT_EQ(OpenUploadDialog(WorkingSet(OrvaDevice::Controller(1)), &owner), nullptr);
  EXPECT_TRUE(dialogs.AskedTexts().last().contains("Block 4-Cooling"));
  OpenFor(1);
  List().item(0)->setCheckState(Qt::Unchecked);
  Click(Dialog, "cmdOk");
  Elapse(5000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Select at least one unit to upload the parameters to."});
  Click(Dialog, "cmdCancel");
  EXPECT_EQ(Told(1), "");
}

// Another controller would heat by these and cool by its own.
TEST_F(UploadTest, ASetWithAGapIsOnlyForItsOwner) {
  ConnectTo(ThreeAlike);
  WorkingSet set(OrvaDevice::Controller(2));
  set.SetBlock(4, QByteArray(27, 1));
  Open(set);
  EXPECT_EQ(List().Lines().join('|'), "Controller 02   VRX 5.20");
}

TEST_F(UploadTest, EachKindGetsItsOwnBlocksAndOnlyRooftopUnitsDefaults) {
  ConnectTo("1 THx 2.99\n 2 THx 1.50\n 3 NTC 1.05\n 4 TCx 4.05\n 130 Master 1.02");
  SupervisoryMode = true;
  WorkingSet early(OrvaDevice::Controller(1));
  for (const int block : {1, 4, 5}) early.SetBlock(block, QByteArray(27, 1));
  const struct {
    WorkingSet set;
    Answer defaults;
    Address target;
    const char* told;
  } cases[] = {{early, Answer::Yes, 2, "4/1 4/4 4/5 4/129 4/132 4/133"},
               {NewParameters(OrvaDevice::Controller(3)), Answer::Yes, 3, "4/3 4/4 4/5 4/6"},
               {NewParameters(OrvaDevice::Controller(4)), Answer::No, 4, "4/2 4/4 4/5 4/6"}};
  for (const auto& row : cases) {
    Open(row.set);
    Find<QCheckBox>(Dialog, "chkFactory").setChecked(true);
    dialogs.WillAnswer(row.defaults);
    UploadToAll();
    EXPECT_EQ(ClosingMessage(), CompleteWithReset);
    EXPECT_EQ(Told(row.target), row.told);
  }
  EXPECT_TRUE(Has(3, 3, BlockA1) && Has(3, 6, BlockA4));
}

TEST_F(UploadTest, ServesAllThatFitOnTheFullSite) {
  ConnectTo(ShippedNetwork("full").replace("TGx   6.01", "TGx   5.01"));
  OpenFor(40);
  const QStringList lines = List().Lines();
  EXPECT_GT(lines.size(), 30);
  UploadToAll();
  EXPECT_EQ(ClosingMessage(), CompleteWithReset);
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    const bool listed = !lines.filter(QString("Controller %1 ").arg(unit, 2, 10, QChar('0'))).isEmpty();
    EXPECT_EQ(Has(unit, 9, 9), listed) << unit;
    EXPECT_EQ(OrvaChanged[unit], listed) << unit;
  }
}

TEST_F(UploadTest, NamesWhoRefusedTheLastBlockAndWhoIsOffline) {
  ConnectTo(ThreeAlike);
  network->At<Controller>(3)->refusedWrites[9] = OrvaBlock::OutOfRange;
  network->Unplug(1);
  Elapse(60'000);
  OpenFor(3);
  UploadToAll();
  const QString message = ClosingMessage();
  EXPECT_TRUE(message.contains("\nOffline: Controller 01\n")) << message.toStdString();
  EXPECT_TRUE(
      message.endsWith("\n\nRefused by the device: Controller 03\nWhat it has not refused takes effect."));
  EXPECT_FALSE(message.contains("complete!"));
  EXPECT_TRUE(!ownerHasAll && Has(2, 9, 9) && OrvaChanged[2] && OrvaChanged[3]);
  EXPECT_FALSE(OrvaChanged[1]) << "a reset would put a part of the set in force";
}

TEST_F(UploadTest, NamesWhoseFrameWasDropped) {
  ConnectTo(ThreeAlike);
  OpenFor(2);
  Click(Dialog, "cmdOk");
  ASSERT_TRUE(WaitUntil(&CommandsAreWaiting, 5000));
  ClearQueues();
  EXPECT_TRUE(ClosingMessage().contains("Could not be sent: Controller 02"));
}

TEST_F(UploadTest, ALostLinkEndsItAndNamesWhoWasNotServed) {
  ConnectTo(ThreeAlike);
  OpenFor(1);
  UploadToAll();
  Elapse(24'000);
  network->HangUp();
  Elapse(5000);
  const QString message = dialogs.AskedTexts().join('|');
  EXPECT_TRUE(message.contains("The connection was lost: Controller 02, Controller 03\n"))
      << message.toStdString();
  EXPECT_FALSE(message.contains("complete!"));
}

TEST_F(UploadTest, ARefusalIsAboutOneBlock) {
  ConnectTo(ThreeAlike);
  SupervisoryMode = true;
  for (const int refusal : {0x41, 0x43, 0x44, 0x46, 0x4D}) {
    network->At<Controller>(2)->refusedWrites[4] = refusal;
    OpenFor(2);
    Find<QCheckBox>(Dialog, "chkFactory").setChecked(true);
    dialogs.WillAnswer(Answer::Yes);
    Click(Dialog, "cmdOk");
    EXPECT_EQ(ClosingMessage(),
              "Refused by the device: Controller 02\nWhat it has not refused takes effect.\n\n"
              "The controller will reset when you exit the ORVA Parameters tab.");
    EXPECT_EQ(Commands(2).size(), 16);
    EXPECT_TRUE(Has(2, 9, 9) && OrvaChanged[2]);
  }
}

// Where each frame went, a relayed one as "unit>device".
QString Roads(const SimulatedNetwork& network) {
  QStringList roads;
  for (const Frame& frame : network.Heard()) {
    if (IsQuestion(frame) || frame.data.size() < 20) continue;
    const bool relayed = frame.command == NetworkService::CmdForward;
    roads << QString::number(frame.receiver) + (relayed ? QString(">%1").arg(ByteAt(frame.data, 0)) : "");
  }
  return roads.join(' ');
}

TEST_F(UploadTest, ReachesEachSensorAndZoneLinkByItsOwnRoad) {
  ConnectTo("3 THx 5.21 zones=2-3\n 32 TGx 5.21 sensor\n 40 TGx 5.21 relayed-sensor\n 41 TGx 5.21 zones=1-1");
  ZoneDataFlags.CS[32][0] = ZoneDataFlags.ZLTC[41] = true;
  Open(NewParameters(OrvaDevice::SensorOf(40, 8)));
  EXPECT_EQ(List().Lines().join('|').remove("Controller "),
            "3 - CSZ 2|3 - CSZ 3|32 - CS 1|40 - CS 1|41 - CSZ 1");
  EXPECT_EQ(List().item(3)->checkState(), Qt::Checked);
  UploadToAll();
  EXPECT_EQ(ClosingMessage(), Complete);
  EXPECT_EQ(Roads(*network), "3>98 3>99 97 40>105 41>97");
  EXPECT_EQ(network->At<ComfortSensor>(97)->parameters.left(20), QByteArray(20, char(200 + SensorBlock)));

  Open(NewParameters(OrvaDevice::ZoneLinkOf(3)));
  EXPECT_EQ(List().Lines().join('|'), "ZL 3|ZL 40|ZL 41");
  UploadToAll();
  EXPECT_EQ(ClosingMessage(), Complete);
  EXPECT_EQ(Roads(*network), "3>176 3>176 40>176 40>176 41>176 41>176");
  EXPECT_FALSE(ZoneDataFlags.CS[32][0] || ZoneDataFlags.ZLTC[41] || OrvaChanged[3]);
}

TEST_F(UploadTest, BehindANetworkControllerATargetGoesByItsOwnUnit) {
  ConnectTo("176 Master 1.02\n 1 TGx 5.01 zones=3-4 mode=128\n 2 TCx 4.01 sensor");
  Open(NewParameters(OrvaDevice::SensorOf(2, 1)));
  EXPECT_EQ(List().Lines().join('|').remove("Controller "), "1 - CSZ 3|1 - CSZ 4|2 - CS 1");
  UploadToAll();
  EXPECT_EQ(ClosingMessage(), Complete);
  EXPECT_EQ(Roads(*network), "99 100 98");

  Open(NewParameters(OrvaDevice::ZoneLinkOf(1)));
  Click(Dialog, "cmdOk");
  EXPECT_EQ(ClosingMessage(), Complete);
  EXPECT_EQ(Roads(*network), "176 176");

  OpenFor(2);
  Click(Dialog, "cmdOk");
  EXPECT_EQ(ClosingMessage(), CompleteWithReset);
  EXPECT_TRUE(Has(2, 2, 2));
}

// One target on each road.
struct Target {
  OrvaDevice (*device)();
  const char* name;
  Address receiver;
  int blocks;
  const char* questions;  // group, command and data of each
  Address behindUnit = 0;
};

constexpr const char* Identity = "02/90,06/c0";

class UploadRoads : public UploadTest {
 protected:
  // The questions, and a "|" for each block.
  QString Heard(const Target& target) {
    QString heard;
    for (const Frame& frame : network->HeardBy(target.receiver)) {
      const QString text = QString::asprintf("%02x/%02x ", frame.group, frame.command) + frame.data.toHex();
      heard += IsQuestion(frame) ? text.trimmed() + ' ' : "|";
    }
    return heard;
  }
  // Some answers are lost when the target has got so many blocks.
  QString UploadTo(const Target& target, int lostAnswers, int afterBlocks) {
    Open(NewParameters(target.device()));
    Click(Dialog, "cmdOk");
    AwaitCommands(target.receiver, afterBlocks);
    network->faults.swallowed = lostAnswers;
    return Failures();
  }
  void TryAliveAndDead(const QList<Target>& targets) {
    StopPolls();
    for (const Target& target : targets) {
      SCOPED_TRACE(target.name);
      const QString first = QString(target.questions).section(',', 0, 0) + ' ', blocks(target.blocks, '|'),
                    all = QString(target.questions).replace(',', ' ') + ' ';
      EXPECT_EQ(UploadTo(target, 0, 0), "");
      EXPECT_EQ(Heard(target), all + blocks + all);
      EXPECT_EQ(UploadTo(target, 2, 0), "");
      EXPECT_EQ(Heard(target), first + first + all + blocks + all);
      EXPECT_EQ(UploadTo(target, 2, target.blocks), "");
      EXPECT_EQ(Heard(target), all + blocks + first + first + all);
      if (target.behindUnit) {
        network->At<RooftopUnit>(target.receiver)->zoneDevices.erase(target.behindUnit);
      } else {
        network->Unplug(target.receiver);
      }
      EXPECT_EQ(UploadTo(target, 0, 0), QString("Offline: ") + target.name);
      EXPECT_EQ(Heard(target), first + first + first) << "it gets no block";
      EXPECT_FALSE(ownerHasAll);
    }
  }
};

TEST_F(UploadRoads, ATargetIsCalledBeforeItsFirstBlockAndAfterItsLast) {
  ConnectTo(
      "1 THx 2.99\n 2 NTC 1.05\n 3 THx 5.21 zones=2-3\n 32 TGx 5.21 sensor\n 40 TGx 5.21 relayed-sensor");
  TryAliveAndDead({
      {[] { return OrvaDevice::Controller(1); }, "Controller 01", 1, 4, Identity},
      {[] { return OrvaDevice::Controller(2); }, "Controller 02", 2, 4, Identity},
      {[] { return OrvaDevice::SensorOf(3, 2); }, "Controller 3 - CSZ 3", 3, 1, "c0/70 63e013", 99},
      {[] { return OrvaDevice::ZoneLinkOf(3); }, "ZL 3", 3, 2, "c0/70 b0c042", 176},
      {[] { return OrvaDevice::SensorOf(32, 0); }, "Controller 32 - CS 1", 97, 1, "e0/13"},
      {[] { return OrvaDevice::SensorOf(40, 8); }, "Controller 40 - CS 1", 40, 1, "c0/70 69e013", 105},
      {[] { return OrvaDevice::Controller(40); }, "Controller 40", 40, 8, Identity},
  });
}

TEST_F(UploadRoads, TheSameBehindANetworkController) {
  ConnectTo("176 Master 1.02\n 1 TGx 5.01 zones=3-4 mode=128\n 2 TCx 4.01 sensor");
  TryAliveAndDead({
      {[] { return OrvaDevice::SensorOf(1, 3); }, "Controller 1 - CSZ 4", 100, 1, "e0/13"},
      {[] { return OrvaDevice::SensorOf(2, 1); }, "Controller 2 - CS 1", 98, 1, "e0/13"},
      {[] { return OrvaDevice::Controller(2); }, "Controller 02", 2, 4, Identity},
  });
  Open(NewParameters(OrvaDevice::ZoneLinkOf(1)));
  network->Unplug(176);
  network->ToolLeft();  // it no longer announces itself either
  Click(Dialog, "cmdOk");
  EXPECT_EQ(Failures(), "Offline: ZL 1");
}

TEST_F(UploadTest, AUnitThatAnswersDoesNotSpeakForTheDeadSensorBehindIt) {
  ConnectTo("3 THx 5.21 zones=1-3");
  network->At<RooftopUnit>(3)->zoneDevices.erase(98);
  Open(NewParameters(OrvaDevice::SensorOf(3, 0)));
  UploadToAll();
  EXPECT_EQ(Failures(), "Offline: Controller 3 - CSZ 2");
}

TEST_F(UploadTest, ADeviceThatOnlySaysOtherThingsIsThere) {
  ConnectTo("3 THx 5.21 zones=2-3");
  static_cast<ZoneLink&>(*network->At<RooftopUnit>(3)->zoneDevices[NetworkController]).parameters.clear();
  Open(NewParameters(OrvaDevice::ZoneLinkOf(3)));
  UploadToAll();
  EXPECT_EQ(ClosingMessage(), Complete);
}

TEST_F(UploadTest, AUnitThatHasComeBackSinceItsLastPollIsServed) {
  ConnectTo(ThreeAlike);
  network->Unplug(2);
  Elapse(60'000);
  StopPolls();
  network->Plug(2);
  ASSERT_TRUE(IsOffline(2));
  OpenFor(2);
  Click(Dialog, "cmdOk");
  EXPECT_EQ(ClosingMessage(), CompleteWithReset);
}

TEST_F(UploadTest, OnlyTheCallsDecideWhoWasThereAndNoPoll) {
  ConnectTo(ThreeAlike);
  OpenFor(2);
  Click(Dialog, "cmdOk");
  Elapse(3000);
  UnitStatusTable[2][NoResponseRow] = MissedPollsOfSilent + 1;
  EXPECT_EQ(ClosingMessage(), CompleteWithReset);
}

TEST_F(UploadTest, NobodyIsOfflineBecauseAnotherMasterKeepsTheBus) {
  ConnectTo(ThreeAlike);
  StopPolls();
  // Nobody else is heard while it talks. With the longer gap a frame of ours slips in between.
  for (const auto& [gap, seconds, failures] :
       {std::tuple{300, 40, ""}, {4700, 40, ""}, {300, 70, "Could not be sent: Controller 02"}}) {
    OpenFor(2);
    Click(Dialog, "cmdOk");
    AwaitCommands(2, 8);
    Elapse(100);
    Timer master(gap, [this] { network->Say({1, GroupStatusRequest, StatusRequest::AskStatus, 130}); });
    master.SetEnabled(true);
    network->Unplug(2);
    Elapse(seconds * 1000);
    network->Plug(2);
    master.SetEnabled(false);
    EXPECT_EQ(Failures(), failures) << gap;
    Elapse(20'000);
  }
}

TEST_F(UploadTest, AUnitThatIsReplacedBeforeItsTurnGetsNoBlock) {
  ConnectTo(ThreeAlike);
  network->Unplug(3);
  Elapse(60'000);
  OpenFor(1);
  UploadToAll();
  network->Replace("3 TGx 6.01");
  network->Plug(3);
  EXPECT_EQ(Failures(), "Replaced by another device: Controller 03");
  EXPECT_EQ(Told(3), "");
  EXPECT_TRUE(Has(1, 5, 5) && Has(2, 5, 5));
}

// The factory's blocks follow when all controllers have got the technician's, which can take half an hour.
TEST_F(UploadTest, NorDoesOneThatHasGoneBeforeItsSecondTurn) {
  SupervisoryMode = true;
  for (const bool replaced : {true, false}) {
    ConnectTo(ThreeAlike);
    OpenFor(1);
    Find<QCheckBox>(Dialog, "chkFactory").setChecked(true);
    dialogs.WillAnswer(Answer::Yes);
    UploadToAll();
    AwaitCommands(3, 1);
    replaced ? network->Replace("1 TGx 6.01") : network->Unplug(1);
    EXPECT_EQ(Failures(), replaced ? "Replaced by another device: Controller 01" : "Offline: Controller 01");
    EXPECT_EQ(Commands(1).size(), 8);
    EXPECT_EQ(Commands(2).size(), 16);
  }
}

TEST_F(UploadTest, ABlockThatWaitedForTheBusIsStoredBeforeTheNextOneComes) {
  ConnectTo(ThreeAlike);
  StopPolls();
  OpenFor(2);
  Click(Dialog, "cmdOk");
  AwaitCommands(2, 1);  // it has said who it is, so the next block waits and no question
  Timer master(300, [this] { network->Say({1, GroupStatusRequest, StatusRequest::AskStatus, 130}); });
  master.SetEnabled(true);
  Elapse(10'000);
  ASSERT_EQ(Told(2), "4/0");
  master.SetEnabled(false);
  AwaitCommands(2, 2);
  const qint64 leftAt = Clock::Milliseconds();
  AwaitCommands(2, 3);
  EXPECT_GE(Clock::Milliseconds() - leftAt, 2000);
}

TEST_F(UploadTest, ARefusalThatAUnitPassesOnNamesTheDeviceBehindIt) {
  ConnectTo("3 THx 5.21 zones=2-3\n 4 TGx 5.21 zones=1-1");
  Open(NewParameters(OrvaDevice::SensorOf(3, 1)));
  UploadToAll();
  AwaitCommands(3, 2);
  network->Say({161, 0xC0, 0x71, 3, Hex("63 04 44")});
  EXPECT_EQ(Refusals(), "Refused by the device: Controller 3 - CSZ 3");

  Open(NewParameters(OrvaDevice::ZoneLinkOf(3)));
  UploadToAll();
  AwaitCommands(3, 2);
  network->Say(
      {161, 0xC0, 0x71, 3, Hex("B0 C0 46")});  // a zone link's answer to its parameters, and no error
  AwaitCommands(4, 1);
  network->Say({161, 0xC0, 0x71, 4, Hex("B0 FE 43 07 01")});
  EXPECT_EQ(Refusals(), "Refused by the device: ZL 4");
}

TEST_F(UploadTest, ANetworkControllersRefusalCountsWhetherItIsItsOwnOrPassedOn) {
  ConnectTo("176 Master 1.02\n 1 TGx 5.01 zones=3-4 mode=128");
  for (const Frame& refusal : {Frame{161, 0x04, 0x46, 176}, Frame{161, 0xC0, 0x71, 176, Hex("B0 04 44")}}) {
    Open(NewParameters(OrvaDevice::ZoneLinkOf(1)));
    Click(Dialog, "cmdOk");
    ASSERT_TRUE(WaitUntil([this] { return Commands(176).contains("192/65"); }, 30'000));
    network->Say(refusal);
    EXPECT_EQ(Refusals(), "Refused by the device: ZL 1");
  }
}

}  // namespace
