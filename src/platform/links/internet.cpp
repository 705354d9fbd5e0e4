#include "platform/links/internet.h"

#include <QNetworkInterface>

#include "platform/message_box.h"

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

bool RequireInternet() {
  if (IsConnectedToInternet()) return true;
  ShowMessage(
      "You must be connected to the internet to download a software\n"
      "update. Check your connection and try again",
      "", MessageIcon::Error);
  return false;
}
