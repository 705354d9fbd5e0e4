#include "ui/about_box.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <QScreen>
#include <QVBoxLayout>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "ui/software_update.h"

namespace {

QFrame* Line() {
  auto* line = new QFrame;
  line->setFrameStyle(QFrame::HLine | QFrame::Sunken);
  return line;
}

}  // namespace

frmZVAbout::frmZVAbout() : Window("frmZVAbout") {
  setWindowTitle("About Zelvo");
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);

  auto* icon = Named("picIcon", new Label);
  icon->setPixmap(windowIcon().pixmap(48));
  auto* title = Named("lblTitle", new Label("Zelvo"));
  auto* version = Named("lblVersion", new Label("Version " + ProgramVersion()));
  SetBold(title, true);
  SetBold(version, true);
  auto* owner =
      Named("lblDescription",
            new Label("© 2001-2026 Marrowind\nAll rights reserved. Korvel and Zelvo are trademarks of "
                      "Marrowind."));
  auto* update = Named("Label1", SoftwareUpdateLink());
  auto* warning =
      Named("lblDisclaimer",
            new Label("Warning:\nThis program contains confidential and proprietary information and other "
                      "material that is protected by the laws on trade secrets, unfair competition and "
                      "authors' rights."));
  for (Label* text : {owner, warning}) text->setWordWrap(true);

  auto* ok = Named("cmdOK", new QPushButton("OK"));
  auto* information = Named("cmdSysInfo", new QPushButton("&System Info..."));
  connect(ok, &QPushButton::clicked, this, [this] { Unload(); });
  connect(information, &QPushButton::clicked, this, [] {
    if (!ShowSystemInformation()) ShowMessage("System Information Is Unavailable At This Time");
  });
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
