#include "bc_setup/bc_setup_window.h"

#include <QMenuBar>
#include <QScreen>
#include <QStackedWidget>
#include <QVBoxLayout>

#include "bc_setup/bc_header.h"
#include "bc_setup/bc_texts.h"
#include "bc_setup/tabs/events_tab.h"
#include "bc_setup/tabs/inputs_tab.h"
#include "bc_setup/tabs/misc_tab.h"
#include "bc_setup/tabs/output_tab.h"
#include "platform/controls/tab_strip.h"
#include "platform/message_box.h"

namespace {

const QString Title = "QNP Program Overrides and Setup";
constexpr int Margin = 240, Width = 14100, Height = 8700;  // twips

}  // namespace

BCSetupWindow::BCSetupWindow(Address controller) : Window("frmZV_BCConfigurations"), controller_(controller) {
  setWindowTitle(Title);
  LayOut();
  connect(&download_, &BCDownload::Completed, this, &BCSetupWindow::TakeDownload);
  connect(&download_, &BCDownload::Failed, this, &BCSetupWindow::GiveUpDownload);
  connect(&upload_, &Upload::Finished, this, &BCSetupWindow::EndUpload);
}

void BCSetupWindow::LayOut() {
  auto* tabConfig = Named("tabConfig", new TabStrip);
  auto* frames = new QStackedWidget;
  const auto add = [&](const char* key, const char* caption, ConfigTab* tab) {
    tabConfig->AddTab(key, caption);
    frames->addWidget(Named(QString("fraConfig(%1)").arg(tabs_.size()), tab));
    tab->layout()->setContentsMargins(0, 0, 0, 0);
    tab->setEnabled(false);
    tabs_ << tab;
  };
  add("on", "Output On", new OutputTab(config_, controller_, BC::On));
  add("off", "Output Off", new OutputTab(config_, controller_, BC::Off));
  add("events", "Events/Setpoints", new EventsTab(config_));
  add("inputs", "Inputs", new InputsTab(config_));
  add("miscellaneous", "Miscellaneous", new MiscTab(config_, controller_));
  Silently(tabConfig)->Select(1);
  connect(tabConfig, &TabStrip::Chosen, this, [this, frames](int tab) {
    frames->setCurrentIndex(tab - 1);
    if (hasConfig_) DisplayBCConfigData();
  });

  const int margin = PixelsOfTwips(Margin);
  auto* whole = new QVBoxLayout(this);
  whole->setContentsMargins(margin, margin / 2, margin, margin);
  whole->setSpacing(margin / 2);
  whole->setMenuBar(MakeMenus());
  whole->addWidget(header_ = new BCHeader(controller_));
  whole->addWidget(tabConfig);
  whole->addWidget(frames, 1);
  resize(QSize(PixelsOfTwips(Width), PixelsOfTwips(Height)).boundedTo(screen()->availableSize()));
}

void BCSetupWindow::OnLoad() {
  setCursor(Qt::WaitCursor);
  download_.Start();
}

// A file may have been loaded meanwhile. The other controllers are asked all the same, for what they hold.
void BCSetupWindow::TakeDownload(const BCConfig& config) {
  if (hasConfig_) return;
  // Else the window stays, grey: a file is the only way to repair such a controller.
  if (config.IsInRange()) return Take(config);
  unsetCursor();
  PostMessageBox(Title + " data cannot be displayed. BC configurations might be corrupted.", Title);
}

void BCSetupWindow::GiveUpDownload(int block) {
  if (hasConfig_) return;
  unsetCursor();
  PostMessageBox(QString("Controller %1 did not send block %2 of its configuration.\n"
                         "Close this window and open it again to ask once more, or load a file.")
                     .arg(AddressText(controller_))
                     .arg(block),
                 BCMessageTitle, MessageIcon::Error);
}

void BCSetupWindow::Take(const BCConfig& config) {
  config_ = config;
  if (!std::exchange(hasConfig_, true)) {
    header_->Fill();
    units_ = UnitsAround(controller_);
    for (ConfigTab* tab : tabs_) {
      tab->Begin(units_);
      tab->setEnabled(true);
    }
    findChild<TabStrip*>()->Select(1);
    unsetCursor();
  }
  DisplayBCConfigData();
}

void BCSetupWindow::DisplayBCConfigData() {
  for (ConfigTab* tab : tabs_) tab->Show();
}

void BCSetupWindow::OnDismissed() {
  download_.Stop();
  upload_.Stop();
}

bool BCSetupWindow::OnUnload() {
  const bool closes = MustClose() || UserMayLeave() || MustClose();  // may come about while a box is open
  if (closes) download_.Stop();
  return closes;
}

bool BCSetupWindow::UserMayLeave() {
  if (!RequireNoUpload()) return false;
  if (!hasConfig_ || (ConfigUploaded_ && config_ == uploaded_)) return true;
  return ShowMessage(
             "If you exit now, your configuration changes will not take effect on the BC because they "
             "have not been uploaded. Exit?",
             BCMessageTitle, MessageIcon::None, Buttons::YesNo) == Answer::Yes;
}
