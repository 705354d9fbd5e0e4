// From the first window to the open network view, and what sends the user back on the way.
#include <QCheckBox>
#include <QDir>
#include <QLineEdit>
#include <QProgressBar>
#include <QPushButton>

#include "bus/messages.h"
#include "connection/start_window.h"
#include "core/shared_state.h"
#include "platform/controls/control.h"
#include "platform/files/program_files.h"
#include "platform/registry/settings.h"
#include "tests/support/full_disk.h"
#include "tests/support/network.h"
#include "tests/support/support.h"
#include "zv/start.h"

namespace {

class BusyLine : public Link {
 public:
  void Open() override { emit Failed(0, StatusText()); }
  void Close() override {}
  void Write(const QByteArray&) override {}
  State CurrentState() const override { return State::Closed; }
  QString StatusText() const override { return "Busy signal"; }
};

class ConnectionTest : public ToolTest {
 protected:
  const QString file = "NetworkNames.dat";
  const QString window = "frmStartUp";
  const QString start = "frmKVSWSplash";

  ConnectionTest() {
    WriteSetting("SerialPorts/COM1", "/dev/null");
    WriteSetting("SerialPorts/COM4", "/dev/null");
    UseLinkForTests([this](const ConnectionChoice& choice) -> std::unique_ptr<Link> {
      choices.append(choice);
      if (busy) return std::make_unique<BusyLine>();
      return std::make_unique<SimulatedLink>(*network);
    });
  }

  void Start(const QString& devices = ShippedNetwork("small")) {
    network = std::make_unique<SimulatedNetwork>(devices);
    (new StartWindow)->AskForConnection();
  }
  QString Text(const QString& box) { return Find<QLineEdit>(window, box).text(); }
  QString Shown(const QString& box) { return Find<QComboBox>(window, box).currentText(); }
  void Pick(const QString& box, const QString& line) {
    auto& list = Find<EditableComboBox>(window, box);
    list.setCurrentIndex(list.findText(line));
    emit list.Chosen(list.currentIndex());
  }
  void TypeNetwork(const QString& name) {
    QLineEdit& box = *Find<QComboBox>(window, "cboNetworkName").lineEdit();
    box.selectAll();
    Type(box, name);
  }
  bool IsOpen(const QString& name) { return FindWindow(name) && FindWindow(name)->isVisible(); }
  bool Says(const QString& label) { return IsShown(&Find(start, label)); }

  std::unique_ptr<SimulatedNetwork> network;
  QList<ConnectionChoice> choices;
  bool busy = false;
};

}  // namespace

TEST_F(ConnectionTest, TheFirstStartNeedsNothingOfTheUser) {
  Start();
  EXPECT_TRUE(dialogs.asked.isEmpty());
  EXPECT_EQ(Shown("cboNetworkName"), "New_Network_AutoPoll");
  EXPECT_EQ(Text("txtHost"), "127.0.0.1");
  EXPECT_EQ(Text("txtPort"), "3001");
}

TEST_F(ConnectionTest, ANetworkIsShownAsThePhoneBookHasIt) {
  WriteSetting("Modems/Office Modem", "/dev/null");
  PutFile(file,
          "\"Direct°\",\"1&\",,,\"COM1\",\"Direct\",\"°C\",\"\",\"\"\n"
          "\"Port°\",\"2&\",,,\"COM4\",\"Modem\",\"°F\",\"\",\"\"\n"
          "\"Modem°\",\"3&\",,,\"Modem of another PC\",\"Modem\",\"°F\",\"9\",\"*70,\"\n"
          "\"Tcp°\",\"4&\",,,\"TCP/IP\",\"conv1&3002\",\"°C\",\"\",\"\"\n");
  WriteSetting("KV/Network", "Modem");
  Start();
  const struct {
    const char* network;
    const char* connection;
    bool dials;
    bool tcp;
    bool celsius;
  } cases[] = {
      {"Modem", "Office Modem", true, false, false},
      {"Direct", "COM1", false, false, true},
      {"Port", "COM4", true, false, false},
      {"Tcp", "TCP/IP", true, true, true},
  };
  for (const auto& expected : cases) {
    if (Shown("cboNetworkName") != expected.network) Pick("cboNetworkName", expected.network);
    EXPECT_EQ(Shown("cboModemName"), expected.connection) << expected.network;
    EXPECT_EQ(IsEnabled(&Find(window, "txtOutsideLine")), expected.dials) << expected.network;
    EXPECT_EQ(IsShown(&Find(window, "fraTCPIP")), expected.tcp) << expected.network;
    EXPECT_EQ(Find<OptionButton>(window, "optTempMode(0)").isChecked(), expected.celsius) << expected.network;
  }
  EXPECT_EQ(Text("txtHost"), "conv1");

  Click(window, "optNetworkOption(1)");
  EXPECT_EQ(Shown("cboModemName"), "COM4") << "the last port";
  EXPECT_FALSE(IsEnabled(&Find(window, "cboNetworkName")));
  Click(window, "optNetworkOption(0)");
  EXPECT_EQ(Shown("cboModemName"), "TCP/IP");
}

