// What each control of the setup window shows and writes, and that looking writes nothing.
#include <QRandomGenerator>
#include <QTest>

#include "bc_setup/bc_texts.h"
#include "tests/bc_setup/bc_support.h"

namespace {

using BCEditing = BCSetupTest;

BCConfig RandomConfig(QRandomGenerator& random) {
  BCConfig config;
  for (int block = 0; block < 6; ++block)
    for (int byte = 0; byte < 27; ++byte) config.Set({block, byte}, random.bounded(256));
  for (int byte = 14; byte <= 21; ++byte) config.Set({4, byte}, random.bounded(5, 251));
  for (const int byte : {13, 14}) config.Set({5, byte}, random.bounded(-40, 41));
  return config;
}

// All that a user can do to a control without choosing anything.
void LookAt(QWidget* control) {
  control->setFocus();
  if (auto* picker = qobject_cast<QComboBox*>(control)) {
    QTest::mouseClick(picker, Qt::LeftButton);
    QTest::keyClick(picker->view(), Qt::Key_Escape);
    picker->hidePopup();
  } else if (auto* bar = qobject_cast<QScrollBar*>(control)) {
    bar->setSliderDown(true);
    bar->setSliderDown(false);
  } else if (auto* list = qobject_cast<QListWidget*>(control)) {
    Click(*list->viewport(), list->visualItemRect(list->item(0)).center());
    QTest::keyClick(list, Qt::Key_Down);
  } else {  // pressed, and let go beside it
    QTest::mousePress(control, Qt::LeftButton, {}, {6, control->height() / 2});
    QTest::mouseRelease(control, Qt::LeftButton, {}, {-20, -20});
  }
  QTest::keyClick(control, Qt::Key_Tab);
}

TEST_F(BCEditing, LookingChangesNoByte) {
  ConnectTo("32 TGx 5.21\n 33 NTC 1.05\n 40 BC 2.00\n 41 BC 2.00\n 45 TCx 4.10");
  OpenSetup(40);
  QRandomGenerator random(15);
  int visited = 0;
  for (const char* unit : {"F", "C", "F"}) {
    TemperatureUnit = unit;
    const BCConfig loaded = RandomConfig(random);
    Load(BCFileText(loaded));
    for (int tab = 1; tab <= 5; ++tab) {
      ShowTab(tab);
      for (int output = 0; output < (tab <= 2 ? 8 : 1); ++output) {
        if (tab <= 2) Picker(tab == 1 ? "cboOutputOn" : "cboOutputOff").setCurrentIndex(output);
        for (QWidget* control :
             SetupWindow().findChildren<QWidget*>(QRegularExpression("^(chk|cbo|scr|lst)"))) {
          if (!control->isVisible() || !control->isEnabled()) continue;
          LookAt(control);
          ++visited;
          ASSERT_EQ(Config(), loaded) << control->objectName().toStdString();
        }
      }
    }
    Choose(BCSetup, "mnuPrintBCReport");
    Choose(BCSetup, "mnuUploadBCConfiguration");
    Elapse(30'000);
    EXPECT_EQ(HeldBy(40), loaded);
  }
  EXPECT_GT(visited, 900);
}

TEST_F(BCEditing, InputsOfAnOutputAndTheirDelays) {
  OpenWith(ConfigWith({{0, 8, 0x11}, {0, 11, 0xFF}, {3, 8, 0x08}, {3, 11, 0x0F}}));
  Pick("cboOutputOn", "Output 3");
  EXPECT_TRUE(Box("chkOutputOn(0)").isChecked());
  EXPECT_FALSE(Box("chkOutputOn(4)").isChecked()) << "of both bits, on counts";
  EXPECT_TRUE(Box("chkOutputOnEnableDelay(1)").isChecked());
  EXPECT_FALSE(Box("chkOutputOnEnableDelay(2)").isChecked() || Box("chkOutputOnEnableDelay(2)").isEnabled());

  Tick("chkOutputOn(4)");
  EXPECT_FALSE(Box("chkOutputOn(0)").isChecked() || Box("chkOutputOnEnableDelay(0)").isChecked());
  Tick("chkOutputOn(1)");
  Tick("chkOutputOnEnableDelay(3)");
  ShowTab(2);
  Pick("cboOutputOff", "Output 7");
  Tick("chkOutputOff(7)");
  EXPECT_EQ(Config(), ConfigWith({{0, 8, 0x12}, {0, 11, 0xF8}, {3, 8, 0x80}, {3, 11, 0x0F}}));

  ShowTab(1);
  Tick("chkOutputOn(1)");
  EXPECT_EQ(Config(), ConfigWith({{0, 8, 0x10}, {0, 11, 0xF0}, {3, 8, 0x80}, {3, 11, 0x0F}}));
}

TEST_F(BCEditing, UnitsCountFromTheControllersOwnBlock) {
  // 62 is the last address of the second block.
  ConnectTo("3 TGx 5.21\n 32 TGx 5.21\n 41 BC 2.00\n 45 NTC 1.05\n 62 BC 2.00");
  Put(62, ConfigWith({{0, 1, 14}, {0, 5, 7}, {5, 5, 0x82}}));
  Put(41, ConfigWith({}));
  OpenSetup(62);
  EXPECT_EQ(Picker("cboOutputOnUnitOcc").currentText(), "45 NTC");
  Pick("cboOutputOn", "Output 2");
  EXPECT_EQ(Picker("cboOutputOnUnitOcc").currentText(), "38 (not listed)");
  Pick("cboOutputOn", "Output 6");
  EXPECT_EQ(Picker("cboOutputOnUnitOcc").count(), 3);
  Pick("cboOutputOnUnitOcc", "32 VRX");

  ShowTab(5);
  EXPECT_EQ(Units(1).Lines().join('|'), "32 VRX|45 NTC");
  TickUnit(1, 0);
  TickUnit(2, 1);
  EXPECT_EQ(Config(), ConfigWith({{0, 1, 14}, {0, 5, 7}, {1, 5, 1}, {5, 5, 0x80}, {5, 10, 0x40}}));
}

TEST_F(BCEditing, AUnitThatAnotherControllerHoldsIsRefused) {
  ConnectTo("1 TGx 5.21\n 2 TGx 5.21\n 3 TGx 5.21\n 5 BC 2.00\n 6 BC 2.00\n 32 TGx 5.21\n 40 BC 2.00");
  Put(5, ConfigWith({{5, 5, 0x02}}));
  Put(6, ConfigWith({{5, 5, 0x06}}));
  Put(40, ConfigWith({{5, 1, 0x0E}}));
  OpenSetup(5);
  EXPECT_TRUE(Commands(40).isEmpty());
  ShowTab(5);
  TickUnit(0, 1);
  EXPECT_TRUE(dialogs.asked.isEmpty()) << "held for another action, or in another block";
  TickUnit(1, 1);
  EXPECT_EQ(
      dialogs.AskedTexts(),
      QStringList(2, "Control conflict: another BC in the network has set this unit for action already."));
  EXPECT_EQ(Units(1).item(1)->checkState(), Qt::Unchecked);
  EXPECT_EQ(Config(), ConfigWith({{5, 1, 0x04}}));
}

TEST_F(BCEditing, EventsAndSetpoints) {
  OpenWith(ConfigWith({{4, 8, 84},
                       {4, 9, 1},
                       {4, 16, 122},
                       {4, 23, 0x31},
                       {4, 10, 0x41},
                       {4, 24, 0x0C},
                       {0, 2, 0x25},
                       {1, 14, 0x04},
                       {3, 2, 0xFF}}));
  EXPECT_EQ(Says("chkOutputOnEvents(2)"),
            "E3 - Source: T1 Input (will trigger alarm-Loss of phase); Setpoint "
            "used: 3-Temperature: 72°F(trigger under setpoint)");
  EXPECT_EQ(
      Says("chkOutputOnEvents(4)"),
      "E5 - Source: A1 Input (will trigger alarm-); Setpoint used: 1-Analog: 4.7V(trigger under setpoint)");
  EXPECT_EQ(Says("chkOutputOnEvents(5)"), "E6 - Source: None ");
  EXPECT_TRUE(Box("chkOutputOnEvents(5)").isChecked() && !Box("chkOutputOnEvents(5)").isEnabled());
  Tick("chkOutputOnEvents(3)");

  TemperatureUnit = "C";
  ShowTab(3);
  EXPECT_EQ(Picker("cboEventAlarm(4)").currentIndex(), -1);
  Pick("cboEventSource(2)", "None");
  Pick("cboEventAlarm(3)", "Low priority #2");
  Pick("cboEventAlarm(7)", "Loss of phase");
  EXPECT_EQ(Picker("cboEventAlarm(7)").currentText(), "None") << "it has no source";
  Pick("cboThresholdSource(0)", "8");
  Tick("chkEventOver(0)");
  EXPECT_FALSE(Box("chkEventUnder(0)").isChecked());
  Tick("chkEventUnder(1)");
  Slide("scrThreshold(7)", 123);
  EXPECT_EQ(Says("lblEventThreshold(7)"), "Analog: 4.8V / Temperature: 23°C");
  EXPECT_EQ(Config(), ConfigWith({{4, 6, 0xB8},
                                  {4, 7, 0x80},
                                  {4, 8, 80},
                                  {4, 9, 0x41},
                                  {4, 16, 122},
                                  {4, 21, 123},
                                  {4, 23, 0x71},
                                  {4, 10, 0x41},
                                  {4, 24, 0x0C},
                                  {0, 2, 0x29},
                                  {3, 2, 0xFB}}));
}

TEST_F(BCEditing, InputsAndShifts) {
  OpenWith(ConfigWith({{5, 0, 0xFF}, {5, 16, 0x21}, {4, 4, 0x14}, {4, 5, 0xE3}, {5, 13, 8}}));
  ShowTab(4);
  EXPECT_EQ(Picker("cboAlarmInput(0)").currentIndex(), -1);
  Pick("cboInputAction(1)", "Standby");
  Pick("cboInputAction(3)", "None");
  Pick("cboAlarmInput(1)", "D4 input energized");
  Tick("chkFastResponseTimer(4)");
  Tick("chkFastResponseTimer(0)");
  Slide("scrD1OffDelay", 60);
  Slide("scrD2OnDelay", 4);
  EXPECT_EQ(Says("lblD1OffDelay"), "Off Delay Time: 60 mins");

  ShowTab(5);
  EXPECT_EQ(Says("lblInputTitle(4)"),
            "No digital inputs are set to make the following HVAC unit(s) to go to un-timed override:");
  EXPECT_EQ(Says("lblInputTitle(5)"),
            "When D2 is energized, the following HVAC unit(s) would go to standby:");
  EXPECT_EQ(Says("lblInputTitle(6)"),
            "When D1, D3 are energized, the following HVAC unit(s) would go to setpoint shift:");
  Slide("scrHeatSetpointShift", -12);
  EXPECT_EQ(Says("lblHeatSetpointShift"), "Heat Setpoint Shift: 0 °F");
  Slide("scrCoolSetpointShift", -987);
  EXPECT_EQ(Says("lblCoolSetpointShift"), "Cool Setpoint Shift: -9.75 °F");
  Slide("scrSetpointAdjustTimer", 100);
  EXPECT_EQ(Says("lblSetpointAdjustTimer"), "Setpoint Shift Timer: 3.6 hrs");
  EXPECT_EQ(Config(), ConfigWith({{5, 0, 0x3B},
                                  {5, 16, 0x30},
                                  {4, 4, 0x14},
                                  {4, 5, 0xE1},
                                  {4, 1, 112},
                                  {4, 2, 8},
                                  {5, 14, 217},
                                  {5, 15, 100}}));
}

TEST(BCTexts, HalvesOfAShiftGoAwayFromZeroAndEveryDelayComesBack) {
  const std::pair<int, const char*> shifts[] = {
      {0, "0.00"}, {1, "0.13"}, {-1, "-0.13"}, {5, "0.63"}, {-40, "-5.00"}};
  for (const auto& [quarters, text] : shifts)
    EXPECT_EQ(ShiftText(ShiftKinds[0], quarters, true), QString("Heat Setpoint Shift: %1 °C").arg(text));
  for (int minutes = 0; minutes <= 136; ++minutes)
    EXPECT_EQ(MinutesOfDelay(DelayOfMinutes(minutes)), minutes);
}

}  // namespace
