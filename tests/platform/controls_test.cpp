// What this program's controls do otherwise than Qt's.
#include <QCheckBox>
#include <QGroupBox>
#include <QLineEdit>
#include <QTest>

#include "platform/controls/cells.h"
#include "platform/controls/control_array.h"
#include "platform/controls/drop_down_button.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"
#include "platform/controls/option_button.h"
#include "platform/controls/scroll_bar.h"
#include "platform/controls/tab_strip.h"
#include "platform/program/program_font.h"
#include "tests/platform/controls_support.h"

TEST_F(ControlsTest, AControlsOwnFlagsDontDependOnItsFrame) {
  auto* frame = new QGroupBox(window);
  auto* label = new Label("Heat", frame);
  frame->hide();
  frame->setEnabled(false);
  EXPECT_TRUE(IsShown(label));
  EXPECT_TRUE(IsEnabled(label));
  label->setEnabled(false);
  frame->setEnabled(true);
  EXPECT_FALSE(IsEnabled(label));
}

TEST_F(ControlsTest, TextsFromTheBusAreShownAsTheyAre) {
  auto& label = Show(new Label("<b>Roof</b> & <img src='x'>", window));
  EXPECT_EQ(label.textFormat(), Qt::PlainText);
  const QString markup = ToolTipMarkup("<b>bold</b> " + QString("word ").repeated(60));
  EXPECT_TRUE(markup.contains("&lt;b&gt;bold&lt;/b&gt;"));
  EXPECT_GE(markup.count('\n'), 3) << "a long text takes several lines";
}

TEST_F(ControlsTest, ColorsAreBlueGreenRedAndDisabledTextStaysGrey) {
  Label label("x");
  SetForeColor(&label, 0x0000ff);
  EXPECT_EQ(label.palette().color(QPalette::Active, QPalette::WindowText), QColor(Qt::red));
  EXPECT_NE(label.palette().color(QPalette::Disabled, QPalette::WindowText), QColor(Qt::red));
  EXPECT_EQ(ForeColor(&label), 0x0000ffu);
}

TEST_F(ControlsTest, AnOptionCanBeTakenBackSoThatNoneIsChosen) {
  auto* first = new OptionButton("1", window);
  auto* second = new OptionButton("2", window);
  QObject::connect(first, &OptionButton::Chosen, [&] { heard.append(1); });
  QObject::connect(second, &OptionButton::Chosen, [&] {
    heard.append(2);
    EXPECT_FALSE(first->isChecked());
  });
  first->SetChosen(true);
  second->SetChosen(true);
  second->SetChosen(true);
  second->SetChosen(false);
  EXPECT_FALSE(first->isChecked() || second->isChecked());
  Silently(first)->SetChosen(true);
  EXPECT_TRUE(first->isChecked());
  EXPECT_EQ(heard, (QList<int>{1, 2}));
}

TEST_F(ControlsTest, AScrollBarRunsBackwardsAndRefusesWhatIsOutside) {
  ScrollBar bar(Qt::Horizontal);
  QObject::connect(&bar, &ScrollBar::Changed, [&](int value) {
    heard.append(value);
    EXPECT_EQ(bar.Value(), value);
  });
  EXPECT_TRUE(bar.SetRange(100, -20));
  EXPECT_EQ(bar.Value(), 0) << "a value inside the new range stays";
  EXPECT_TRUE(bar.SetValue(-20));
  EXPECT_FALSE(bar.SetValue(-21));
  EXPECT_FALSE(bar.SetValue(101));
  EXPECT_FALSE(bar.SetRange(0, 32768));
  EXPECT_FALSE(bar.SetSteps(0, 1));
  EXPECT_TRUE(bar.SetValue(-20));
  bar.triggerAction(QAbstractSlider::SliderSingleStepSub);
  EXPECT_TRUE(bar.SetRange(bar.Minimum(), 50)) << "the value moves to the nearer end";
  EXPECT_EQ(heard, (QList<int>{-20, -19, 50}));
}

TEST_F(ControlsTest, AScrollBarTellsADragFromItsEnd) {
  ScrollBar bar(Qt::Horizontal);
  bar.SetRange(0, 10);
  QObject::connect(&bar, &ScrollBar::Changed, [&](int value) { heard.append(value); });
  QObject::connect(&bar, &ScrollBar::Scrolled, [&](int value) {
    heard.append(100 + value);
    EXPECT_EQ(bar.Value(), value);
  });
  bar.setSliderDown(true);
  bar.setSliderPosition(3);
  bar.setSliderPosition(4);
  bar.setSliderDown(false);
  EXPECT_EQ(heard, (QList<int>{103, 104, 4}));
}

TEST_F(ControlsTest, TheWheelChangesNothingInAControlWithoutFocus) {
  auto& combo = Show(new ComboBox(window));
  combo.SetLines({"a", "b", "c"});
  combo.setCurrentIndex(0);
  auto& bar = Show(new ScrollBar(Qt::Horizontal, window));
  auto& tabs = Show(new TabStrip(window));
  tabs.AddTab("a", "A");
  tabs.AddTab("b", "B");
  Show(new QLineEdit(window)).setFocus();
  for (QWidget* control : {(QWidget*)&combo, (QWidget*)&bar, (QWidget*)&tabs}) Wheel(*control);
  EXPECT_EQ(combo.currentIndex(), 0);
  EXPECT_EQ(bar.Value(), 0);
  EXPECT_EQ(tabs.SelectedIndex(), 1);
  combo.setFocus();
  Wheel(combo);
  EXPECT_EQ(combo.currentIndex(), 1);
}

