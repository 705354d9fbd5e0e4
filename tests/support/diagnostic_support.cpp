#include "tests/support/diagnostic_support.h"

#include "bus/line/connect.h"
#include "core/shared_state.h"
#include "platform/controls/lists.h"
#include "platform/controls/tree.h"

DiagnosticTest::DiagnosticTest() {
  UseLinkForTests([this](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(*network); });
}

void DiagnosticTest::ConnectTo(const QString& site) {
  Disconnect();  // from the site before, while that is still there
  network = std::make_unique<SimulatedNetwork>(site);
  ASSERT_EQ(network->Error(), "");
  ConnectionChoice choice;
  choice.networkName = "Plant2";
  Connect(choice);
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 600'000));
  Elapse(60'000);
}

void DiagnosticTest::Exchange(const QString& device, int milliseconds) {
  const Address address = device.section(' ', 0, 0).toInt();
  network->Unplug(address);
  Elapse(milliseconds);
  network->Replace(device);
  network->Plug(address);
}

void DiagnosticTest::OpenOn(Address unit, int zone) {
  window.Open(Selection{unit, zone}).Present();
  Elapse(5000);
}

void DiagnosticTest::ClickNode(const QString& key) {
  auto& tree = Find<Tree>(Diagnostic, "tvwControllers");
  QTreeWidgetItem* node = tree.FindNode(key);
  ASSERT_TRUE(node) << key.toStdString();
  tree.scrollToItem(node);
  Click(*tree.viewport(), tree.visualItemRect(node).center());
}

void DiagnosticTest::ClickTab(const QString& key) {
  auto& tabs = Find<TabStrip>(Diagnostic, "UnitInfo");
  Click(tabs, tabs.tabRect(tabs.IndexOf(key) - 1).center());
}

QString DiagnosticTest::Text(const QString& control) const { return Caption(&Find(Diagnostic, control)); }

Address DiagnosticTest::ShownUnit() const { return Text("lblunitinfo(1)").section(' ', 0, 0).toInt(); }

QStringList DiagnosticTest::Alarms() const { return Find<ListBox>(Diagnostic, "lstErrors").Lines(); }

QStringList DiagnosticTest::Commands(Address receiver) const {
  QStringList commands;
  for (const Frame& frame : network->HeardBy(receiver)) {
    if (!IsQuestion(frame)) commands.append(QString("%1/%2").arg(frame.group).arg(frame.command));
  }
  return commands;
}
