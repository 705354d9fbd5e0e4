#include "ui/software_update.h"

#include <QNetworkInterface>

#include "platform/control.h"
#include "platform/label.h"
#include "platform/message_box.h"
#include "platform/open_document.h"
#include "platform/settings.h"

namespace {

bool HasNetwork() {
  for (const QNetworkInterface& network : QNetworkInterface::allInterfaces()) {
    const auto flags = network.flags();
    if (flags.testFlag(QNetworkInterface::IsRunning) && !flags.testFlag(QNetworkInterface::IsLoopBack) &&
        !network.addressEntries().isEmpty())
      return true;
  }
  return false;
}

}  // namespace

std::function<bool()> IsConnectedToInternet = &HasNetwork;

QString ProgramVersion() {
  const QString version = ZV_VERSION;
  return version.section('.', 0, 1) + ".0" + version.section('.', 2);
}

QString SoftwareUpdatePage() {
  return ReadSetting("KV/SoftwareUpdatePage", "https://www.marrowind.example/software-updates").toString();
}

void OpenSoftwareUpdatePage() {
  if (!IsConnectedToInternet()) {
    ShowMessage(
        "You must be connected to the internet to download a software\n"
        "update. Check your connection and try again",
        "", MessageIcon::Error);
    return;
  }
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
