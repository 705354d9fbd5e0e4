// Option boards are added to a controller and taken out of it. It stays the same one, whatever the tool has
// in hand for it.
#include <QLineEdit>

#include "core/unit_tables.h"
#include "tests/output_tests/test_tab_support.h"

namespace {

const QString Unit1 = "1 TGx 5.21 gp conversions";

class OptionBoards : public TestTab {
 protected:
  void Open(const QString& tab) {
    ConnectTo(Unit1);
    OpenOn(1);
    ClickTab(tab);
    Elapse(30'000);
    network->ForgetHeard();
  }
};

}  // namespace

TEST_F(OptionBoards, AControllerThatLostOneTakesAllThatWasMeantForIt) {
  const struct {
    const char* tab;
    std::function<void()> send;
    const char* told;
  } cases[] = {{"orva",
                [] {
                  Click(Diagnostic, "cmdORVA(4)");
                  Click("frmZVSaveParameters", "cmdOk");
                },
                "4/0 4/3 4/4 4/5 4/6 4/7 4/8 4/9"},
               {"orva", [] { Choose(Diagnostic, "mnuFileAction(1)"); }, "4/76"},
               {"boards",
                [this] {
                  Type(Find<QLineEdit>(Diagnostic, "txtGP1Conv(0)"), "1");
                  ClickTab("status");
                },
                "6/104"}};
  for (const auto& [tab, send, told] : cases) {
    Open(tab);
    network->Replace(Unit1 + " no-economizer");
    send();
    Elapse(30'000);
    EXPECT_EQ(Commands(1).join(' '), told);
    EXPECT_FALSE(GetDeviceType(1) & EconomizerBoard);
    UnloadWindow(Diagnostic);
  }
}

TEST_F(OptionBoards, AControllerThatTellsAnotherOneInItsTestStaysInItAndGetsItsModeBack) {
  Open("test");
  const int type = GetDeviceType(1);
  network->Say({130, GroupStatusReply, type ^ CompressorBoard2, 1});
  Elapse(30'000);
  EXPECT_EQ(ModeOf(1), RemoteTest);
  EXPECT_EQ(Told(1), QStringList());
  ClickTab("status");
  Elapse(10'000);
  EXPECT_EQ(ModeOf(1), ZoneSensor);
}
