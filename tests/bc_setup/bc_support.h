// The setup window on a simulated site, opened as a technician opens it.
#pragma once

#include <QCheckBox>

#include "bc_setup/bc_file.h"
#include "bc_setup/bc_setup_window.h"
#include "platform/controls/control.h"
#include "platform/controls/lists.h"
#include "platform/controls/scroll_bar.h"
#include "platform/controls/tab_strip.h"
#include "platform/files/program_files.h"
#include "tests/support/diagnostic_support.h"

inline const QString BCSetup = "frmZV_BCConfigurations";

// Nothing is set, and all eight set points stand at 120. The changes count bytes as the controller does.
struct ByteOfBlock {
  int block, byte, value;
};
inline BCConfig ConfigWith(std::initializer_list<ByteOfBlock> bytes) {
  BCConfig config;
  for (int byte = 14; byte <= 21; ++byte) config.Set({4, byte}, 120);
  for (const ByteOfBlock& each : bytes) config.Set({each.block, each.byte}, each.value);
  return config;
}

inline void PrintTo(const BCConfig& config, std::ostream* out) {
  *out << '\n' << BCFileText(config).toStdString();
}

class BCSetupTest : public DiagnosticTest {
 protected:
  Controller& Device(Address controller) { return *network->At<Controller>(controller); }
  void Put(Address controller, const BCConfig& config) {
    for (int block = 0; block < BC::Blocks; ++block)
      Device(controller).blocks[block] = config.Block(block) + '\1';
  }
  BCConfig HeldBy(Address controller) {
    BCConfig config;
    for (int block = 0; block < BC::Blocks; ++block) config.SetBlock(block, Device(controller).blocks[block]);
    return config;
  }

  void PressSetup(Address controller) {
    if (!window.Get()) OpenOn(controller);
    ClickNode("Controller" + QString::number(controller));
    Elapse(2000);
    network->ForgetHeard();
    Click(Diagnostic, "cmdBCSetup");
  }
  void OpenSetup(Address controller) {
    PressSetup(controller);
    Elapse(30'000);
    ASSERT_TRUE(IsEnabled(&Find(BCSetup, "fraConfig(0)")));
  }
  // Controller 5 among three units.
  void OpenWith(const BCConfig& config) {
    ConnectTo("3 TGx 5.21\n 4 NTC 1.05\n 5 BC 2.00\n 9 TCx 4.10");
    Put(5, config);
    OpenSetup(5);
  }
  void Load(const QString& text) {
    PutFile("plant.dat", text);
    dialogs.WillEnter(FileToRead("plant.dat"));
    Choose(BCSetup, "mnuLoadFromFile");
  }

  BCSetupWindow& SetupWindow() { return dynamic_cast<BCSetupWindow&>(*FindWindow(BCSetup)); }
  const BCConfig& Config() { return SetupWindow().Config(); }
  void ShowTab(int tab) {
    auto& tabs = Find<TabStrip>(BCSetup, "tabConfig");
    Click(tabs, tabs.tabRect(tab - 1).center());
  }
  QString Says(const QString& control) { return Caption(&Find(BCSetup, control)); }
  QCheckBox& Box(const QString& name) { return Find<QCheckBox>(BCSetup, name); }
  void Tick(const QString& name) { Click(Box(name), {6, Box(name).height() / 2}); }
  ComboBox& Picker(const QString& name) { return Find<ComboBox>(BCSetup, name); }
  void Pick(const QString& name, const QString& line) {
    ASSERT_GE(Picker(name).findText(line), 0) << line.toStdString();
    Picker(name).setCurrentText(line);
  }
  void Slide(const QString& name, int value) { ASSERT_TRUE(Find<ScrollBar>(BCSetup, name).SetValue(value)); }
  ListBox& Units(int list) { return Find<ListBox>(BCSetup, QString("lstUnit(%1)").arg(list)); }
  void TickUnit(int list, int row) {
    const QRect line = Units(list).visualItemRect(Units(list).item(row));
    Click(*Units(list).viewport(), {line.left() + 8, line.center().y()});
  }
  QString LastSaid() { return dialogs.asked.isEmpty() ? QString() : dialogs.asked.last().text; }
};
