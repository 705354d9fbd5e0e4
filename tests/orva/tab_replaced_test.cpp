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
    network->Unplug(1);
    Elapse(minutes * 60'000);
    network->Replace(device);
    network->Plug(1);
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

// Also when the new board is of the same kind and nobody can tell the two apart.
TEST_P(ReplacedUnitTest, LosesNoChangeOfTheUserWithoutAWordAndGetsNoneOfTheBoardBefore) {
  const struct {
    const char* other;
    const char* said;
    bool canUpload;
  } cases[] = {{"1 TGx 5.21", "was offline and may have been replaced", true},
               {"1 TGx 6.01", "has been replaced", false}};
  for (const auto& each : cases) {
    network->Replace("1 TGx 5.21");
    Elapse(60'000);
    OpenTabOn(1);
    Apply(MaximumDamper, 55);
    dialogs.asked.clear();
    ExchangeFor(each.other);
    ASSERT_EQ(dialogs.asked.size(), 1) << each.other;
    EXPECT_TRUE(LastMessage().contains(each.said)) << LastMessage().toStdString();
    EXPECT_EQ(Value(MaximumDamper.Byte()), "55");

    Upload();
    EXPECT_EQ(!Commands(1).isEmpty(), each.canUpload) << each.other;
    EnterAgain();
    EXPECT_FALSE(UploadNoteStands());
    window.Get()->Unload();
  }
}

// On a poor line that happens every few hours.
TEST_P(ReplacedUnitTest, IsNotSuspectedWhenAFewAnswersInARowAreLost) {
  OpenTabOn(1);
  Apply(MaximumDamper, 55);
  network->Unplug(1);
  ASSERT_TRUE(WaitUntil([] { return IsOffline(1); }, 30'000));
  network->Plug(1);
  network->ForgetHeard();
  Elapse(30'000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  EXPECT_EQ(BlocksAsked(1), QList<int>());
  EXPECT_TRUE(UploadNoteStands());
}

TEST_P(ReplacedUnitTest, OfTheSameKindGetsNothingFromADialogThatWasOpenedBefore) {
  OpenTabOn(1);
  Click(Diagnostic, "cmdORVA(4)");
  ExchangeFor("1 TGx 5.21");
  Click("frmZVSaveParameters", "cmdOk");
  EXPECT_TRUE(LastMessage().contains("may have been replaced")) << LastMessage().toStdString();
  Click("frmZVSaveParameters", "cmdCancel");
  Elapse(30'000);
  EXPECT_EQ(Commands(1), QStringList());
}
