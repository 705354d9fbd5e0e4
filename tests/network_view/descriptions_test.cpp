// The descriptions of devices and zones: their editor and their file.
#include <QDir>
#include <QLineEdit>

#include "bus/bus_events.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "network_view/network_view.h"
#include "phone_book/phone_book.h"
#include "platform/files/program_files.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

namespace {

const QString Editor = "frmZV_EditZoneDescription";
const QString File = "NetworkDatabase/Roof_Description.dat";

class DescriptionsTest : public ToolTest {
 protected:
  // Ends as the view comes up, while the devices are still being polled for the first time.
  void ConnectToRoof(const QString& name = "Roof") {
    ASSERT_EQ(network.Error(), "");
    PutOnTheLine(network);
    NetworkName = name;
    QObject::connect(&OnBus(), &BusEvents::DiscoveryComplete, [this] { view.Open().Present(); });
    ConnectionChoice choice;
    choice.networkName = NetworkName;
    choice.checkForNewControllers = true;
    Connect(choice);
    ASSERT_TRUE(WaitUntil([this] { return view.Get() != nullptr; }, 600'000));
  }
  void OpenEditor() { Choose("frmZVNetwork", "mnuEditDescription"); }
  void OpenAfterTheSearch() {
    ConnectToRoof();
    Elapse(90'000);
    OpenEditor();
  }

  static void RenameTo(const QString& name) {
    const QString dialog = "frmKVSWAddNewNetworkX";
    Choose("frmZVNetwork", "mnuAddNewNetwork");
    Find<ComboBox>(dialog, "cboModemName").setCurrentText("TCP/IP");
    for (const auto& [box, text] : {std::pair{"txtNetworkName", name}, {"txtHost", "conv"}, {"txtPort", "1"}})
      Find<QLineEdit>(dialog, box).setText(text);
    Click(dialog, "cmdDone");
  }

  static ComboBox& Devices() { return Find<ComboBox>(Editor, "cboSelectController"); }
  static ComboBox& ZoneList() { return Find<ComboBox>(Editor, "cboSelectZone"); }
  static QLineEdit& Box() { return Find<QLineEdit>(Editor, "txtZoneDescription"); }
  static QString Lines(const ComboBox& list) {
    QStringList lines;
    for (int line = 0; line < list.count(); ++line) lines << list.itemText(line);
    return lines.join('|');
  }
  static void Describe(const QString& device, const QString& zone, const QString& text) {
    Devices().setCurrentText(device);
    ZoneList().setCurrentText(zone);
    Box().selectAll();
    Type(Box(), text);
  }

  SimulatedNetwork network{"1 TGx 5.01\n3 TGx 5.01 zones=1-3\n12 BC 2.00\n33 TGx 5.01 sensor\n"};
  WindowSlot<NetworkView> view;
};

}  // namespace

TEST_F(DescriptionsTest, EachDeviceOffersItsOwnZones) {
  OpenAfterTheSearch();
  EXPECT_EQ(Lines(Devices()), "01 VRX|03 VRX|12 BC |33 VRX");
  const QString zones[] = {"ZON 01", "CSZ 01|CSZ 02|CSZ 03", "", "CS 01"};
  for (int line = 0; line < 4; ++line) {
    Devices().setCurrentIndex(line);
    EXPECT_EQ(Lines(ZoneList()), zones[line]);
    EXPECT_EQ(ZoneList().isEnabled(), line == 1);
    EXPECT_TRUE(Box().isEnabled());
  }

  ZonePresent[3] = {};
  ZoneDescriptions[3][0] = "Lobby";
  Devices().setCurrentIndex(1);
  EXPECT_FALSE(Box().isEnabled());
  EXPECT_EQ(ZoneDescriptions[3][0], "Lobby");
}

TEST_F(DescriptionsTest, OkWritesEveryZoneAndKeepsThoseThatAreAbsent) {
  PutFile(File, "1,1,\"Gym\"\n2,1,\"Switched off\"\n3,2,\"Old\"\n3,31,\"Attic\"\n");
  OpenAfterTheSearch();
  EXPECT_EQ(Box().text(), "Gym");
  Describe("03 VRX", "CSZ 02", "Hall, 12\" duct");
  EXPECT_EQ(Box().text(), "Hall, 12' duct");
  Describe("12 BC ", "", "Lights");
  Describe("33 VRX", "CS 01", "Shop");
  Devices().setCurrentIndex(0);
  Box().clear();
  Click(Editor, "cmdOK");
  EXPECT_FALSE(FindWindow(Editor));
  EXPECT_EQ(FileText(File),
            "1,1,\"\"\n2,1,\"Switched off\"\n3,1,\"\"\n3,2,\"Hall, 12' duct\"\n3,3,\"\"\n3,31,\"Attic\"\n"
            "12,1,\"Lights\"\n33,1,\"Shop\"\n");
  Elapse(6000);
  const Grid& grid = Find<Grid>("frmZVNetwork", "GridCtl");
  EXPECT_EQ(grid.Text(grid.RowCount() - 1, 2), "Shop");
}

TEST_F(DescriptionsTest, WhatIsTypedDuringTheSearchStaysAndTheCloseBoxWritesNothing) {
  PutFile(File, "1,1,\"Gym\"\n");
  ConnectToRoof();
  OpenEditor();
  EXPECT_EQ(Box().text(), "Gym");
  Describe("01 VRX", "ZON 01", "Pool");
  Elapse(90'000);
  FindWindow(Editor)->close();
  EXPECT_EQ(ZoneDescriptions[1][0], "Pool");
  EXPECT_EQ(FileText(File), "1,1,\"Gym\"\n");
}

TEST_F(DescriptionsTest, AFailedWriteIsSaidAndTheEditorStays) {
  OpenAfterTheSearch();
  Describe("01 VRX", "ZON 01", "Pool");
  const QString path = FileToWrite(File);
  ASSERT_TRUE(QDir().mkdir(path));
  Click(Editor, "cmdOK");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"The descriptions of Roof could not be saved."});
  ASSERT_TRUE(QDir().rmdir(path));
  Click(Editor, "cmdOK");
  EXPECT_TRUE(FileText(File).startsWith("1,1,\"Pool\"\n"));
}

TEST_F(DescriptionsTest, ANetworkThatIsNamedLikeAStoredOneTakesItsDescriptions) {
  PutFile(File, "1,1,\"Gym\"\n3,2,\"Hall\"\n");
  ConnectToRoof(AutoPollNetwork);
  Elapse(90'000);
  RenameTo("Roof");
  OpenEditor();
  EXPECT_EQ(Box().text(), "Gym");
  Click(Editor, "cmdOK");
  EXPECT_TRUE(FileText(File).startsWith("1,1,\"Gym\"\n3,1,\"\"\n3,2,\"Hall\"\n"));
}

TEST_F(DescriptionsTest, WhatWasTypedBeforeTheFirstNameIsStoredWithIt) {
  PutFile(File, "1,1,\"Gym\"\n3,2,\"Hall\"\n");
  ConnectToRoof(AutoPollNetwork);
  Elapse(90'000);
  OpenEditor();
  Describe("03 VRX", "CSZ 01", "Pool");
  Describe("03 VRX", "CSZ 02", "Lobby");
  Click(Editor, "cmdOK");
  RenameTo("Roof");
  EXPECT_TRUE(FileText(File).startsWith("1,1,\"Gym\"\n3,1,\"Pool\"\n3,2,\"Lobby\"\n"));

  OpenEditor();
  Describe("03 VRX", "CSZ 01", "");
  Box().clear();
  Click(Editor, "cmdOK");
  EXPECT_TRUE(FileText(File).startsWith("1,1,\"Gym\"\n3,1,\"\"\n")) << "and can be taken back";
}

TEST_F(DescriptionsTest, DescriptionsOfTheLastPollComeToThoseOfAStoredNetwork) {
  PutFile(File, "1,1,\"Gym\"\n");
  PutFile("NetworkDatabase/NetworkFromLastPoll_Description.dat", "1,1,\"Yard\"\n3,2,\"Hall\"\n");
  ConnectToRoof(LastPollNetwork);
  Elapse(90'000);
  RenameTo("Roof");
  EXPECT_TRUE(FileText(File).startsWith("1,1,\"Gym\"\n3,1,\"\"\n3,2,\"Hall\"\n"));
}

TEST_F(DescriptionsTest, ALetterThatTheFileLacksIsToldBeforeItIsStored) {
  OpenAfterTheSearch();
  Box().setText("Łódź");
  dialogs.WillAnswer(Answer::No);
  Click(Editor, "cmdOK");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).contains("\"Łódź\" would become \"?ód?\""));
  EXPECT_EQ(FileText(File), "");
  EXPECT_EQ(Box().text(), "Łódź");
  dialogs.WillAnswer(Answer::Yes);
  Click(Editor, "cmdOK");
  EXPECT_TRUE(FileText(File).startsWith("1,1,\"?ód?\"\n"));
  EXPECT_EQ(ZoneDescriptions[1][0], "?ód?");
}

TEST_F(DescriptionsTest, ANetworkWithoutANameAndASingleControllerGetNoFile) {
  UnitPresent[1] = true;
  for (const bool single : {false, true}) {
    SingleControllerMode = single;
    NetworkName = single ? QString("Roof") : QString(AutoPollNetwork);
    WindowSlot<DescriptionEditor>().Open().Present();
    EXPECT_FALSE(Box().isEnabled()) << "the unit hasn't told its type";
    Click(Editor, "cmdOK");
    EXPECT_FALSE(FindWindow(Editor));
    EXPECT_EQ(FileToRead("NetworkDatabase/" + NetworkName + "_Description.dat"), "");
  }
}

TEST_F(DescriptionsTest, ADamagedRecordCostsOnlyItself) {
  NetworkName = "Roof";
  for (const QString damaged :
       {"0,1,\"x\"", "94,1,\"x\"", "5,32,\"x\"", "1,1", "5", "5,1,\"open", "\"", ""}) {
    PutFile(File, "1,1,\"Gym\"\n" + damaged + "\n12,3,\"Hall, east\"\n");
    LoadZoneDescriptions();
    EXPECT_EQ(ZoneDescriptions[1][0], "Gym") << damaged.toStdString();
    EXPECT_EQ(ZoneDescriptions[12][2], "Hall, east") << damaged.toStdString();
  }
}