TEST_F(ConnectionTest, NoNetworkIsReachedAtAnotherOnesAddress) {
  PutFile(file,
          "\"Tcp°\",\"4&\",,,\"TCP/IP\",\"conv1&3002\",\"°C\",\"\",\"\"\n"
          "\"Other°\",\"&\",,,\"TCP/IP\",\"conv2&3003\",\"°C\",\"\",\"\"\n"
          "\"Dialled°\",\"3&\",,,\"Modem of another PC\",\"Modem\",\"°F\",\"9\",\"*70,\"\n"
          "\"New_Network_AutoPoll°\",\"&\",,,\"\",\"Direct\",\"°F\",\"\",\"\"\n");
  WriteSetting("KV/Network", "Tcp");
  Start();
  Elapse(100);  // the window gets the keyboard
  Pick("cboNetworkName", "Dialled");
  EXPECT_EQ(Shown("cboModemName"), "TCP/IP") << "this PC has no modem";
  Click(window, "cmdDoneParameters");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("A host address must be provided"));
  EXPECT_TRUE(choices.isEmpty());
  Pick("cboNetworkName", "Tcp");
  Pick("cboNetworkName", "New_Network_AutoPoll");
  EXPECT_EQ(Text("txtHost") + ' ' + Text("txtPort"), "127.0.0.1 3001") << "as at the first start";

  // What is typed counts in any letter case, and before the box is left.
  Pick("cboNetworkName", "Tcp");
  TypeNetwork("oTHER ");
  Click(window, "txtHost");
  EXPECT_EQ(Shown("cboNetworkName") + ' ' + Text("txtHost"), "Other conv2");
  Find<QLineEdit>(window, "txtHost").setText("conv9");
  Find(window, "cboNetworkName").setFocus();
  Click(window, "txtHost");
  EXPECT_EQ(Text("txtHost"), "conv9") << "a change of the host stays";
  TypeNetwork("tcp");
  Find<QPushButton>(window, "cmdDoneParameters").click();  // as Alt+C does, which leaves the focus there
  ASSERT_EQ(choices.size(), 1);
  EXPECT_EQ(choices[0].networkName + ' ' + choices[0].host, "Tcp conv1");
  EXPECT_EQ(choices[0].port, 3002);
}

TEST_F(ConnectionTest, ATypedHostStaysWhenTheNamesBoxIsOnlyPassed) {
  PutFile(file, "\"Tcp°\",\"4&\",,,\"TCP/IP\",\"conv1&3002\",\"°C\",\"\",\"\"\n");
  WriteSetting("KV/Network", "Tcp");
  Start();
  Elapse(100);  // the window gets the keyboard
  Type(Find(window, "txtHost"), "9");
  Find(window, "cboNetworkName").setFocus();
  Click(window, "txtHost");
  EXPECT_EQ(Text("txtHost"), "conv19");
  TypeNetwork("half a na");
  delete FindWindow(window);  // it goes with the focus there
}

TEST_F(ConnectionTest, ThePhoneBookHandsItsNetworkOver) {
  PutFile(file,
          "\"Lab°\",\"&\",,,\"COM1\",\"Modem\",\"°C\",\"\",\"\"\n"
          "\"Tcp°\",\"&\",,,\"TCP/IP\",\"conv1&3002\",\"°C\",\"\",\"\"\n");
  WriteSetting("KV/Network", "Tcp");
  Start();
  Click(window, "optTempMode(1)");
  Click(window, "cmdPhoneBook");
  const QString book = "frmKVSWNetworkPhoneBookX";
  Find<ListBox>(book, "NetworkList").setCurrentRow(0);
  dialogs.WillEnter(home.path() + "/Networks.txt");
  Click(book, "cmdSaveNetworkPhoneBookAs");
  EXPECT_TRUE(dialogs.AskedTexts().last().endsWith("Networks.txt is saved."));
  Click(book, "cmdPrintNetworkPhoneBook");
  EXPECT_TRUE(printer.Lines().join('\n').contains("Host Address: conv1"));
  Click(book, "cmdDone");
  EXPECT_EQ(Shown("cboNetworkName"), "Lab");
  EXPECT_EQ(Shown("cboModemName"), "COM1");
  EXPECT_FALSE(IsEnabled(&Find(window, "txtOutsideLine")));
  EXPECT_TRUE(Find<OptionButton>(window, "optTempMode(1)").isChecked()) << "the unit stays as it was chosen";
}

