// The menus of the diagnostic window, and what they do.
#include <QMenuBar>

#include "core/shared_state.h"
#include "datalog/data_logging.h"
#include "diagnostic/action_commands.h"
#include "diagnostic/diagnostic_window.h"
#include "diagnostic/display_contrast.h"
#include "diagnostic/supervisory_mode.h"
#include "platform/controls/menu.h"
#include "ui/about_box.h"
#include "ui/help_menu.h"
#include "ui/report.h"

namespace {

struct ActionItem {
  const char* key;
  const char* caption;
  bool supervisory;
  bool shown;
};
constexpr ActionItem ActionItems[] = {
    {"reset", "Reset Controller", false, true},
    {"delays", "Clear Delays", false, true},
    {"dlog", "Data Logging Configuration", true, false},
    {"hibernate", "Activate Hibernation", true, false},
    {"dehibernate", "Deactivate Hibernation", true, false},
    {"highcontrast", "High Contrast Display", false, false},
    {"regularcontrast", "Regular Contrast", false, false},
};

}  // namespace

void DiagnosticWindow::MakeMenus() {
  auto* bar = Named("menuBar", new QMenuBar(this));
  const QList<MenuRow> rows = {
      {"mnuOpenReport", "Open Screen Data Report", &OpenSavedReport},
      {"mnuSaveScreenData", "Save Screen Data As", [this] { panel_->SaveReport(); }},
      {"mnuPrintScreen", "Print Screen Data", [this] { panel_->PrintReport(); }},
      {"mnuEnableSuper", "Enable Supervisory Mode",
       [this] {
         if (EnableSupervisoryMode()) ShowSupervisoryItems(true);
       }},
      {"mnuDisableSuper", "Disable Supervisory Mode ",
       [this] {
         SupervisoryMode = false;
         ShowSupervisoryItems(false);
       }},
      {"", "-", {}},
      {"mnuBackToNetworkUnits", SingleControllerMode ? "E&xit" : "&Back To Network List",
       [this] { Unload(); }},
  };
  mnuFile_ = AddMenu(bar, {"mnuFile", "&File", {}, rows});
  AddHelpMenu(bar, HelpMenuOf::Diagnostic, &ShowAboutBox);

  for (const ActionItem& item : ActionItems) {
    mnuAction_->AddItem(item.key, item.caption);
    mnuAction_->Item(item.key).setVisible(item.shown);
  }
  const auto offerLogging = [this](bool running) { mnuAction_->Item("dlog").setEnabled(!running); };
  offerLogging(TheDataLogging().IsRunning());
  connect(&TheDataLogging(), &DataLogging::RunningChanged, this, offerLogging);
  connect(mnuAction_, &DropDownButton::ItemChosen, this, &DiagnosticWindow::OnActionChosen);
  ShowSupervisoryItems(false);
}

// A window begins without them, also while the mode is on: they are shown again for the passcode.
void DiagnosticWindow::ShowSupervisoryItems(bool on) {
  findChild<QAction*>("mnuEnableSuper")->setVisible(!on);
  findChild<QAction*>("mnuDisableSuper")->setVisible(on);
  for (const ActionItem& item : ActionItems) {
    if (item.supervisory) mnuAction_->Item(item.key).setVisible(on);
  }
}

void DiagnosticWindow::OnActionChosen(const QString& key) {
  const Selection device = shown_;
  if (key == "reset") ResetDevice(device, busy_, std::bind_front(&DiagnosticWindow::Say, this));
  if (key == "delays") ClearDelays(device.unit);
  if (key == "dlog") TheDataLogging().ShowDataLogSetup();
  if (key == "hibernate") SwitchHibernation(device.unit, true);
  if (key == "dehibernate") SwitchHibernation(device.unit, false);
  if (key == "highcontrast") ShowHighContrast(this);
  if (key == "regularcontrast") ShowRegularContrast(this);
}
