// A control writes its own byte when it is moved, and no other byte ever changes.
#include <QRandomGenerator>

#include "core/orva_blocks.h"
#include "orva/editor/orva_editor.h"
#include "platform/controls/scroll_bar.h"
#include "tests/zone_devices/zone_support.h"
#include "zone_devices/sensor/display_dialogs.h"

namespace {

class ZoneEditing : public ZoneDeviceTest {
 protected:
  ZoneEditing() { ConnectTo(ZonedSite); }
  QByteArray& SensorBytes() { return Sensor(3, 98).parameters; }
};

QByteArray Noise(QRandomGenerator& random, int length) {
  QByteArray bytes(length, 0);
  for (char& byte : bytes) byte = static_cast<char>(random.bounded(256));
  return bytes;
}

TEST_F(ZoneEditing, WhateverADeviceHoldsGoesBackAsItCame) {
  QRandomGenerator random(14);
  for (int round = 0; round < 3; ++round) {
    const QByteArray sensor = SensorBytes() = Noise(random, 20 + 10 * round);
    const QByteArray general = Link(3).parameters = Noise(random, 47 + 10 * round);
    const QByteArray clock = Link(3).clockParameters = Noise(random, 114 + 10 * round);
    network->ForgetHeard();
    OpenSetup("3Zone2");
    EXPECT_EQ(Get("hscDZSHeating(5)").isEnabled(), round > 0);
    Upload();
    CloseSetup();
    OpenSetup("ZL3");
    for (int zone = UnitsInBlock; zone > 0; --zone) ChooseZone("cboZLORVAZone", zone);
    Upload();
    CloseSetup();
    const QStringList told = Told(3);
    ASSERT_EQ(told.size(), 3);
    EXPECT_EQ(told[0].chopped(2), "c0/70 62e012" + sensor.toHex());
    EXPECT_EQ(told[1], "c0/70 b0c040" + general.toHex());
    EXPECT_EQ(told[2], "c0/70 b0c041" + clock.toHex());
  }
}

TEST_F(ZoneEditing, EachBarOfASensorWritesItsByteAndSaysItsValue) {
  const struct {
    QString bar;
    int position, byte, raw;
    QString fahrenheit, celsius = fahrenheit;
  } moves[] = {{"Backlight(0)", 15, 1, 0x6F, "15"},
               {"Backlight(1)", 0, 1, 0x0F, "0"},
               {"Calibrations(0)", 10, 2, 10, "2.5 deg.F", "1.25 deg.C"},
               {"Calibrations(1)", 37, 3, 1, "0.25 deg.F", "0.12 deg.C"},
               {"Calibrations(2)", -30, 4, 255, "-0.25 deg.F", "-0.12 deg.C"},
               {"Calibrations(3)", 125, 5, 2, "1 %"},
               {"Damper(0)", 128, 9, 128, "50 %"},
               {"Damper(3)", 255, 12, 255, "100 %"},
               {"Cooling(2)", 16, 17, 16, "4 deg.F", "2 deg.C"},
               {"Cooling(3)", 10, 18, 10, "10 counts"},
               {"Heating(4)", 30, 25, 30, "30 deg.F", "15 deg.C"},
               {"Heating(5)", 80, 26, 80, "20 deg.F", "10 deg.C"}};
  QByteArray expected = SensorBytes();
  OpenSetup("3Zone2");
  for (const auto& move : moves) {
    Move("hscDZS" + move.bar, move.position);
    EXPECT_EQ(Says("lblDZS" + move.bar), move.fahrenheit);
    expected[move.byte] = static_cast<char>(move.raw);
  }
  Upload();
  EXPECT_EQ(SensorBytes().toHex(), expected.toHex());
  CloseSetup();
  TemperatureUnit = "C";
  OpenSetup("3Zone2");
  for (const auto& move : moves) EXPECT_EQ(Says("lblDZS" + move.bar), move.celsius);
}

TEST_F(ZoneEditing, AByteThatNoControlCanShowIsToldAndKept) {
  SensorBytes()[0] = 0x3C;  // CO2 and outdoor temperature, set points and RH
  SensorBytes()[7] = 3;
  SensorBytes()[23] = 16;
  QByteArray expected = SensorBytes();
  OpenSetup("3Zone2");
  EXPECT_EQ(Says("lblDZSHeating(2)"), "4 deg.F");
  EXPECT_FALSE(IsTicked("optDZSFanType(0)"));
  for (const char* hidden : {"chkDZSDisplayOption(3)", "chkDZSDisplayOption(5)"})
    EXPECT_FALSE(IsTicked(hidden) || Get(hidden).isEnabled());
  Press("chkDZSDisplayOption(4)");
  Press("chkDZSDisplayOption(6)");
  EXPECT_FALSE(Get("chkDZSDisplayOption(4)").isEnabled());
  Press("optHeatingVote(1)");
  Press("chkDZSCoolingPIOff");
  EXPECT_FALSE(Get("hscDZSCooling(4)").isEnabled());
  Press("chkDZSCO2SPOff");
  Upload();
  for (const auto& [byte, raw] : {std::pair{0, 0x4C}, {20, 1}, {19, 31}, {13, 50}})
    expected[byte] = char(raw);
  EXPECT_EQ(SensorBytes().toHex(), expected.toHex());
}

TEST_F(ZoneEditing, APlainSensorHasNoZoning) {
  OpenSetup("9Zone1");
  EXPECT_FALSE(FindWindow(setup)->findChild<QWidget*>("fraDZSDisplay(3)"));
  Press("chkDZSDisplayOption(4)");
  EXPECT_TRUE(Get("chkDZSDisplayOption(5)").isEnabled());
  EXPECT_FALSE(Get("chkDZSDisplayOption(6)").isEnabled());
}

TEST_F(ZoneEditing, EachControlOfALinkWritesItsByte) {
  const std::pair<const char*, QList<int>> bars[] = {{"Zone", {6, 61, 62, 63, 64}},
                                                     {"SeasonalSettings", {11, 12, 13, 14, 99, 98}},
                                                     {"Miscellaneous", {37, 38, 40, 49}},
                                                     {"CO2", {43, 24}},
                                                     {"RH", {46, 7}},
                                                     {"CoolHeatReset", {1, 2, 3, 0}}};
  const char* const options[] = {"StartupMode(2)", "RelayOutput1(4)", "RelayOutput2(3)", "CO2(1)",
                                 "RH(3)",          "DI1(3)",          "DI2(2)",          "BlowerMode(0)"};
  Link(3).parameters[56] = 1;
  OpenSetup("ZL3");
  ChooseZone("cboZLORVAZone", 2);
  for (const auto& [name, positions] : bars)
    for (int i = 0; i < positions.size(); ++i) Move(QString("hscZL%1(%2)").arg(name).arg(i), positions[i]);
  for (const char* option : options) Press(QString("optZL") + option);
  Upload();
  EXPECT_EQ(QString(Link(3).parameters.toHex(' ')),
            "01 06 " + QString("01 ").repeated(29) +
                "0b 0c 0d 0e 63 62 25 26 02 28 04 03 2b 18 01 2e 07 03 31 03 02 00 01 02 03 00");
  EXPECT_EQ(QString(Link(3).clockParameters.left(12).toHex(' ')), "78 a0 68 50 3d 3e 3f 40 78 a0 68 50");
}

TEST_F(ZoneEditing, AZoneHasItsOwnBytesAndADeadbandPushesItsSetPoint) {
  Link(3).parameters[43] = 30;
  Link(3).parameters[46] = 2;  // below its deadband
  QByteArray general = Link(3).parameters, clock = Link(3).clockParameters;
  OpenSetup("ZL3");
  ChooseZone("cboZLORVAZone", 12);
  Move("hscZLZone(0)", 7);
  Move("hscZLZone(3)", 22);
  EXPECT_EQ(Says("txtZLZone(3)"), "94 deg.F");
  ChooseZone("cboZLORVAZone", 13);
  EXPECT_EQ(Says("txtZLZone(0)"), "1 votes");
  Move("hscZLCO2(1)", 40);
  Move("hscZLCO2(1)", 20);
  EXPECT_EQ(Says("txtZLCO2(0)"), "400 ppm");
  EXPECT_EQ(Get<ScrollBar>("hscZLCO2(0)").Minimum(), 20);
  Press("optZLRelayOutput2(3)");
  Upload();
  for (const auto& [byte, raw] : {std::pair{11, 7}, {43, 40}, {44, 20}, {42, 3}}) general[byte] = char(raw);
  clock[46] = 22;
  EXPECT_EQ(Link(3).parameters.toHex(), general.toHex());
  EXPECT_EQ(Link(3).clockParameters.toHex(), clock.toHex());
}

// The simulated devices begin with the defaults.
TEST_F(ZoneEditing, DefaultsFillTheKnownBytesAndNoOthers) {
  QByteArray* const sets[] = {&SensorBytes(), &Link(3).parameters, &Link(3).clockParameters};
  QList<QByteArray> expected;
  for (QByteArray* set : sets) {
    expected << set->append("\x09\x09");
    set->fill(9);
  }
  for (const auto& [node, button] : {std::pair{"3Zone2", "cmdDZSORVA(3)"}, {"ZL3", "cmdZLORVA(3)"}}) {
    OpenSetup(node);
    Press(button);
    Upload();
    CloseSetup();
  }
  for (int i = 0; i < 3; ++i) EXPECT_EQ(sets[i]->toHex(), expected[i].toHex());
}

TEST_F(ZoneEditing, AFileBringsItsValuesWhateverWasShownBefore) {
  const QString path = home.filePath("link.dat");
  Link(3).parameters[43] = 30;
  Link(3).parameters[0] = 11;  // more than its bar takes
  OpenSetup("ZL3");
  dialogs.WillEnter(path);
  Press("cmdZLORVA(1)");
  Move("hscZLCO2(1)", 90);
  Move("hscZLZone(0)", 2);
  dialogs.WillEnter(path);
  Press("cmdZLORVA(0)");
  EXPECT_EQ(Get<ScrollBar>("hscZLCO2(0)").Value(), 30);
  EXPECT_EQ(Says("txtZLZone(0)"), "11 votes");
  CloseSetup();

  OpenSetup("3Zone2");
  dialogs.WillEnter(path);
  Press("cmdDZSORVA(0)");
  EXPECT_EQ(dialogs.asked.last().text, "The ORVA File you picked is not for the CS.");
  EXPECT_EQ(Says("lblDZSCalibrations(0)"), "4 deg.F");
}

TEST_F(ZoneEditing, TheEditorsSmallDialogsWriteOneByteOnOk) {
  WorkingSet set(OrvaDevice::SensorOf(3, 1));
  set.SetBlock(SensorBlock, Hex("946210"));
  OrvaEditor editor(set);
  editor.UseSensorDialogs(&OpenDisplayDialog);
  editor.show();
  const auto open = [&](int index, const QString& dialog) {
    editor.Show({SensorBlock, index});
    editor.OpenOptions();
    setup = dialog;
  };
  open(1, "frmZV_DZSDisplayOption");
  Press("chkDZSDisplayOption(0)");
  Press("cmdOk");
  for (const auto& [bar, button] :
       {std::pair{"hscDZSBacklight(1)", "cmdCancel"}, {"hscDZSBacklight(0)", "cmdOk"}}) {
    open(2, "frmZV_DZSBacklight");
    Move(bar, 5);
    Press(button, 100);
  }
  EXPECT_EQ(set.Block(SensorBlock).toHex(), "956510");
}

}  // namespace