TEST_F(ConnectionTest, AFullDiskCostsNeitherThePhoneBookNorTheConnection) {
  const QString book = FileText(file);
  PutFile(file, book);
  WriteSetting("KV/Network", "New_Network_AutoPoll");
  Start();
  Pick("cboModemName", "TCP/IP");
  Find<QLineEdit>(window, "txtHost").setText("conv7");
  WithRoomFor(0, [this] { Click(window, "cmdDoneParameters"); });
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{FileToRead(file) + " could not be saved."});
  EXPECT_EQ(FileText(file), book);
  EXPECT_EQ(choices.size(), 1);
}

TEST_F(ConnectionTest, AHostThatThePhoneBookCannotKeepIsUsedAndNotRemembered) {
  Start();
  Pick("cboModemName", "TCP/IP");
  Find<QLineEdit>(window, "txtHost").setText("łódź");
  Click(window, "cmdDoneParameters");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).contains("cannot keep \"ł\""));
  EXPECT_FALSE(FileText(file).contains('?'));
  EXPECT_EQ(choices.value(0).host, "łódź");
}

TEST_F(ConnectionTest, AUserConnectsAndSeesTheSearchAdvanceToItsEnd) {
  Start();
  Pick("cboModemName", "TCP/IP");
  Find<QLineEdit>(window, "txtHost").setText("conv7");
  Click(window, "optTempMode(0)");
  Click(window, "cmdDoneParameters");
  EXPECT_FALSE(IsOpen(window));
  EXPECT_TRUE(IsOpen(start));
  EXPECT_TRUE(Says("Wait"));
  EXPECT_TRUE(Says("ProgressBar"));
  ASSERT_EQ(choices.size(), 1);
  EXPECT_EQ(choices[0].host, "conv7");
  EXPECT_EQ(TemperatureUnit, "C");

  auto& bar = Find<QProgressBar>(start, "ProgressBar");
  int steps = 0;
  for (int last = -1; !NetworkEstablished && Clock::Milliseconds() < 600000; last = bar.value()) {
    Elapse(500);
    EXPECT_GE(bar.value(), last);
    steps += bar.value() > last;
  }
  EXPECT_TRUE(NetworkEstablished);
  EXPECT_GT(steps, 3);
  EXPECT_TRUE(IsOpen("frmZVNetwork"));
  EXPECT_FALSE(IsOpen(start));
  EXPECT_EQ(ReadSetting("KV/Network"), "New_Network_AutoPoll");
  EXPECT_TRUE(FileText(file).contains("\"TCP/IP\",\"conv7&3001\",\"°C\"")) << "kept for the next start";
}

TEST_F(ConnectionTest, AFailedCallBringsTheWindowBackAndItsPrefixesDontPileUp) {
  WriteSetting("Modems/Office Modem", "/dev/null");
  busy = true;
  PutFile(file, "\"New_Network_AutoPoll°\",\"555-123&\",,,\"Office Modem\",\"Modem\",\"°F\",\"9\",\"*70\"\n");
  for (int time = 0; time < 3; ++time) {
    Start();
    Click(window, "cmdDoneParameters");
    Elapse(1000);
    EXPECT_TRUE(IsOpen(window));
    EXPECT_EQ(dialogs.AskedTexts(), QStringList("Busy signal\nPlease try to call again later."));
    EXPECT_EQ(choices.last().dialString, "*70, 9 555-123");
    EXPECT_TRUE(FileText(file).contains("\"*70, 9 555-123&\""));
    EXPECT_TRUE(FileText(file).endsWith("\"\",\"\"\n")) << "the columns of the prefixes";
    dialogs.asked.clear();
    ShutdownInProgress = true;  // closes without ending the program
    UnloadWindow(window);
    UnloadWindow(start);
    UnloadWindow("frmKVSWPoll_Log_Tab");
    ShutdownInProgress = false;
    Elapse(100);
  }
}

