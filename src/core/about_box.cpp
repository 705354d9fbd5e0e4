#include "core/about_box.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <QScreen>
#include <QVBoxLayout>

#include "core/small_services.h"
#include "platform/control.h"
#include "platform/label.h"
#include "platform/message_box.h"
#include "platform/open_document.h"

namespace {

constexpr Color Blue = 0xFF0000;

Label* NamedLabel(const QString& name, const QString& text) {
  auto* label = new Label(text);
  label->setObjectName(name);
  return label;
}

QFrame* Line() {
  auto* line = new QFrame;
  line->setFrameStyle(QFrame::HLine | QFrame::Sunken);
  return line;
}

}  // namespace

frmZVAbout::frmZVAbout() : Window("frmZVAbout") {
  setWindowTitle("About Zelvo");
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);

  auto* icon = NamedLabel("picIcon", {});
  icon->setPixmap(windowIcon().pixmap(48));
  auto* title = NamedLabel("lblTitle", "Zelvo");
  auto* version = NamedLabel("lblVersion", "Version " + ProgramVersion());
  SetBold(title, true);
  SetBold(version, true);
  auto* owner = NamedLabel("lblDescription",
                           "© 2001-2026 Marrowind\nAll rights reserved. Korvel and Zelvo are trademarks of "
                           "Marrowind.");
  auto* update = NamedLabel("Label1", "Check for  Software Update");
  QFont link = update->font();
  link.setBold(true);
  link.setUnderline(true);
  update->setFont(link);
  SetForeColor(update, Blue);
  update->setCursor(Qt::PointingHandCursor);
  auto* warning = NamedLabel(
      "lblDisclaimer",
      "Warning:\nThis program contains confidential and proprietary information and other material that is "
      "protected by the laws on trade secrets, unfair competition and authors' rights.");
  for (Label* text : {owner, warning}) text->setWordWrap(true);

  auto* ok = new QPushButton("OK");
  ok->setObjectName("cmdOK");
  auto* information = new QPushButton("&System Info...");
  information->setObjectName("cmdSysInfo");
  connect(ok, &QPushButton::clicked, this, [this] { Unload(); });
  connect(information, &QPushButton::clicked, this, [] {
    if (!ShowSystemInformation()) ShowMessage("System Information Is Unavailable At This Time");
  });
  connect(update, &Label::Clicked, this, &OpenSoftwareUpdatePage);
  SetDefaultButton(ok);
  SetCancelButton(ok);

  auto* names = new QVBoxLayout;
  names->addWidget(title);
  names->addWidget(version);
  auto* head = new QHBoxLayout;
  head->addWidget(icon);
  head->addLayout(names, 1);
  auto* buttons = new QVBoxLayout;
  buttons->addWidget(ok);
  buttons->addWidget(information);
  auto* foot = new QHBoxLayout;
  foot->addWidget(warning, 1);
  foot->addLayout(buttons);
  auto* whole = new QVBoxLayout(this);
  whole->addLayout(head);
  whole->addWidget(owner);
  whole->addWidget(update, 0, Qt::AlignHCenter);
  whole->addWidget(Line());
  whole->addLayout(foot);
  setFixedWidth(460);
}

void frmZVAbout::OnLoad() {
  adjustSize();
  move(screen()->geometry().center() - rect().center());
}

void ShowAboutBox() {
  static WindowSlot<frmZVAbout> box;
  box.Open().Present();
}
