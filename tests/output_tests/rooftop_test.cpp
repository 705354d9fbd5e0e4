// The two tests of a rooftop controller: what each control sends, and what the interlocks stop.
#include "core/orva_blocks.h"
#include "core/shared_state.h"
#include "output_tests/rooftop/rooftop_screen.h"
#include "output_tests/switches.h"
#include "tests/output_tests/test_tab_support.h"
#include "tests/status/status_support.h"

TEST_F(TestTab, OpeningSendsAUnitNoValueButItsOwn) {
  ConnectTo(TestSite);
  Unit(1).status.Put(GetRHSetpoint.byte, 100);  // no whole percent
  Unit(1).blocks[7][9] = 0x51;
  Unit(1).blocks[7][15] = 0x05;  // beyond the end of its bar
  OpenTest(1);
  EXPECT_EQ(Told(1), (QStringList{"8/209", "8/208", "1/91 0f", "1/7 64", "1/12 0005", "1/12 5100"}));
  EXPECT_EQ(Text("lblmsg"), "The unit is ready to be tested.");
  EXPECT_TRUE(Text("lblTestBanner").startsWith("IN TEST"));
  EXPECT_FALSE(Find<QAction>(Diagnostic, "mnuAction(1)").isEnabled());
  EXPECT_FALSE(Find<QAction>(Diagnostic, "mnuPrintScreen").isEnabled());
}

