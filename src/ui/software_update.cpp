#include "ui/software_update.h"

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "platform/registry/settings.h"

QString SoftwareUpdatePage() {
  return ReadSetting("KV/SoftwareUpdatePage", "https://www.marrowind.example/software-updates").toString();
}

void OpenSoftwareUpdatePage() {
  if (!RequireInternet()) return;
  if (!OpenDocument(SoftwareUpdatePage()))
    ShowMessage("Unable to Connect to Internet", "Check Network Connection", MessageIcon::Error);
}

Label* SoftwareUpdateLink() {
  auto* link = new Label("Check for  Software Update");
  QFont font = link->font();
  font.setBold(true);
  font.setUnderline(true);
  link->setFont(font);
  SetForeColor(link, Blue);
  link->setCursor(Qt::PointingHandCursor);
  QObject::connect(link, &Label::Clicked, link, [] { OpenSoftwareUpdatePage(); });
  return link;
}
