// A controller's board is exchanged while the tool is connected: what it tells counts from then on, and
// nothing of the board before is shown for it or written into it.
#include "core/unit_tables.h"
#include "tests/orva/tab_support.h"

namespace {

constexpr OrvaNumber MaximumDamper{5, 16};  // percent
const QString Block5 = "cmdORVA(2)";

struct Site {
  const char* name;
  const char* master;
};
void PrintTo(const Site& site, std::ostream* out) { *out << site.name; }

class ReplacedUnitTest : public OrvaTabTest, public testing::WithParamInterface<Site> {
 protected:
  void SetUp() override { ConnectTo(QString("1 TGx 5.21\n2 TCx 5.21\n") + GetParam().master); }

  void ExchangeFor(const QString& device, int minutes = 5) {
    Exchange(device, minutes * 60'000);
    network->ForgetHeard();
    Elapse(30'000);
  }
};

INSTANTIATE_TEST_SUITE_P(Sites, ReplacedUnitTest,
                         testing::Values(Site{"Alone", ""}, Site{"BesideAnotherMaster", "130 Master 1.02"},
                                         Site{"BehindANetworkController", "176 Master 1.02"}));

}  // namespace

TEST_P(ReplacedUnitTest, TellsAnewWhoItIsAndWhatItHolds) {
  const struct {
    const char* other;
    const char* version;
    int blocks;
  } cases[] = {{"1 TGx 5.21", "5.21", 8}, {"1 TGx 4.01", "4.01", 4}, {"1 THx 6.01", "6.01", 8}};
  for (const auto& [other, version, blocks] : cases) {
    OpenTabOn(1);
    ClickTab("status");
    ExchangeFor(other);
    Scramble(1);
    EXPECT_EQ(GetVersionText(1), version);
    network->ForgetHeard();
    EnterAgain();
    EXPECT_EQ(BlocksAsked(1).size(), blocks) << other;
    ShowBlock(5);
    EXPECT_EQ(OrvaDeviceBlock[1][5][MaximumDamper.Byte()],
              static_cast<quint8>(Held(1)[5][MaximumDamper.Byte()]))
        << other;
    window.Get()->Unload();
  }
}

// Technicians switch units off and on: that is no reason for a box.
TEST_P(ReplacedUnitTest, LosesNoChangeOfTheUserWithoutAWordAndGetsNoneOfAnotherKind) {
  const struct {
    const char *other, *line;
    QStringList boxes;
    bool canUpload;
  } cases[] = {
      {"1 TGx 5.21",
       "The controller was offline or has other option boards. Its parameters have not been read anew.",
       {},
       true},
      {"1 TGx 6.01", "", {"Controller 1 has been replaced."}, false}};
  for (const auto& each : cases) {
    SetUp();
    OpenTabOn(1);
    Apply(MaximumDamper, 55);
    dialogs.asked.clear();
    ExchangeFor(each.other);
    EXPECT_TRUE(Text("lblmsg").startsWith(each.line)) << Text("lblmsg").toStdString();
    ASSERT_EQ(dialogs.asked.size(), each.boxes.size()) << each.other;
    for (const QString& box : each.boxes) EXPECT_TRUE(LastMessage().startsWith(box));
    EXPECT_EQ(Value(MaximumDamper.Byte()), "55");

    Upload();
    EXPECT_EQ(!Commands(1).isEmpty(), each.canUpload) << each.other;
    EXPECT_FALSE(Text("lblmsg").contains("your changes"));
    EnterAgain();
    EXPECT_FALSE(UploadNoteStands());
    window.Get()->Unload();
  }
}

TEST_P(ReplacedUnitTest, ThatHasAWholeFileAlreadyIsReadAnew) {
  OpenTabOn(1);
  Apply(MaximumDamper, 55);
  SaveTo("own.dat");
  LoadFrom("own.dat");
  Upload();
  ExchangeFor("1 TGx 5.21");
  AwaitDownload();
  ShowBlock(5);
  EXPECT_NE(Value(MaximumDamper.Byte()), "55");
}

// On a poor line that happens every few hours.
TEST_P(ReplacedUnitTest, IsNotSuspectedWhenAFewAnswersInARowAreLost) {
  OpenTabOn(1);
  Apply(MaximumDamper, 55);
  const QString said = Text("lblmsg");
  network->Unplug(1);
  ASSERT_TRUE(WaitUntil([] { return IsOffline(1); }, 30'000));
  network->Plug(1);
  network->ForgetHeard();
  Elapse(30'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  EXPECT_EQ(Text("lblmsg"), said);
  EXPECT_EQ(BlocksAsked(1), QList<int>());
  EXPECT_TRUE(UploadNoteStands());
}

// A cable is moved to the next controller within seconds.
TEST_P(ReplacedUnitTest, IsShownAlsoWhenItWasAwayForAFewPollsOnly) {
  OpenTabOn(1);
  network->Unplug(1);
  ASSERT_TRUE(WaitUntil([] { return IsOffline(1); }, 30'000));
  network->Replace("1 TGx 6.01");
  network->Plug(1);
  Elapse(10'000);
  AwaitDownload();
  EXPECT_TRUE(Text("lblunitinfo(4)").contains("6.01")) << Text("lblunitinfo(4)").toStdString();
}

TEST_P(ReplacedUnitTest, OfAnotherKindGetsNothingFromADialogThatWasOpenedBefore) {
  const struct {
    const char* other;
    int blocks;
    const char* said;
  } cases[] = {{"1 TGx 6.01", 0,
                "They have got none of the new parameters.\n\nReplaced by another device: Controller 01"},
               {"1 TGx 5.21", 8, "Saving ORVA Parameters complete!"}};
  for (const auto& [other, blocks, said] : cases) {
    SetUp();
    OpenTabOn(1);
    Click(Diagnostic, "cmdORVA(4)");
    ExchangeFor(other);
    network->ForgetHeard();
    Click("frmZVSaveParameters", "cmdOk");
    Elapse(40'000);
    EXPECT_EQ(Commands(1).size(), blocks) << other;
    EXPECT_TRUE(LastMessage().contains(said)) << LastMessage().toStdString();
    window.Get()->Unload();
  }
}

TEST_F(OrvaTabTest, AControllerWithOtherOptionBoardsMayBeAnotherOneAndGetsItsOwnBytes) {
  ConnectTo("1 TGx 5.21\n2 TGx 5.21");
  OpenTabOn(1);
  ClickTab("status");
  ClickNode("Controller2");
  network->Replace("1 TGx 5.21 no-economizer");
  Held(1)[5][MaximumDamper.Byte()] = 44;
  const Blocks own = Held(1);
  ClickNode("Controller1");
  Elapse(10'000);
  EnterAgain();
  Upload();
  EXPECT_EQ(Held(1), own);
}

// Between two polls nobody misses a unit, and with several of them, that is minutes.
TEST_F(OrvaTabTest, WhoeverHasTakenAnAddressUnnoticedGetsNothingThatWasMeantForTheOneBefore) {
  ConnectTo("1 TGx 5.21\n2 TGx 5.21\n3 TGx 5.21\n4 TGx 5.21\n5 TGx 5.21");
  OpenTabOn(1);
  for (const char* other : {"1 TGx 6.01", "2 TCx 5.21", "3 BC 2.00"}) network->Replace(other);
  network->Unplug(4);
  Upload(AllThatFit);
  EXPECT_EQ(Commands(1) + Commands(2) + Commands(3) + Commands(4), QStringList());
  EXPECT_EQ(Commands(5).size(), 8);
  EXPECT_TRUE(
      LastMessage().contains("\n\nOffline: Controller 04\nReplaced by another device: Controller 01, "
                             "Controller 02, Controller 03\n\n"))
      << LastMessage().toStdString();
}

TEST_F(OrvaTabTest, NorDoesItLoadItsFactoryDefaults) {
  for (const char* other : {"1 TGx 6.01", "1 BC 2.00", ""}) {
    ConnectTo("1 TGx 5.21\n2 TGx 5.21");
    OpenTabOn(1);
    dialogs.asked.clear();
    *other ? network->Replace(other) : network->Unplug(1);
    Choose(Diagnostic, LoadDefaults);
    Elapse(15'000);
    EXPECT_EQ(Commands(1), QStringList()) << other;
    EXPECT_TRUE(LastMessage().startsWith("Controller 1 has not confirmed")) << other;
    window.Get()->Unload();
  }
}
