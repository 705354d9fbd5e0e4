// The editor and its option dialogs, as a technician works them.
#include <QCheckBox>
#include <QTest>
#include <QVBoxLayout>

#include "core/shared_state.h"
#include "orva/editor/orva_editor.h"
#include "platform/controls/control.h"
#include "platform/controls/scroll_bar.h"
#include "tests/orva/editor_support.h"

namespace {

const QString Default = "cmdORVA(7)", Apply = "cmdORVA(8)", Cancel = "cmdORVA(9)";
const QString SupplyVAV = "frmZV_SupplyVAVControlMode", ExhaustFan = "frmZV_ExhaustFanControlOption",
              ServiceRelay = "frmZV_A55ServiceRelayMode", GasValve = "frmZV_MG1DigitalOutputMode";

const std::pair<OrvaNumber, QString> Dialogs[] = {{{0, 1}, SupplyVAV},
                                                  {{0, 23}, "frmZV_VV1DigitalOutputMode"},
                                                  {{3, 21}, GasValve},
                                                  {{5, 27}, "frmZV_NetworkSignalSources"},
                                                  {{7, 22}, ServiceRelay},
                                                  {{8, 16}, ExhaustFan},
                                                  {{9, 23}, "frmZV_GP1DigitalOutputMode"}};

class EditorTest : public ToolTest {
 protected:
  EditorTest() {
    (new QVBoxLayout(&window))->addWidget(editor);
    QObject::connect(editor, &OrvaEditor::Said, [this](const QString& text) { said = text; });
    QObject::connect(editor, &OrvaEditor::Applied, [this](OrvaNumber number) { applied << number; });
    window.resize(600, 480);
    window.setUpdatesEnabled(false);  // painting takes most of the time
    window.Present();
    Elapse(1);
  }

  void Show(OrvaNumber number, int raw) {
    set.SetRaw(number, raw);
    before = set;
    editor->Show(number);
  }
  void Open(OrvaNumber number, int raw) {
    Show(number, raw);
    editor->OpenOptions();
  }
  void ExpectOnly(OrvaNumber number, int raw) {
    before.SetRaw(number, raw);
    EXPECT_TRUE(set == before) << "it is " << *set.Raw(number) << ", expected " << raw;
  }

  static void Press(const QString& button) { Click("frame", button); }
  static void MoveBar(Qt::Key key) { QTest::keyClick(&Find("frame", "vscroll"), key); }
  static QString Value() { return Caption(&Find("frame", "lblscroll(2)")); }
  static void Tick(const QString& dialog, const QString& name) { Click(Find(dialog, name), {8, 8}); }
  static void Ok(const QString& dialog) { Click(dialog, dialog == ExhaustFan ? "cmdOK" : "cmdOk"); }

  WorkingSet set = DefaultSet(GasUnit, "5.00"), before;
  Window window{"frame"};
  OrvaEditor* editor = new OrvaEditor(set);
  QString said;
  QList<OrvaNumber> applied;
};

}  // namespace

TEST_F(EditorTest, ApplyWithoutAMoveKeepsEveryByteAlsoAfterAnotherParameterWasMoved) {
  for (const char* unit : {"F", "C"}) {
    TemperatureUnit = unit;
    for (const OrvaNumber number : {OrvaNumber{0, 13}, {4, 8}, {4, 24}, {6, 2}, {6, 18}, {7, 12}}) {
      for (int raw = 0; raw <= 255; ++raw) {
        editor->Show({7, 10});
        MoveBar(Qt::Key_End);
        Show(number, raw);
        Press(Apply);
        ASSERT_TRUE(set == before) << qPrintable(OrvaNumberText(number)) << " at " << raw;
      }
    }
  }
}

TEST_F(EditorTest, AValueIsChangedFromTheKeyboard) {
  Show({6, 2}, 121);  // 69.75 deg F
  EXPECT_EQ(said, "System 1 Parameters.");
  Find("frame", "lblOrvaDes").setFocus();
  for (const Qt::Key key : {Qt::Key_Tab, Qt::Key_Left, Qt::Key_Left, Qt::Key_Tab, Qt::Key_Tab})
    QTest::keyClick(window.focusWidget(), key);
  EXPECT_EQ(Value(), "68 deg.F");
  EXPECT_TRUE(IsShown(&Find("frame", "lblscroll(12)")));
  EXPECT_TRUE(set == before);

  QTest::keyClick(window.focusWidget(), Qt::Key_Space);
  ExpectOnly({6, 2}, 128);
  EXPECT_EQ(applied, (QList<OrvaNumber>{{6, 2}}));
  EXPECT_EQ(said, "System 1 Block Parameters.");
  EXPECT_FALSE(IsShown(&Find("frame", "lblscroll(12)")));
}