TEST_F(ConnectionTest, AnUnreadablePhoneBookIsSaidOnceAndSurvivesConnecting) {
  QDir(UserFolder()).mkpath(file);  // can't be read, as a file that another program holds
  Start();
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "Process Failure");
  EXPECT_TRUE(dialogs.asked[0].text.endsWith("\nUnable to locate " + UserFolder() + "/" + file));
  QDir(UserFolder()).rmdir(file);
  PutFile(file, "\"Store°\",\"&\",,,\"COM1\",\"Direct\",\"°C\",\"\",\"\"\n");
  Click(window, "cmdDoneParameters");
  EXPECT_EQ(choices.size(), 1);
  EXPECT_TRUE(FileText(file).contains("Store"));
}

TEST_F(ConnectionTest, WhatCannotConnectIsSaidBeforeAnythingIsTried) {
  Start();
  Pick("cboModemName", "TCP/IP");
  for (const char* port : {"", "30x1", "70000"}) {
    Find<QLineEdit>(window, "txtPort").setText(port);
    Click(window, "cmdDoneParameters");
    EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("A port number must be provided")) << port;
    dialogs.asked.clear();
  }
  EXPECT_TRUE(IsOpen(window));
  EXPECT_TRUE(choices.isEmpty());
}

TEST_F(ConnectionTest, ASingleUnitIsFoundWithoutANetworkName) {
  Start("7 TGx 5.01\n");
  Click(window, "optNetworkOption(1)");
  Click(window, "cmdDoneParameters");
  EXPECT_EQ(choices[0].device, "COM4");
  EXPECT_TRUE(WaitUntil([] { return NetworkEstablished; }, 60000));
  EXPECT_EQ(ReadSetting("KV/Network"), "");
}

TEST_F(ConnectionTest, WithoutAUnitTheSearchLeadsBackToTheChoice) {
  Start("40 TGx 5.01\n");
  Click(window, "optNetworkOption(1)");
  Click(window, "cmdDoneParameters");
  Elapse(40000);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("No unit found. Please check your connection and try again."));
  EXPECT_TRUE(IsOpen(window));
  EXPECT_FALSE(Says("ProgressBar"));
}

TEST_F(ConnectionTest, ALoneComfortSensorThatWasFoundOpensItsWindow) {
  Start("99 CS 1.02\n");
  Click(window, "optNetworkOption(2)");
  Click(window, "cmdDoneParameters");
  EXPECT_TRUE(Says("lblLookingForCS"));
  Elapse(10000);
  EXPECT_TRUE(IsOpen("frmZV_DZSSingleORVASetup"));
  EXPECT_FALSE(FindWindow(start)->isVisible());
}

TEST_F(ConnectionTest, ASecondCopyIsRefused) {
  network = std::make_unique<SimulatedNetwork>("");
  EXPECT_TRUE(StartTool());
  EXPECT_TRUE(IsOpen(window));
  EXPECT_FALSE(StartTool());
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("This program is already running!"));
}

TEST_F(ConnectionTest, AFolderThatCannotBeWrittenToIsNoSecondCopy) {
  network = std::make_unique<SimulatedNetwork>("");
  WriteSetting("KV/Location", "/dev/null/");
  EXPECT_TRUE(StartTool());
  EXPECT_TRUE(IsOpen(window));
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("/dev/null can't be written to."));
}

TEST_F(ConnectionTest, WhoeverGivesUpDuringTheSearchLeavesTheBusToItsMaster) {
  Start(ShippedNetwork("small") + "\n176 Master 1.00\n");
  ASSERT_EQ(network->Error(), "");
  Click(window, "cmdDoneParameters");
  Elapse(8000);
  network->ForgetHeard();
  ExpectProgramEnd([this] {
    ASSERT_FALSE(network->HeardBy(176).isEmpty());
    EXPECT_EQ(network->HeardBy(176).last().command, BusControl::ReleaseBus);
  });
  FindWindow(start)->close();
  FAIL() << "the program goes on";
}

TEST_F(ConnectionTest, ClosingTheConnectionWindowEndsTheProgram) {
  Start();
  ExpectProgramEnd();
  FindWindow(window)->close();
  FAIL() << "the program goes on";
}
