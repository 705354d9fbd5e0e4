#include "zone_devices/form/setup_window.h"

#include <QHBoxLayout>
#include <QScreen>
#include <QScrollArea>

#include "orva/files/file_commands.h"
#include "orva/upload/upload_dialog.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/controls/menu.h"
#include "platform/message_box.h"
#include "ui/about_box.h"
#include "ui/help_menu.h"
#include "zone_devices/form/setting_values.h"

namespace {

enum Tab { ParametersTab = 1, ServiceTab };
constexpr int Margin = 6;
constexpr QSize RoomForWindowFrame(16, 40);

}  // namespace

SetupWindow::SetupWindow(const Look& look, const WorkingSet& set, const DeviceHead& head,
                         const QList<Section>& sections)
    : Window(look.name),
      head_(head),
      sections_(sections),
      form_(set, look.labels),
      buttons_(look.buttons),
      ORVAUploadProgress_(Named("ORVAUploadProgress", new QProgressBar)),
      look_(look),
      tabs_(Named(look.tabStrip, new TabStrip)),
      pages_(new QStackedWidget) {
  setWindowTitle(look.caption);
  setWindowFlag(Qt::WindowMaximizeButtonHint, false);
  tabs_->AddTab("orva", "ORVA");
  tabs_->AddTab("service", look.serviceTab);
  connect(tabs_, &TabStrip::Chosen, this, &SetupWindow::OnTabChosen);
}

void SetupWindow::AddMenus() {
  const QString& items = look_.reportItems;
  const QList<MenuRow> rows{
      {"mnuOpen" + items, "&Open Report", &OpenSavedReport},
      {"mnuSave" + items + "As", "S&ave Report As", [this] { SaveReportAs(Report(ReportFor::File)); }},
      {"mnuPrint" + items, "&Print Report", [this] { PrintOrSay(Report(ReportFor::Printer)); }},
      {"", "-", {}},
      {"mnuExitConfig", "E&xit", [this] { Unload(); }},
  };
  menuBar_ = new QMenuBar(this);
  AddMenu(menuBar_, {"mnuFile", "&File", {}, rows});
  AddHelpMenu(menuBar_, HelpMenuOf::Setup, &ShowAboutBox);
}

// The pages scroll only where the screen is too small for the user's letters.
void SetupWindow::LayOut(const QList<Button>& buttons, QLayout* frames, QWidget* servicePage) {
  pages_->addWidget(MakeParametersPage(buttons, frames));
  pages_->addWidget(servicePage);
  auto* scrolling = new QScrollArea;
  scrolling->setWidgetResizable(true);
  scrolling->setWidget(pages_);

  auto* all = new QVBoxLayout(this);
  all->setContentsMargins(Margin, Margin, Margin, Margin);
  all->setSpacing(0);
  all->setMenuBar(menuBar_);
  all->addLayout(MakeHead());
  all->addSpacing(Margin);
  all->addWidget(tabs_);
  all->addWidget(scrolling, 1);

  const QSize pages = pages_->sizeHint() + QSize(Margin, Margin);
  const QSize wanted(pages.width() + 2 * Margin,
                     pages.height() + sizeHint().height() - scrolling->sizeHint().height());
  resize(wanted.boundedTo(screen()->availableSize() - RoomForWindowFrame));
}

QLayout* SetupWindow::MakeHead() const {
  auto* row = new QHBoxLayout;
  row->setSpacing(Margin);
  const auto add = [&](const QString& name, const QString& text, Color colour) {
    auto* label = Named(look_.labels.valuePrefix + name, new Label(text));
    SetBold(label, true);
    SetForeColor(label, colour);
    row->addWidget(label);
  };
  add("Title(0)", "Address:", Black);
  add("AD", head_.address, Blue);
  row->addSpacing(4 * Margin);
  add("Title(2)", "Controller Type:", Black);
  add("ControllerType", head_.type, Blue);
  add("Version", head_.version, Blue);
  row->addStretch();
  return row;
}

QWidget* SetupWindow::MakeParametersPage(const QList<Button>& buttons, QLayout* frames) {
  auto* row = new QHBoxLayout;
  for (const Button& button : buttons) {
    row->addWidget(buttons_.Add(button.index, new QPushButton(button.caption)));
    connect(&buttons_[button.index], &QPushButton::clicked, this, [this, button] { Do(button.action); });
  }
  row->addStretch(1);
  row->addWidget(ORVAUploadProgress_, 2);
  auto* note = Named("lblAssumedScales", new Label);
  if (form_.ShowsAssumedScale())
    note->setText(AssumedScaleMark + " Scale assumed: compare with the device's own papers.");
  row->addWidget(note);
  auto* page = Named(look_.parametersPage, new QWidget);
  auto* all = new QVBoxLayout(page);
  all->addLayout(row);
  all->addLayout(frames, 1);
  ORVAUploadProgress_->hide();
  return page;
}

void SetupWindow::OnTabChosen(int tab) {
  if (tab == ServiceTab) return EnterService();
  LeaveService();
  pages_->setCurrentIndex(0);
}

void SetupWindow::RefuseService(const QString& text, const QString& title) {
  tabs_->Select(ParametersTab);
  ShowMessage(text, title);
}

void SetupWindow::Do(Action action) {
  if (action == Action::Load) {
    const LoadedOrvaFile file = LoadOrvaFile(form_.Set());
    if (file.outcome == LoadedOrvaFile::Loaded) form_.Replace(file.set);
  }
  if (action == Action::Save) SaveOrvaFileAs(form_.Set());
  if (action == Action::Upload) BeginUpload();
  if (action == Action::Default) form_.Replace(WithDefaults(form_.Set(), sections_));
}

void SetupWindow::BeginUpload() {
  const UploadDialog* dialog = OpenUploadDialog(form_.Set(), this);
  if (!dialog) return;
  ORVAUploadProgress_->setValue(0);
  connect(dialog, &UploadDialog::Begun, ORVAUploadProgress_, &QWidget::show);
  connect(dialog, &UploadDialog::ProgressChanged, ORVAUploadProgress_, &QProgressBar::setValue);
  connect(dialog, &UploadDialog::Ended, this, std::bind_front(&SetupWindow::NoteUpload, this, form_.Set()));
  connect(dialog, &Window::Unloaded, ORVAUploadProgress_, &QWidget::hide);
}

// After an upload of other bytes that failed, nobody knows which ones the device has.
void SetupWindow::NoteUpload(const WorkingSet& sent, bool ownerHasAll) {
  if (ownerHasAll) uploaded_ = sent;
  if (uploaded_ != sent) uploaded_.reset();
}

bool SetupWindow::MayClose() const {
  if (MustClose() || uploaded_ == form_.Set()) return true;
  const QString question = "If you exit now, your configuration changes will not take effect on the " +
                           look_.device + " because they have not been uploaded. Exit?";
  return ShowMessage(question, look_.questionTitle, MessageIcon::None, Buttons::YesNo) == Answer::Yes;
}

bool SetupWindow::OnUnload() {
  if (!MayClose()) return false;
  OnClosing();
  return true;
}
