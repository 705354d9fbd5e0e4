#include "tools/tour/stage.h"

#include "bus/line/connect.h"
#include "core/network_files.h"
#include "phone_book/current_network.h"
#include "phone_book/phone_book.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/registry/settings.h"
#include "simulator/network_file.h"
#include "simulator/shipped_networks.h"
#include "simulator/simulated_link.h"

namespace {

const QString DemoName = "Simulated Network";

void AddToPhoneBook() {
  PhoneBookEntry entry;
  entry.name = DemoName;
  entry.connectUsing = TcpConnection;
  entry.linkType = LinkTypeOf(TcpConnection, "127.0.0.1", "3001");
  entry.temperatureUnit = "°F";
  LoadPhoneBook();
  SavePhoneBook(PhoneBookEntries{entry} + PhoneBook);
  StoreLastNetwork(DemoName);
}

void WritePollList(const QList<DeviceDescription>& devices) {
  QString list = QString("%1\n").arg(devices.size());
  for (const DeviceDescription& device : devices) list += QString("%1\n").arg(device.address);
  WriteTextFile(FileToWrite(PollListFile(DemoName)), list);
}

}  // namespace

void UseNotebookScreen(const QTemporaryDir& home) {
  const QString screen = home.filePath("screen.json");
  WriteTextFile(screen, R"({"screens": [{"name": "notebook", "x": 0, "y": 0, "width": 1366, "height": 768,
                            "logicalDpi": 96, "logicalBaseDpi": 96, "dpr": 1}]})");
  qputenv("QT_QPA_PLATFORM", "offscreen:configfile=" + screen.toLocal8Bit());
}

std::unique_ptr<SimulatedNetwork> SetUpDemoNetwork() {
  const QString description = ShippedNetwork("demo");
  WriteSetting("SerialPorts/COM1", "/dev/null");  // a lone sensor is reached by a port only
  AddToPhoneBook();
  WritePollList(ParseNetwork(description).devices);
  auto network = std::make_unique<SimulatedNetwork>(description);
  UseLinkForTests(
      [&other = *network](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(other); });
  return network;
}
