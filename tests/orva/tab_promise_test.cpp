// From the list to the devices and back: a byte that nobody changed arrives as it came, no device gets
// another's bytes unless it was ticked for them, and "complete" is said only when it is true.
#include "core/shared_state.h"
#include "orva/values/orva_device.h"
#include "platform/controls/control.h"
#include "tests/orva/tab_support.h"

namespace {

const QString Units = "1 TGx 5.21\n2 TGx 5.21\n3 TCx 5.21\n4 TGx 6.01\n";
constexpr OrvaNumber MaximumDamper{5, 16};  // percent

struct Master {
  const char* name;
  const char* line;
  Address farUnit = 32;  // a network controller serves none above 31
};
void PrintTo(const Master& master, std::ostream* out) { *out << master.name; }

class OrvaPromiseTest : public OrvaTabTest, public testing::WithParamInterface<Master> {
 protected:
  void SetUp() override {
    ConnectTo(Units + QString("%1 TGx 5.21\n").arg(farUnit) + GetParam().line);
    for (const Address unit : {1, 2, 3, 4, farUnit}) {
      Scramble(unit);
      before[unit] = Held(unit);
    }
  }

  // "5.16" for each byte that the unit holds otherwise than that unit did at first.
  QStringList Differences(Address unit, Address from) {
    QStringList numbers;
    for (const int block : before[from].keys())
      for (int byte = 0; byte <= ParametersInBlock; ++byte)
        if (Held(unit)[block][byte] != before[from][block][byte])
          numbers.append(OrvaNumberText(OrvaNumber::OfByte(block, byte)));
    return numbers;
  }

  const Address farUnit = GetParam().farUnit;
  QMap<Address, Blocks> before;
};

INSTANTIATE_TEST_SUITE_P(Sites, OrvaPromiseTest,
                         testing::Values(Master{"Alone", ""},
                                         Master{"BesideAnotherMaster", "130 Master 1.02"},
                                         Master{"BehindANetworkController", "176 Master 1.02", 31}));

}  // namespace

TEST_P(OrvaPromiseTest, OneChangedByteGoesToTheShownUnitAloneAndTakesEffect) {
  OpenTabOn(1);
  GoTo(QString("Controller%1").arg(farUnit));
  Apply(MaximumDamper, 55);
  EXPECT_EQ(Value(MaximumDamper.Byte()), "55");
  EXPECT_TRUE(UploadNoteStands());
  EXPECT_EQ(Commands(farUnit), QStringList()) << "Apply sends nothing";

  Upload();
  EXPECT_TRUE(LastMessage().contains("complete!"));
  EXPECT_FALSE(UploadNoteStands());
  EXPECT_EQ(Differences(farUnit, farUnit), QStringList{"5.16"});
  ClickTab("status");
  EXPECT_EQ(Resets(farUnit), 1);
  for (const Address other : {1, 2, 3, 4}) EXPECT_EQ(Commands(other), QStringList());

  network->ForgetHeard();
  EnterAgain();
  EXPECT_EQ(BlocksAsked(farUnit).size(), 8) << "what is shown now is what the unit holds";
  EXPECT_EQ(Value(MaximumDamper.Byte()), "55");
}