TEST_F(ControlsTest, AClickOnTheChosenTabRunsItsHandlerAgain) {
  auto& tabs = Show(new TabStrip(window));
  QObject::connect(&tabs, &TabStrip::Chosen, [&](int index) { heard.append(index); });
  tabs.AddTab("status", "Status");
  tabs.AddTab("orva", "Orva");
  tabs.AddTab("test", "Test");
  EXPECT_TRUE(heard.isEmpty());
  const auto click = [&](int index) { Click(tabs, tabs.tabRect(index - 1).center()); };
  click(1);
  click(2);
  click(2);
  EXPECT_EQ(tabs.SelectedKey(), "orva");
  tabs.Select("status");
  tabs.Select("status");
  tabs.Select("nowhere");
  EXPECT_EQ(heard, (QList<int>{1, 2, 2, 1}));
}

TEST_F(ControlsTest, ADropDownButtonsItemsAreFoundByKeyAndNamedByNumber) {
  DropDownButton& button = Show(new DropDownButton("mnuAction", "Action", window));
  button.AddItem("reset", "Reset Controller");
  button.AddItem("delays", "Clear Delays");
  QString chosen;
  QObject::connect(&button, &DropDownButton::ItemChosen, [&](const QString& key) { chosen = key; });
  button.Item("reset").setVisible(false);
  button.Item("nothing").setVisible(false);
  EXPECT_FALSE(Find<QAction>("frmTest", "mnuAction(1)").isVisible());
  Choose("frmTest", "mnuAction(2)");
  EXPECT_EQ(chosen, "delays");
}

TEST_F(ControlsTest, AMissingIndexOfAnArrayIsSkippedAndFailsATest) {
  ControlArray<QCheckBox> boxes("chkEvent");
  boxes.Add(0, new QCheckBox(window));
  boxes.Add(4, new QCheckBox(window));
  boxes.Connect(&QCheckBox::toggled, window, [&](int index) { heard.append(index); });
  for (int index : {0, 4}) boxes[index].setChecked(true);
  QCheckBox* missing = nullptr;
  EXPECT_NONFATAL_FAILURE(missing = &boxes[3], "no control chkEvent(3)");
  missing->setChecked(true);
  missing->show();
  EXPECT_FALSE(missing->isVisible());
  EXPECT_EQ(heard, (QList<int>{0, 4}));
  EXPECT_EQ(boxes[4].objectName(), "chkEvent(4)");
}

TEST_F(ControlsTest, CellsChangeOnlyWhatTheySay) {
  ControlArray<Label> sensors("lblSensors");
  sensors.Add(2, new Label("---", window));
  SetToolTip(&sensors[2], "A2");
  const Cells cells = {{.control = "lblGone"},
                       {.control = "lblSensors(2)", .caption = "72", .enabled = false}};
  EXPECT_NONFATAL_FAILURE(ShowCells(window, cells), "no control lblGone");
  EXPECT_EQ(Caption(&sensors[2]), "72");
  EXPECT_EQ(sensors[2].toolTip(), "A2");
  EXPECT_FALSE(IsEnabled(&sensors[2]));
}

TEST_F(ControlsTest, LeavingAControlCountsOnlyWhenAnotherOfTheWindowTakesOver) {
  auto* first = new QLineEdit(window);
  auto* second = new QLineEdit(window);
  second->move(0, 100);
  window->OnValidate(first, [&] {
    heard.append(1);
    return true;
  });
  Show(first).setFocus();
  auto* other = new Window("frmOther");
  other->Present();
  Elapse(10);
  ASSERT_TRUE(other->isActiveWindow());
  window->Present();
  Elapse(10);
  EXPECT_TRUE(heard.isEmpty());
  second->setFocus();
  EXPECT_EQ(heard, QList<int>{1});
}

TEST_F(ControlsTest, ARefusedTextKeepsTheFocusAndSwallowsTheClick) {
  auto* text = new QLineEdit(window);
  auto* button = new QPushButton("Send", window);
  button->setGeometry(0, 220, 100, 30);
  QObject::connect(button, &QPushButton::clicked, [&] { heard.append(1); });
  window->OnValidate(text, [&] {
    if (!text->text().isEmpty()) return true;
    ShowMessage("This field must be a number.");
    return false;
  });
  auto* tabs = new TabStrip(window);
  tabs->AddTab("status", "Status");
  tabs->AddTab("orva", "Orva");
  tabs->setGeometry(0, 260, 300, 30);
  Show(text).setFocus();
  Click(*button);
  EXPECT_TRUE(text->hasFocus());
  EXPECT_TRUE(heard.isEmpty());
  Click(*tabs, tabs->tabRect(1).center());
  EXPECT_EQ(tabs->SelectedKey(), "status");
  QTest::keyClick(text, Qt::Key_Tab);
  EXPECT_TRUE(text->hasFocus());
  EXPECT_EQ(dialogs.asked.size(), 3);
  Elapse(10);
  Type(*text, "5");
  Click(*button);
  EXPECT_TRUE(button->hasFocus());
  EXPECT_EQ(heard, QList<int>{1});
}

TEST_F(ControlsTest, FixedColoursAreReadableOnADarkDesktop) {
  QApplication::setPalette(QPalette(QColor(45, 45, 45)));
  UseLightColours();
  auto& label = Show(new Label("Cooling", window));
  label.setMargin(20);
  SetForeColor(&label, 0x000000);
  EXPECT_GT(label.grab().toImage().pixelColor(2, 2).lightness(), 200) << "black on a light ground";
}