TEST_F(EditorTest, CancelForgetsTheMoveAndDefaultCountsAsOne) {
  TemperatureUnit = "C";
  Show({6, 2}, 121);
  MoveBar(Qt::Key_Home);
  Press(Cancel);
  EXPECT_EQ(Find<ScrollBar>("frame", "vscroll").Value(), 70);
  Press(Apply);
  ExpectOnly({6, 2}, 121);

  Press(Default);  // where the bar stands already
  Press(Apply);
  ExpectOnly({6, 2}, 120);

  set.SetRaw({6, 4}, 160);
  Show({6, 2}, 200);
  Press(Default);
  EXPECT_EQ(said, "The default value of 6.02 is outside its present limits.");
  Press(Apply);
  ExpectOnly({6, 2}, 200);
}

TEST_F(EditorTest, AValueOutsideItsLimitsIsShownAsItIsAndTheNearerEndCanBeChosen) {
  Show({6, 2}, 40);
  EXPECT_EQ(said, "The stored value of 6.02, 90 deg.F, is outside its limits.");
  EXPECT_EQ(Caption(&Find("frame", "lblscroll(1)")), "71");
  MoveBar(Qt::Key_End);
  EXPECT_EQ(Value(), "71 deg.F");
  Press(Apply);
  ExpectOnly({6, 2}, 116);

  Show({6, 2}, 40);
  MoveBar(Qt::Key_Left);
  EXPECT_EQ(Value(), "70 deg.F");
}

TEST_F(EditorTest, ARowThatCannotConvertStoresNothing) {
  PutFile("ORVADatabase/ORVA_Block4_v4_1.dat", R"("4.01","No factor",0,1,9,0,0,"i",0,255,"secs","Text")"
                                               "\n"
                                               R"("4.02","No code",0,1,9,1,1,"?",0,255,"secs","Text")");
  set = DefaultSet(GasUnit, "4.10");
  for (const int index : {1, 2}) {
    Show({4, index}, 77);
    MoveBar(Qt::Key_Right);
    Press(Apply);
    EXPECT_TRUE(said.endsWith("can't be converted. Nothing was changed.")) << qPrintable(said);
    EXPECT_TRUE(set == before && applied.isEmpty());
  }
  editor->Show({4, 3});  // no such row
  EXPECT_FALSE(IsEnabled(&Find("frame", Apply)));
  EXPECT_EQ(Value(), "");
}

TEST_F(EditorTest, AMoveNeverReachesAnotherDevicesSet) {
  Show({4, 20}, 45);
  MoveBar(Qt::Key_End);
  before = set = DefaultSet(HeatPump, "5.21");
  Press(Apply);
  EXPECT_TRUE(set == before && applied.isEmpty());
}

TEST_F(EditorTest, ADialogOpensOnlyWhenAskedAndGoesWithItsParameter) {
  Show({0, 1}, 3);
  EXPECT_FALSE(FindWindow(SupplyVAV));
  Press("cmdOrvaOptions");
  Tick(SupplyVAV, "chkSupplyVAVMode(2)");
  QTest::keyClick(FindWindow(SupplyVAV), Qt::Key_Escape);
  EXPECT_FALSE(FindWindow(SupplyVAV));

  editor->OpenOptions();
  EXPECT_FALSE(Find<QCheckBox>(SupplyVAV, "chkSupplyVAVMode(2)").isChecked());
  editor->Show({0, 2});
  EXPECT_FALSE(FindWindow(SupplyVAV));
  EXPECT_TRUE(set == before);

  set = DefaultSet(GasUnit, "4.10");
  Open({3, 21}, 0);
  EXPECT_FALSE(FindWindow(GasValve));
}