TEST_P(OrvaPromiseTest, AllThatFitGetTheShownUnitsBytesAndOneThatIsGoneIsNamed) {
  OpenTabOn(1);
  Upload(AllThatFit);
  EXPECT_TRUE(LastMessage().contains("complete!"));
  for (const Address unit : {1, 2, farUnit}) EXPECT_EQ(Differences(unit, 1), QStringList()) << unit;
  for (const Address other : {3, 4}) EXPECT_EQ(Commands(other), QStringList());

  network->Unplug(farUnit);
  Elapse(600'000);
  Apply(MaximumDamper, 55);
  Upload(AllThatFit);
  EXPECT_FALSE(LastMessage().contains("complete!"));
  EXPECT_TRUE(LastMessage().contains(QString::number(farUnit)));
  EXPECT_EQ(Differences(2, 1), QStringList{"5.16"});
}

TEST_P(OrvaPromiseTest, AUnitThatHasJustBeenResetGetsItsBlocksWhenItHasStarted) {
  OpenTabOn(2);
  GoTo("Controller1");
  Upload();
  GoTo("Controller2");  // resets unit 1
  Upload(AllThatFit);
  EXPECT_TRUE(LastMessage().contains("complete!"));
  EXPECT_EQ(Differences(1, 2), QStringList());
}

TEST_F(OrvaTabTest, AnExportedFileBringsAnR57sBytesToAnR58AndAPlainOneIsConverted) {
  ConnectTo(Units);
  Scramble(1);
  OpenTabOn(1);
  SaveTo("plain.dat");
  dialogs.WillEnter(home.filePath("exported.dat"));
  Choose(Diagnostic, "mnuFileAction(4)");
  const Blocks before = Held(1);
  Upload();
  EXPECT_EQ(Held(1), before) << "the export converts a copy";

  GoTo("Controller4");
  const auto import = [&](const QString& name, const QList<std::pair<OrvaNumber, int>>& converted) {
    dialogs.WillEnter(home.filePath(name));
    Choose(Diagnostic, "mnuFileAction(5)");
    Upload(ShownUnit, "cmdORVA(5)");
    Blocks expected = before;
    for (const auto& [number, raw] : converted)
      expected[number.block][number.Byte()] = static_cast<char>(raw);
    EXPECT_EQ(Held(4), expected) << name.toStdString();
  };
  import("exported.dat", {{{4, 27}, 136}, {{6, 27}, 2}, { {7, 26}, 128 }});
  dialogs.WillAnswer(Answer::Yes);
  import("plain.dat", {{{4, 27}, 126}, {{6, 27}, 2}, { {6, 26}, 128 }});
}

TEST_P(OrvaPromiseTest, AFileBringsOneUnitsBytesToAnotherWhateverArrivesMeanwhile) {
  OpenTabOn(1);
  SaveTo("one.dat");
  GoTo("Controller2");
  LoadFrom("one.dat");
  EXPECT_EQ(Text("lblscroll(16)"), "one.dat");
  Apply(MaximumDamper, 55);
  network->Say({OwnAddress, GroupOrvaBlock, OrvaBlock::BlockOfTGx, 2, '\5' + Held(2)[5]});
  Elapse(5000);
  Upload(ShownUnit, "cmdORVA(5)");
  EXPECT_EQ(Differences(2, 1), QStringList{"5.16"});
  EXPECT_EQ(Commands(1), QStringList());
}

TEST_P(OrvaPromiseTest, ABlockThatHasNotComeIsNotSentAndTheNextClickMendsIt) {
  OpenTabOn(1);
  ClickNode("Controller2");
  WaitUntil([] { return HasOrvaBlock(2, 4); }, 60'000);
  network->Unplug(2);
  AwaitDownload();
  network->Plug(2);
  Upload();
  EXPECT_EQ(Commands(2), (QStringList{"4/0", "4/3", "4/4"}));
  network->ForgetHeard();
  EnterAgain();
  Upload();
  EXPECT_EQ(Commands(2).size(), 8);
  EXPECT_EQ(Differences(2, 2), QStringList());
}

TEST_F(OrvaTabTest, LookingAtEveryParameterAndApplyingItUnmovedChangesNoByte) {
  ConnectTo("1 THx 2.99 mode=0\n2 TCx 4.10\n3 THx 5.21\n4 TGx 6.01\n5 NTC 1.05");
  OpenTabOn(1);
  auto& apply = Find<QPushButton>(Diagnostic, "cmdORVA(8)");
  for (const Address unit : {2, 3, 4, 5, 1}) {
    Scramble(unit);
    const Blocks before = Held(unit);
    GoTo(QString("Controller%1").arg(unit));
    const OrvaDevice device = OrvaDevice::Controller(unit);
    for (const char* degrees : {"F", "C"}) {
      TemperatureUnit = degrees;
      for (const int block : device.Blocks()) {
        if (!device.Shows(block)) continue;
        ShowBlock(block);
        const QStringList lines = List().Lines();
        for (int line = 0; line < lines.size(); ++line) {
          List().setCurrentRow(line);
          apply.click();
        }
        EXPECT_EQ(List().Lines(), lines);
      }
    }
    SaveTo("all.dat");
    LoadFrom("all.dat");
    Upload(ShownUnit, "cmdORVA(5)");
    EXPECT_TRUE(LastMessage().contains("complete!")) << unit;
    EXPECT_EQ(Held(unit), before) << unit;
  }
}

TEST_F(OrvaTabTest, WhatWasAppliedOrLoadedGoesWithItsNotesAtTheNextEntry) {
  ConnectTo(Units);
  OpenTabOn(1);
  ShowBlock(5);
  const QStringList lines = List().Lines();
  SaveTo("one.dat");
  for (const char* node : {"Controller1", "Controller2"}) {
    LoadFrom("one.dat");
    Apply(MaximumDamper, 55);
    GoTo(node);
    EXPECT_FALSE(UploadNoteStands());
    EXPECT_FALSE(IsShown(&Find(Diagnostic, "fraecon(10)")));
    EXPECT_EQ(List().Lines(), lines);
  }
}

TEST_F(OrvaTabTest, ARefusedFileLeavesTheBytesOfTheFileBeforeAndSaysThatTheyWait) {
  ConnectTo(Units);
  Scramble(1);
  OpenTabOn(1);
  SaveTo("gas.dat");
  const QStringList lines = List().Lines();
  GoTo("Controller3");
  SaveTo("electric.dat");
  GoTo("Controller2");
  LoadFrom("gas.dat");
  Choose(Diagnostic, "mnuFileAction(2)");
  EXPECT_EQ(Text("lblscroll(16)"), "gas.dat") << "cancelled";
  LoadFrom("electric.dat");
  EXPECT_FALSE(IsShown(&Find(Diagnostic, "fraecon(10)")));
  EXPECT_TRUE(UploadNoteStands());
  EXPECT_EQ(List().Lines(), lines);
}