TEST_F(TestTab, OpeningAgainKeepsTheDischargeAirOfTheTestBefore) {
  OpenTest(1);
  Bar("hscrDACTest(0)").SetValue(60);
  Bar("hscrDACTest(1)").SetValue(100);
  Elapse(9000);
  ClickTab("status");
  Elapse(9000);
  network->ForgetHeard();
  ClickTab("test");
  Elapse(12'000);
  EXPECT_EQ(Told(1).filter("1/12 "), (QStringList{"1/12 009a", "1/12 5f00"}));
  EXPECT_EQ(Text("lblTestDACSetpoint(0)"), "60°F");
  EXPECT_EQ(Text("lblTestDACSetpoint(2)"), "100°F");
}

// Until the new mode has stopped it, the blower is still reported as on.
TEST_F(TestTab, ASlowUnitGetsNoHeatWithoutItsBlower) {
  ConnectTo("2 TCx 4.10 slow-mode=8");
  for (int click = 1000; click < 15'000; click += 1000) {
    OpenTest(2);
    Elapse(20'000);
    Press("cmdOutputTest(0)");
    Choose(Diagnostic, "mnuTest(1)");
    Elapse(click);
    Click(Diagnostic, "cmdOutputTest(18)");  // Heat 1
    for (int second = 0; second < 15; ++second) {
      Elapse(1000);
      EXPECT_FALSE(Unit(2).status.Is(IsHeatStage1On) && !Unit(2).status.Is(IsBlowerOn)) << click;
    }
    window.Get()->Unload();
    Elapse(60'000);
  }
}

TEST_F(TestTab, AnyOtherUnitGetsItAsSoonAsItsBlowerRuns) {
  ConnectTo("2 TCx 4.10");
  for (int click = 2000; click < 6000; click += 500) {
    OpenTest(2);
    Choose(Diagnostic, "mnuTest(1)");
    Elapse(click);
    Click(Diagnostic, "cmdOutputTest(0)");
    Elapse(8000);
    Click(Diagnostic, "cmdOutputTest(18)");
    Elapse(3000);
    EXPECT_TRUE(Unit(2).status.Is(IsHeatStage1On)) << click;
    window.Get()->Unload();
    Elapse(20'000);
  }
}

TEST_F(TestTab, TheTwoBarsOfAVAVUnitDoNotReadAsOne) {
  OpenTest(1);
  const ScrollBar &upper = Bar("vscrOutputTest(0)"), &lower = Bar("vscrOutputTest(1)");
  EXPECT_GT(lower.y() - upper.geometry().bottom(), upper.width());
}

TEST_F(TestTab, WhatAUnitHasNotToldIsNotSent) {
  ConnectTo(TestSite);
  Unit(1).blocks[7][15] = 0;
  Unit(1).status.Set(GetEconMinDamperSetting, 101);
  OutputTestReply[1][3] = 77;  // of an earlier visit
  OpenTest(1);
  ChooseThermostatTest();
  EXPECT_EQ(Told(1).filter("1/12 ").size(), 1);
  EXPECT_EQ(Told(1).filter("1/91"), QStringList());
  EXPECT_EQ(Text("lblTestDACSetpoint(0)"), "---");
  EXPECT_EQ(Text("lblTestDACSetpoint(2)"), "110°F");
  Bar("hscrDACTest(0)").SetValue(55);
  Elapse(5000);
  EXPECT_EQ(Text("lblTestDACSetpoint(0)"), "55°F") << "all the same";

  ClickNode("Controller10");  // its software doesn't tell the RH set point
  Elapse(12'000);
  ClickTab("status");
  EXPECT_EQ(Told(10), (QStringList{"8/209", "8/208", "8/209", "8/17"}));
}

TEST_F(TestTab, OldSoftwareThatDoesNotTellItsErrorHasNotNone) {
  ConnectTo("1 TGx 2.99 alarm=45 ignores=134\n2 TGx 2.99 alarm=45\n3 TGx 3.00 alarm=45\n4 TGx 3.00");
  const char* said[] = {"Current Error Code: ", "Current Error: 45", "Current Error: 45",
                        "Current Error: None"};
  for (const Address unit : {1, 2, 3, 4}) {
    OpenTest(unit);
    EXPECT_EQ(Text("lblTestTitle(68)"), said[unit - 1]);
    window.Get()->Unload();
  }
}

TEST_F(TestTab, AUnitIsToldWhatItsSoftwareTakes) {
  ConnectTo("1 TGx 4.00 vav\n2 TGx 4.01 vav\n3 TGx 5.00 vav\n4 TGx 5.21 vav");
  const QStringList told[] = {
      {"8/209", "8/208", "8/209", "8/17"},
      {"8/209", "8/208", "1/7 8c", "1/7 8c", "8/209", "8/17"},
      {"8/209", "8/208", "1/12 00a1", "1/12 5000", "1/7 8c", "1/7 8c", "8/209", "8/17"},
      {"8/209", "8/208", "1/91 0f", "1/12 00a1", "1/12 5000", "1/7 8c", "1/7 8c", "8/209", "8/17"},
  };
  for (const Address unit : {1, 2, 3, 4}) {
    OpenTest(unit);
    ClickTab("status");
    EXPECT_EQ(Told(unit), told[unit - 1]) << unit;
    window.Get()->Unload();
  }
}

TEST_F(TestTab, TheHourglassStaysAsLongAsTheUnitIsNotInTest) {
  ConnectTo(TestSite);
  network->Unplug(2);
  OpenTest(2);
  Elapse(30'000);
  EXPECT_TRUE(Text("lblmsg").startsWith("Please wait until the system mode changes"));
  EXPECT_EQ(window.Get()->cursor().shape(), Qt::WaitCursor);
  network->Plug(2);
  Elapse(20'000);
  EXPECT_EQ(Text("lblmsg"), "The unit is ready to be tested.");
  Choose(Diagnostic, "mnuTest(1)");
  Elapse(700);
  ChooseThermostatTest();
  EXPECT_EQ(ModeOf(2), RemoteDemand) << "the last choice wins";
  EXPECT_EQ(window.Get()->cursor().shape(), Qt::ArrowCursor);
}

TEST_F(TestTab, AUnitThatStartsAnewIsPutIntoTestAsSoonAsItListens) {
  OpenTest(1);
  SendBusMessage(High, 2, GroupUnitCommand, UnitCommand::Reset);
  Elapse(1000);
  ClickNode("Controller2");
  Elapse(15'000);
  EXPECT_EQ(ModeOf(2), RemoteTest);
  EXPECT_EQ(Text("lblmsg"), "The unit is ready to be tested.");
}

// These go by its parameter blocks, which count as not read when it has been silent for so long.
TEST_F(TestTab, AfterALongSilenceOrALostAnswerAUnitCanBeTestedAsBefore) {
  const QStringList controls{"cmdOutputTest(13)", "hscrDACTest(0)", "hscrDACTest(1)", "optTestMGV(0)",
                             "optTestMGV(1)"};
  const auto expectAllOn = [&](const char* when) {
    Elapse(20'000);
    for (const QString& control : controls)
      EXPECT_TRUE(IsOn(control)) << when << ' ' << control.toStdString();
    EXPECT_EQ(window.Get()->cursor().shape(), Qt::ArrowCursor);
  };
  const auto goAway = [this] {
    network->Unplug(1);
    Elapse(60'000);
    network->Plug(1);
  };
  OpenTest(1);
  expectAllOn("at first");
  goAway();
  expectAllOn("after a cable was off");
  ClickTab("status");
  Elapse(10'000);
  goAway();
  ASSERT_TRUE(WaitUntil([] { return !IsOffline(1); }, 10'000));
  ClickTab("test");
  expectAllOn("opened on a unit that has just come back");

  window.Get()->Unload();
  ConnectTo(TestSite);
  OpenOn(1);
  ForgetOrvaBlocks(1);
  Unit(1).refusedReads = {{5, Controller::NoAnswer}, {7, Controller::NoAnswer}};
  ClickTab("test");
  Elapse(3000);
  network->Say({130, GroupOrvaBlock2, OrvaBlock::BlockNotFound, 1, Hex("07")});  // to another master
  Elapse(1000);
  Unit(1).refusedReads = {};
  expectAllOn("after lost answers");
}

TEST_F(TestTab, EveryOutputFollowsItsButton) {
  const struct {
    const char* node;
    QList<std::pair<int, const char*>> outputs;
  } units[] = {
      {"Controller1",
       {{0, "lblTestK3"},
        {1, "lblTestK10"},
        {2, "lblTestK68"},
        {3, "lblTestK149"},
        {4, "lblTestK150"},
        {9, "lblTestSR"},
        {10, "lblTestL14"},
        {11, "lblTestL30"},
        {12, "lbltestVAV(4)"},
        {13, "lbltestVAV(5)"},
        {14, "lbltestDemands(0)"},
        {15, "lbltestDemands(1)"},
        {16, "lbltestDemands(2)"},
        {17, "lbltestDemands(3)"},
        {18, "lbltestDemands(4)"},
        {19, "lbltestDemands(5)"},
        {20, "lbltestDemands(6)"},
        {21, "lbltestDemands(7)"}}},
      {"Controller3", {{7, "lblTestL1"}, {8, "lblTestL2"}}},
      {"Controller7", {{0, "lblTestK3"}}},
  };
  OpenTest(2);
  for (const auto& [node, outputs] : units) {
    ClickNode(node);
    Elapse(12'000);
    for (const auto& [button, state] : outputs) {
      for (const char* expected : {"ON", "OFF"}) {
        Press(QString("cmdOutputTest(%1)").arg(button));
        EXPECT_EQ(Text(state), expected) << node << " " << state;
      }
    }
  }
  EXPECT_TRUE(Told(1).contains("3/136 14")) << "the blower begins with its bar's 2 V";
  EXPECT_TRUE(Told(1).contains("3/41")) << "gas heat";
  EXPECT_TRUE(Told(7).contains("3/136")) << "older software takes no volts";
}

TEST_F(TestTab, ACommandCountsForTheInterlocksFromItsClick) {
  OpenTest(2);
  Press("cmdOutputTest(0)");
  network->ForgetHeard();
  Click(Diagnostic, "cmdOutputTest(18)");
  Click(Diagnostic, "cmdOutputTest(0)");
  Press("cmdOutputTest(14)");
  EXPECT_EQ(Told(2), QStringList{"3/25"});

  Press("cmdOutputTest(18)");
  Click(Diagnostic, "cmdOutputTest(0)");
  Press("cmdOutputTest(18)");
  EXPECT_EQ(Told(2), (QStringList{"3/25", "3/17", "3/128"}));
  EXPECT_EQ(dialogs.AskedTexts(),
            (QStringList{"Blower is not allowed to turn off while electric heat is on.",
                         "Compressor and Electric Heat is not allowed to be on at the same time.",
                         "Electric heat is not allowed to turn on unless blower is on."}));
}

TEST_F(TestTab, AStatusThatIsNotStoredTellsNothingOfACommand) {
  OpenTest(2);
  Press("cmdOutputTest(0)");
  Unit(2).status.Put(25, 0x80);
  Press("cmdOutputTest(18)");
  Press("cmdOutputTest(0)");
  EXPECT_TRUE(Unit(2).status.Is(IsHeatStage1On) && Unit(2).status.Is(IsBlowerOn));
}

TEST_F(TestTab, TheBlowerOfTheModeBeforeAllowsNoHeat) {
  OpenTest(2);
  Press("cmdOutputTest(0)");
  Choose(Diagnostic, "mnuTest(1)");
  WaitUntil([this] { return Told(2).count("8/208") == 2; }, 10'000);
  Press("cmdOutputTest(18)");
  EXPECT_FALSE(Unit(2).status.Is(IsHeatStage1On));
}

TEST_F(TestTab, TheThermostatsCallsReachTheUnitAndARefusalStands) {
  OpenTest(2);
  ChooseThermostatTest();
  Press("cmdThermostatTest(3)");
  EXPECT_EQ(Text("lblmsg"), "G Input must be turned ON before Y1");
  Press("cmdThermostatTest(5)");
  Press("cmdThermostatTest(3)");
  EXPECT_EQ(Text("lblmsg"), "");
  EXPECT_EQ(Text("lblTestY1"), "ON");
  EXPECT_TRUE(IsBold(&Find(Diagnostic, "cmdThermostatTest(3)")));
  for (const bool overridden : {true, false}) {
    Press("cmdThermostatTest(6)");
    Elapse(20'000);
    EXPECT_EQ(Text("lblTestEconState") == "OVERRIDE", overridden);
  }
  Press("cmdThermostatTest(0)");
  EXPECT_EQ(Text("lblTestAlarm"), "ON");
}

TEST_F(TestTab, AHeldArrowSendsItsNewestValueOnly) {
  OpenTest(1);
  network->ForgetHeard();
  for (int step = 0; step < 150; ++step) {
    Bar("vscrOutputTestMinDamper")
        .triggerAction(step < 15 ? QScrollBar::SliderSingleStepSub : QScrollBar::SliderSingleStepAdd);
    Elapse(20);
  }
  ClickTab("status");
  const QStringList values = Told(1).filter("1/91");
  EXPECT_LT(values.size(), 10);
  EXPECT_EQ(values.last(), "1/91 65") << "101 arrives although the tab was left";
}

TEST_F(TestTab, ADragOutlastsTheRefreshAndABarNeverStartsItsFan) {
  OpenTest(1);
  Press("cmdOutputTest(0)");
  network->ForgetHeard();
  ScrollBar& bar = Bar("vscrOutputTest(0)");
  bar.setSliderDown(true);
  bar.setSliderPosition(35);
  Elapse(10'000);
  EXPECT_EQ(Text("lbltestVAV(6)"), "5.5 V");
  EXPECT_EQ(Told(1), QStringList());
  bar.setSliderDown(false);
  Click(Diagnostic, "cmdOutputTest(0)");
  bar.SetValue(70);
  Elapse(9000);
  EXPECT_EQ(Told(1), (QStringList{"3/136 37", "3/128"}));
  EXPECT_EQ(Text("lbltestVAV(6)"), "OFF");
}

TEST_F(TestTab, TheGasValveIsReleasedForTheOutputTestAndOnceMoreWithoutAnAnswer) {
  OpenTest(1);
  ChooseThermostatTest();
  network->ForgetHeard();
  Press("optTestMGV(1)");
  EXPECT_EQ(Told(1), QStringList()) << "a closed valve has no place on the bar";
  Bar("hscrMGVTest").SetValue(60);
  Elapse(9000);
  EXPECT_EQ(Text("lblTestMGVOutput(0)"), "60%");
  Choose(Diagnostic, "mnuTest(1)");
  Elapse(9000);
  EXPECT_EQ(Told(1).filter("1/247"), (QStringList{"1/247 3c", "1/247 ff"}));

  ChooseThermostatTest();
  Press("optTestMGV(1)");
  network->ForgetHeard();
  network->Unplug(1);
  Press("optTestMGV(0)");
  EXPECT_EQ(Told(1), (QStringList{"1/247 ff", "1/247 ff"}));
}

TEST_F(TestTab, TheGasValveIsNeverHeldBelowItsMinimum) {
  ConnectTo(TestSite);
  Unit(1).blocks[3][15] = 90;  // above where it stands
  OpenOn(1);
  ClickTab("test");
  Choose(Diagnostic, "mnuTest(2)");
  EXPECT_FALSE(IsOn("optTestMGV(1)")) << "the minimum isn't known yet";
  ASSERT_TRUE(WaitUntil([this] { return IsOn("optTestMGV(1)"); }, 10'000));
  Click(Diagnostic, "optTestMGV(1)");  // before the unit is in test
  Bar("hscrMGVTest").triggerAction(QScrollBar::SliderSingleStepAdd);
  Elapse(9000);
  EXPECT_EQ(Told(1).filter("1/247"), QStringList{"1/247 5b"});
  Bar("hscrMGVTest").triggerAction(QScrollBar::SliderSingleStepSub);
  Elapse(9000);
  EXPECT_EQ(Told(1).filter("1/247"), (QStringList{"1/247 5b", "1/247 5a"})) << "at its minimum it is held";
}

TEST_F(TestTab, StagesAndBlowerGetTheirOwnCommands) {
  ConnectTo("1 TGx 4.99 compressors=4\n2 TCx 5.00 compressors=4\n3 TCx 4.99 compressors=4");
  const struct {
    Address unit;
    QList<int> buttons;
    QStringList told;
  } cases[] = {
      {1, {16, 16, 19, 19, 20, 20, 21, 21}, {"3/11", "3/3", "3/42", "3/34", "3/43", "3/35", "3/44", "3/36"}},
      {2, {0, 20, 20, 21, 21, 0}, {"3/136 00", "3/27", "3/19", "3/28", "3/20", "3/128"}},
      {3, {0}, {"3/136"}},
  };
  for (const auto& [unit, buttons, told] : cases) {
    OpenTest(unit);
    network->ForgetHeard();
    for (const int button : buttons) Press(QString("cmdOutputTest(%1)").arg(button));
    EXPECT_EQ(Told(unit), told);
    window.Get()->Unload();
  }
}

TEST(Interlocks, TheFirstThatForbidsIsTold) {
  constexpr int Gas = 0x3F, Electric = 0x4F, HeatPump = 0x55;
  constexpr int Inputs = 4, Timers = 6, Fans = 16, Compressors = 17, Heat = 18;
  constexpr int G = 1, W1 = 2, W2 = 4, Y1 = 8, Y2 = 0x10, Blower = 0x40;
  const struct {
    int type;
    std::vector<std::pair<int, int>> bytes;
    QString button;
    const char* refusal;  // how it begins
  } cases[] = {
      {Gas, {{Fans, Blower}, {Heat, 2}}, "cmdOutputTest(0)", nullptr},
      {Electric, {{Fans, Blower}, {Heat, 2}}, "cmdOutputTest(0)", "Blower is not"},
      {HeatPump, {{Heat, 8}}, "cmdOutputTest(14)", "Compressor and"},
      {Gas, {{Heat, 8}}, "cmdOutputTest(17)", nullptr},
      {Electric, {{Compressors, 1}}, "cmdOutputTest(20)", "Electric heat is not"},
      {Electric, {{Fans, Blower}, {Compressors, 8}}, "cmdOutputTest(20)", "Compressor and"},
      {Electric, {{Heat, 4}}, "cmdOutputTest(20)", nullptr},
      {Electric, {{Heat, 1}}, "cmdOutputTest(15)", "Compressor and"},
      {Electric, {{Heat, 4}}, "cmdOutputTest(16)", "Compressor and"},
      {Electric, {{Heat, 8}}, "cmdOutputTest(17)", "Compressor and"},
      {Electric, {{Fans, Blower}, {Heat, 8}}, "cmdOutputTest(0)", "Blower is not"},
      {Electric, {{Fans, Blower}, {Compressors, 2}}, "cmdOutputTest(19)", "Compressor and"},
      {Electric, {}, "cmdOutputTest(21)", "Electric heat is not"},
      {Electric, {{Fans, Blower}, {Compressors, 4}}, "cmdOutputTest(21)", "Compressor and"},
      {Gas, {{Inputs, Y2}}, "cmdThermostatTest(1)", "Y Input(s) must be turned OFF before W1"},
      {Gas, {{Inputs, Y2}}, "cmdThermostatTest(2)", "Y Input(s) must be turned OFF before W2"},
      {Gas, {{Inputs, W2 | G}}, "cmdThermostatTest(3)", "W Input(s) must be turned OFF before Y1"},
      {Gas, {{Inputs, W2 | G}}, "cmdThermostatTest(4)", "W Input(s) must be turned OFF before Y2"},
      {Gas, {}, "cmdThermostatTest(4)", "G Input must be turned ON before Y2"},
      {Gas, {{Inputs, Y1}, {Timers, 1}}, "cmdThermostatTest(1)", "Y Input(s) must be turned OFF before W1"},
      {Gas, {{Timers, 4}}, "cmdThermostatTest(1)", "Compressor delay must"},
      {0x30, {{Timers, 4}}, "cmdThermostatTest(1)", nullptr},  // it has no third compressor
      {Gas, {{Timers, 1}, {Compressors, 1}}, "cmdThermostatTest(2)", "Compressor delay must"},
      {HeatPump, {{Timers, 1}}, "cmdThermostatTest(2)", nullptr},
      {Gas, {{Inputs, W1}}, "cmdThermostatTest(3)", "G Input must be turned ON before Y1"},
      {Gas, {{Inputs, W1 | G}}, "cmdThermostatTest(4)", "W Input(s) must be turned OFF before Y2"},
      {Gas, {{Inputs, Y2 | G}}, "cmdThermostatTest(5)", "All Y Inputs"},
      {Gas, {{Inputs, Y2 | G}, {24, 0x40}}, "cmdThermostatTest(5)", ""},
      {Gas, {{Inputs, G}, {Compressors, 2}}, "cmdThermostatTest(5)", "Compressor delays must"},
  };
  EquipmentConfigReply[1][1] = 0xF0;
  for (const auto& [type, bytes, button, refusal] : cases) {
    SCOPED_TRACE(button.toStdString() + " of type " + std::to_string(type));
    StoreUnit(1, {type, "5.21", bytes});
    const QList<Switch> all = RooftopOutputs(type) + ThermostatInputs();
    const Switch& pressed = *std::ranges::find(all, button, &Switch::button);
    const auto interlock = pressed.WhatForbids(!pressed.IsOn(1), ExpectedState(1));
    ASSERT_EQ(interlock.has_value(), refusal != nullptr);
    if (!refusal) continue;
    EXPECT_TRUE(*refusal ? QString(interlock->text).startsWith(refusal) : !*interlock->text);
  }
}

TEST(RooftopTestScreen, OnlyFittedOutputsHaveAButton) {
  const struct {
    int type, compressors, fans;
    QList<int> buttons;
  } cases[] = {
      {0x30, 0x10, 1, {0, 1, 9, 14, 18, 19}},
      {0x4A, 0x80, 6, {0, 1, 3, 4, 5, 6, 9, 12, 14, 17, 18, 19}},
      {0x55, 0x30, 2, {0, 1, 3, 7, 8, 9, 14, 18, 19, 20, 21}},
      {0x53, 0xF0, 4, {0, 1, 7, 9, 14, 18, 19}},
  };
  for (const auto& [type, compressors, fans, buttons] : cases) {
    StoreUnit(1, {type});
    EquipmentConfigReply[1][0] = static_cast<quint8>(type);
    EquipmentConfigReply[1][1] = static_cast<quint8>(compressors);
    EquipmentConfigReply[1][2] = static_cast<quint8>(fans);
    const Screen screen = RooftopScreen(1, {}, StartOf(RooftopLayout()));
    for (int i = 0; i <= 21; ++i)
      EXPECT_EQ(screen["cmdOutputTest(" + std::to_string(i) + ")"].enabled, buttons.contains(i))
          << type << " " << i;
  }
}

TEST(RooftopTestScreen, StatesHaveTheColoursOfTheTestAndPressuresStandStill) {
  StoreUnit(1, {0x5D, "5.21", {{4, 0x12}, {6, 0x02}, {16, 0x40}, {17, 0x11}, {35, 1}, {41, 0x02}}});
  VAVBoardPresent[1] = true;
  UnitExpandedTable[1][0] = 12;  // the length of its record
  Screen screen = StartOf(RooftopLayout());
  const auto withInput = [&](int raw) {
    UnitExpandedTable[1][4] = static_cast<quint8>(raw);
    screen = RooftopScreen(1, {}, screen);
    return screen.Caption("lbltestVAV(0)");
  };
  EXPECT_EQ(withInput(51), "1 inWC");
  screen["lbltestVAV(0)"].caption = "1.01 inWC";
  EXPECT_EQ(withInput(52), "1.01 inWC");
  EXPECT_EQ(withInput(255), "5 inWC");
  EXPECT_EQ(screen.Caption("lbltestVAV(1)"), "-0.5 inWC");

  const ScreenCell cells[] = {
      {"lblTestK3", "ON", "K3 - ON", 0x0040C0},
      {"lblTestK10", "OFF", "K10 - OFF", 0x004000},
      {"lblTestS52", "OPN", "S52 - OPEN", Red},
      {"lblTestK1", "DEF", "K1 - DEFROST", Blue},
      {"lblTestK2", "DLY", "K2 - DELAY", Blue},
      {"lblTestHeat1", "OFF", "K17 - OFF", 0x004000},
      {"lbltestSensors(3)", "Err"},
      {"lbltestSensors(0)", "---"},
  };
  for (const ScreenCell& cell : cells) {
    EXPECT_EQ(screen[cell.control].caption, cell.caption);
    EXPECT_EQ(screen[cell.control].toolTip, cell.toolTip);
    EXPECT_EQ(screen[cell.control].colour, cell.colour) << cell.control;
  }
}