TEST_F(EditorTest, OkWithoutAChangeKeepsEveryByte) {
  TemperatureUnit = "C";
  for (const auto& [number, dialog] : Dialogs) {
    for (int raw = 0; raw <= 255; ++raw) {
      Open(number, raw);
      Ok(dialog);
      ASSERT_TRUE(set == before && !FindWindow(dialog)) << qPrintable(dialog) << " at " << raw;
      Elapse(1);
    }
  }
}

TEST_F(EditorTest, OkStoresWhatWasChosen) {
  const struct {
    int dialog, stored;
    QStringList clicks;
    int raw;
  } cases[] = {
      {0, 0, {"chkSupplyVAVMode(0)", "chkSupplyVAVMode(1)", "chkSupplyVAVMode(5)"}, 35},
      {0, 63, {"chkSupplyVAVMode(0)", "chkSupplyVAVMode(0)"}, 1},
      {1, 0, {"optVV1InputSourceX(7)", "optVV1AlgorithmY(3)", "optVV1InversionBitZ(1)"}, 119},
      {2, 72, {"optMG1InputSourceX(3)", "optMG1InversionBitZ(1)"}, 19},
      {3, 255, {"chkNetworkSignalSources(1)"}, 13},
      {4, 12, {"optA55ServiceRelayInversionBitZ(1)"}, 28},
      {5, 200, {"optExhaustFanControlMode(9)", "optExhaustFanControlMode(23)"}, 23},
      {6, 200, {"optGP1InputSourceX(15)"}, 79},
  };
  for (const auto& [index, stored, clicks, raw] : cases) {
    const auto& [number, dialog] = Dialogs[index];
    Open(number, stored);
    for (const QString& name : clicks) Tick(dialog, name);
    Ok(dialog);
    ExpectOnly(number, raw);
    EXPECT_EQ(Find<ScrollBar>("frame", "vscroll").Value(), raw);
    EXPECT_EQ(applied.last(), number);
  }
}

TEST_F(EditorTest, ADialogOffersOnlyWhatCanBe) {
  Open({8, 16}, 24);
  for (auto* option : FindWindow(ExhaustFan)->findChildren<QAbstractButton*>())
    EXPECT_FALSE(option->isChecked());
  Open({0, 1}, 1);
  EXPECT_TRUE(IsEnabled(&Find(SupplyVAV, "chkSupplyVAVMode(1)")));
  EXPECT_FALSE(IsEnabled(&Find(SupplyVAV, "chkSupplyVAVMode(2)")));
  Open({7, 22}, 6);
  EXPECT_FALSE(IsEnabled(&Find(ServiceRelay, "fraA55ServiceRelayModeOption(1)")));
  EXPECT_FALSE(IsShown(&Find(ServiceRelay, "optA55ServiceRelayInputSourceX(10)")));
  EXPECT_EQ(Find(ServiceRelay, "optA55ServiceRelayAlgorithmY(0)").toolTip(),
            "On when input is >= ORVA 7.23.\r\nOff when input is < ORVA 7.23 - ORVA 7.24.");
}

TEST_F(EditorTest, ADialogIsWorkedFromTheKeyboard) {
  const struct {
    int dialog, stored;
    QList<Qt::Key> keys;
    int raw;
  } cases[] = {
      {0, 0, {Qt::Key_Space, Qt::Key_Tab, Qt::Key_Space}, 3},
      {4, 6, {Qt::Key_Down, Qt::Key_Tab, Qt::Key_Down, Qt::Key_Tab, Qt::Key_Down}, 55},
      {4, 12, {Qt::Key_Down, Qt::Key_Space}, 1},
      {5, 7, {Qt::Key_Down}, 8},
      {5, 0, {Qt::Key_Right, Qt::Key_Down}, 17},
      {5, 200, {}, 200},
      {5, 200, {Qt::Key_Space}, 0},
  };
  for (const auto& [index, stored, keys, raw] : cases) {
    const auto& [number, dialog] = Dialogs[index];
    Open(number, stored);
    Elapse(1);
    for (const Qt::Key key : keys) QTest::keyClick(FindWindow(dialog)->focusWidget(), key);
    QTest::keyClick(FindWindow(dialog)->focusWidget(), Qt::Key_Return);
    EXPECT_FALSE(FindWindow(dialog));
    ExpectOnly(number, raw);
  }
}
