// The phone book: its file, and the windows that show and change it.
#include "phone_book/phone_book.h"

#include <QCheckBox>
#include <QDir>
#include <QLineEdit>
#include <QPushButton>

#include "core/shared_state.h"
#include "phone_book/city_line.h"
#include "phone_book/phone_book_window.h"
#include "platform/files/program_files.h"
#include "platform/registry/settings.h"
#include "tests/support/full_disk.h"
#include "tests/support/support.h"

namespace {

const char* const Lab = "\"Lab°\",\"&\",\"\",\"\",\"COM1\",\"Direct\",\"°C\",\"\",\"\"\n";
const char* const Store =
    "\"Store 12°J. Smith\",\"555-123&555-456\",\"12 Main St\",\"Springfield, IL  62701\",\"TCP/IP\","
    "\"conv1&3001\",\"°F\",\"9\",\"*70,\"\n";

class PhoneBookTest : public ToolTest {
 protected:
  const QString file = "NetworkNames.dat";
  const QString window = "frmKVSWNetworkPhoneBookX";
  const QString dialog = "frmKVSWAddNewNetworkX";

  PhoneBookTest() {
    WriteSetting("SerialPorts/COM1", "/dev/null");
    PutFile(file, QString(Lab) + Store);
  }

  void OpenPhoneBook(const QString& network = {}) { (new PhoneBookWindow(network))->Present(); }
  void Enter(const QString& box, const QString& text) { Find<QLineEdit>(dialog, box).setText(text); }
  void ChooseConnection(const QString& name) {
    auto& connections = Find<ComboBox>(dialog, "cboModemName");
    connections.setCurrentIndex(connections.findText(name));
  }
  QString Info(int index) { return Find<QLabel>(window, QString("NetworkInfo(%1)").arg(index)).text(); }
  // A folder in the file's place can be neither read nor replaced.
  void MakeFileUnusable() {
    QFile::remove(UserFolder() + "/" + file);
    ASSERT_TRUE(QDir(UserFolder()).mkpath(file + "/kept"));
  }
};

}  // namespace

TEST_F(PhoneBookTest, TheFileComesBackAsItWas) {
  ASSERT_TRUE(LoadPhoneBook());
  ASSERT_EQ(PhoneBook.size(), 2);
  EXPECT_EQ(PhoneBook[0].name, "Lab");
  EXPECT_EQ(PhoneBook[0].Host(), "");
  EXPECT_EQ(PhoneBook[1].contact, "J. Smith");
  EXPECT_EQ(PhoneBook[1].Host(), "conv1");
  EXPECT_EQ(PhoneBook[1].TcpPort(), "3001");
  ASSERT_TRUE(SavePhoneBook(PhoneBook));
  EXPECT_EQ(FileText(file), QString(Lab) + Store);
}

TEST_F(PhoneBookTest, ADamagedLineLeavesTheOthersAlone) {
  PutFile(file,
          QString("\"Short°\",\"1\n,,\n") + Store + "\"A°B°C\",5&6&7,a,b,COM2,x,y,z,w,more,fields\n" + Lab);
  ASSERT_TRUE(LoadPhoneBook());
  ASSERT_EQ(PhoneBook.size(), 5);
  EXPECT_EQ(PhoneBook[0].name, "Short");
  EXPECT_EQ(PhoneBook[2].Host(), "conv1");
  EXPECT_EQ(PhoneBook[3].contact, "B°C");
  EXPECT_EQ(PhoneBook[3].voiceNumber, "6&7");
  EXPECT_EQ(PhoneBook[4].connectUsing, "COM1");
}

TEST_F(PhoneBookTest, WhatWouldShiftOtherFieldsIsDroppedAtTheLatestWhenSaving) {
  PhoneBookEntry entry;
  entry.name = "Roof °\"A\"\nEast";
  entry.contact = "21 °";
  entry.modemNumber = "5&6";
  entry.linkType = LinkTypeOf(TcpConnection, "a&b", "3001");
  entry.connectUsing = TcpConnection;
  PhoneBookEntries many(1200, entry);
  ASSERT_TRUE(SavePhoneBook(many));
  ASSERT_TRUE(LoadPhoneBook());
  ASSERT_EQ(PhoneBook.size(), 1200);
  EXPECT_EQ(PhoneBook[1199].name, "Roof AEast");
  EXPECT_EQ(PhoneBook[1199].contact, "21 °");
  EXPECT_EQ(PhoneBook[1199].modemNumber, "56");
  EXPECT_EQ(PhoneBook[1199].Host(), "ab");
}

TEST_F(PhoneBookTest, AFileThatCouldNotBeReadIsNeverReplaced) {
  MakeFileUnusable();
  EXPECT_FALSE(LoadPhoneBook());
  // Whatever kept it from being read is over by now.
  QDir(UserFolder() + "/" + file).removeRecursively();
  PutFile(file, Store);
  EXPECT_FALSE(SavePhoneBook({}));
  EXPECT_EQ(FileText(file), Store);
}

TEST_F(PhoneBookTest, TheLastLineOfAnAddressIsCityStateAndZip) {
  const struct {
    const char* line;
    CityLine parts;
  } cases[] = {
      {"Springfield, IL 62701", {"Springfield", "IL", "62701"}},
      {"IL 62701", {"IL 62701", "", ""}},
      {"", {"", "", ""}},
      {"Thirty-one characters long citys, IL 62701", {"Thirty-one characters long cit", ",", "IL 62701"}},
      {"Paris, TX 75460-123456789", {"Paris", "TX", "75460-1234"}},
  };
  for (const auto& expected : cases) {
    const CityLine parts = SplitCityLine(expected.line);
    EXPECT_EQ(parts.city, expected.parts.city) << expected.line;
    EXPECT_EQ(parts.state, expected.parts.state) << expected.line;
    EXPECT_EQ(parts.zip, expected.parts.zip) << expected.line;
  }
  EXPECT_EQ(JoinCityLine({"", "IL", "62701"}), "IL 62701");
}

TEST_F(PhoneBookTest, TheWindowShowsTheChosenNetworkAndHandsItOver) {
  auto* book = new PhoneBookWindow("Store 12");
  book->Present();
  EXPECT_EQ(Info(0), "Store 12");
  EXPECT_EQ(Info(2), "12 Main St\nSpringfield, IL  62701");
  EXPECT_EQ(Info(10), "conv1");
  EXPECT_TRUE(Find<QCheckBox>(window, "chkCallWaiting").isChecked());
  Find<ListBox>(window, "NetworkList").setCurrentRow(0);
  EXPECT_EQ(Info(3), "COM1");
  EXPECT_EQ(Info(10), "");
  QString picked = "nothing";
  QObject::connect(book, &PhoneBookWindow::Picked, [&](const QString& name) { picked = name; });
  Click(window, "cmdDone");
  EXPECT_EQ(picked, "Lab");
  EXPECT_FALSE(FindWindow(window));
}

TEST_F(PhoneBookTest, ANetworkIsAddedAndStandsSortedInListAndFile) {
  OpenPhoneBook();
  EXPECT_FALSE(Find(window, "cmdEdit").isEnabled()) << "no row is chosen";
  Find<ListBox>(window, "NetworkList").setCurrentRow(1);
  Click(window, "cmdAdd");
  EXPECT_EQ(Find<QLineEdit>(dialog, "txtNetworkName").text(), "") << "the chosen network has no part in it";
  Enter("txtNetworkName", "Airport");
  Enter("txtCity", "Paris");
  Enter("txtState", "TX");
  Enter("txtZip", "75460");
  ChooseConnection("COM1");
  EXPECT_FALSE(Find(dialog, "txtHost").isEnabled());
  EXPECT_FALSE(Find(dialog, "txtOutsideLine").isEnabled());
  Click(dialog, "cmdDone");
  EXPECT_FALSE(FindWindow(dialog));
  EXPECT_EQ(Find<ListBox>(window, "NetworkList").Lines(), (QStringList{"Airport", "Lab", "Store 12"}));
  EXPECT_EQ(Info(0), "Airport");
  EXPECT_EQ(FileText(file).section('\n', 0, 0),
            "\"Airport°\",\"&\",\"\",\"Paris, TX 75460\",\"COM1\",\"Modem\",\"°F\",\"\",\"\"");
}

TEST_F(PhoneBookTest, ANameThatIsTakenReplacesTheOtherNetworkOnlyWhenTheUserSaysSo) {
  for (const char* opener : {"cmdAdd", "cmdEdit"}) {
    PutFile(file, QString(Lab) + Store);
    OpenPhoneBook("Lab");
    Click(window, opener);
    Enter("txtNetworkName", "Store 12");
    ChooseConnection("COM1");
    dialogs.WillAnswer(Answer::No);
    Click(dialog, "cmdDone");
    EXPECT_TRUE(dialogs.AskedTexts().value(0).contains("\"Store 12\" already")) << opener;
    EXPECT_EQ(Find<QLineEdit>(dialog, "txtNetworkName").text(), "Store 12");
    EXPECT_EQ(FileText(file), QString(Lab) + Store);

    dialogs.WillAnswer(Answer::Yes);
    Click(dialog, "cmdDone");
    EXPECT_EQ(FileText(file).count("Store 12"), 1) << opener;
    EXPECT_FALSE(FileText(file).contains("J. Smith"));
    EXPECT_EQ(Info(0), "Store 12") << "what was stored is chosen";
    Click(window, "cmdDone");
    dialogs.asked.clear();
  }
}

TEST_F(PhoneBookTest, WhatIsMissingOrCannotBeKeptIsRefusedAndStaysAsTyped) {
  WriteSetting("Modems/Office Modem", "/dev/null");
  OpenPhoneBook();
  Click(window, "cmdAdd");
  Enter("txtHost", "");
  const struct {
    const char* box;
    const char* text;
    const char* connection;
    const char* message;
    const char* mended;
  } steps[] = {
      {"txtNetworkName", "", "", "A Network Name must be provided", "Roof"},
      {"txtContactName", "", "", "A COM port or modem must be provided", ""},
      {"txtPhoneNo", "", "Office Modem", "A phone number must be provided", "5"},
      {"txtPhoneNo", "5&6", "Office Modem", "cannot keep \"&\"", ""},
      {"txtHost", "", "TCP/IP", "A host address must be provided", "conv"},
      {"txtPort", "", "TCP/IP", "A port number must be provided", "3001"},
      {"txtHost", "a&b", "TCP/IP", "cannot keep \"&\"", "conv"},
      {"txtNetworkName", "Roof 20°", "TCP/IP", "cannot keep \"°\"", "Roof"},
      {"txtStreet", "12 \"Main\"", "TCP/IP", "cannot keep a quote", ""},
      {"txtStreet", "12\nMain", "TCP/IP", "cannot keep a line break", ""},
      {"txtStreet", "Οδός", "TCP/IP", "cannot keep \"Ο\"", ""},
      {"txtStreet", "Main 🏠", "TCP/IP", "cannot keep \"🏠\"", ""},
  };
  for (const auto& step : steps) {
    Enter(step.box, step.text);
    ChooseConnection(step.connection);
    Click(dialog, "cmdDone");
    EXPECT_TRUE(dialogs.AskedTexts().value(0).contains(step.message)) << step.message;
    EXPECT_EQ(Find<QLineEdit>(dialog, step.box).text(), step.text);
    dialogs.asked.clear();
    Enter(step.box, step.mended);
  }
  EXPECT_EQ(FileText(file), QString(Lab) + Store);
}

TEST_F(PhoneBookTest, AFailedSaveKeepsTheDialogOpenWithWhatWasTyped) {
  OpenPhoneBook("Lab");
  Click(window, "cmdEdit");
  Enter("txtStreet", "1 Long Road");
  MakeFileUnusable();
  Click(dialog, "cmdDone");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).contains("could not be saved"));
  EXPECT_EQ(Find<QLineEdit>(dialog, "txtStreet").text(), "1 Long Road");
  EXPECT_EQ(PhoneBook[0].street, "") << "the book is what the file was";

  QDir(UserFolder() + "/" + file).removeRecursively();
  Click(dialog, "cmdDone");
  EXPECT_TRUE(FileText(file).contains("1 Long Road"));
  EXPECT_TRUE(FileText(file).contains("Store 12"));
}

TEST_F(PhoneBookTest, AnEditMovesTheNetworksFilesAndKeepsAnUntouchedAddress) {
  PutFile("NetworkDatabase/Store 12_Initial.dat", "1\n5\n");
  PutFile("NetworkDatabase/Store 12_Description.dat", "5,1,\"Kitchen\"\n");
  for (const char* name : {"Store 13", "STORE 13"}) {
    OpenPhoneBook();
    Find<ListBox>(window, "NetworkList").setCurrentRow(1);
    Click(window, "cmdEdit");
    Enter("txtNetworkName", name);
    Click(dialog, "cmdDone");
    Click(window, "cmdDone");
    QDir folder(UserFolder() + "/NetworkDatabase");
    EXPECT_EQ(folder.entryList(QDir::Files),
              QStringList({QString(name) + "_Description.dat", QString(name) + "_Initial.dat"}));
  }
  EXPECT_TRUE(FileText(file).contains("\"Springfield, IL  62701\"")) << "with both blanks";
  EXPECT_EQ(FileText("NetworkDatabase/Store 13_Initial.dat"), "1\n5\n");
}

TEST_F(PhoneBookTest, ANameWithTheFilesOfAnotherNetworkCostsItNothingUnasked) {
  const QString ofLab = "NetworkDatabase/Lab_Description.dat", bench = "5,1,\"Bench\"\n";
  const QString kitchen = "5,1,\"Kitchen\"\n";
  PutFile(ofLab, bench);
  PutFile("NetworkDatabase/Store 12_Description.dat", kitchen);
  OpenPhoneBook("Store 12");
  Click(window, "cmdEdit");
  for (const char* name : {"La/b", "LAB"}) {
    Enter("txtNetworkName", name);
    dialogs.WillAnswer(Answer::No);
    Click(dialog, "cmdDone");
    ASSERT_EQ(FileText(ofLab), bench) << name;
  }
  Click(dialog, "cmdDone");
  EXPECT_EQ(dialogs.AskedTexts().filter("and \"Lab\" would share").size(), 3);
  EXPECT_EQ(NetworksInPhoneBook(), (QStringList{"LAB", "Lab"}));

  for (const char* name : {"LAB", "Mall"}) {
    Click(window, "cmdEdit");
    Enter("txtNetworkName", name);
    Click(dialog, "cmdDone");
  }
  EXPECT_EQ(dialogs.asked.size(), 3);
  EXPECT_EQ(FileText("NetworkDatabase/Mall_Description.dat"), kitchen);
  EXPECT_EQ(FileText(ofLab), kitchen) << "Lab keeps what they shared";
}

TEST_F(PhoneBookTest, ARenamedNetworkWhoseFilesCannotBeCopiedKeepsTheOldOnesAndSaysSo) {
  const QString descriptions = QString("5,1,\"Kitchen\"\n").repeated(100);
  PutFile("NetworkDatabase/Store 12_Description.dat", descriptions);
  OpenPhoneBook("Store 12");
  Click(window, "cmdEdit");
  Enter("txtNetworkName", "Store 13");
  WithRoomFor(1000, [this] { Click(dialog, "cmdDone"); });
  EXPECT_TRUE(FileText(file).contains("Store 13"));
  EXPECT_EQ(QDir(UserFolder() + "/NetworkDatabase").entryList(QDir::Files),
            QStringList{"Store 12_Description.dat"});
  EXPECT_TRUE(FileText("NetworkDatabase/Store 12_Description.dat") == descriptions);
  EXPECT_TRUE(dialogs.AskedTexts().value(0).contains("Store 12_Description.dat could not be copied"));
}

TEST_F(PhoneBookTest, TheConnectedNetworkGetsItsFirstNameAndACancelledDialogLeavesNothingBehind) {
  PutFile(file, QString(Lab) +
                    "\"New_Network_AutoPoll°\",\"&\",\"\",\"\",\"TCP/IP\",\"conv1&3001\",\"°C\",\"\",\"\"\n");
  NetworkName = AutoPollNetwork;
  PutFile("NetworkDatabase/New_Network_AutoPoll_Description.dat", "5,1,\"Kitchen\"\n");
  const auto open = [] { (new NetworkDialog(NetworkDialog::Task::RenameCurrent))->Present(); };
  open();
  Click(dialog, "cmdCancel");
  OpenPhoneBook("Lab");
  Click(window, "cmdEdit");
  Click(dialog, "cmdDone");
  Click(window, "cmdDone");
  EXPECT_EQ(NetworkName, AutoPollNetwork) << "editing another network renames none";

  open();
  EXPECT_EQ(FindWindow(dialog)->windowTitle(), "Add/Rename Network");
  EXPECT_EQ(Find<QLineEdit>(dialog, "txtHost").text(), "conv1");
  Click(dialog, "cmdDone");
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("New_Network_AutoPoll is reserved"));
  Enter("txtNetworkName", "Store 12");
  Click(dialog, "cmdDone");
  EXPECT_EQ(NetworkName, "Store 12");
  EXPECT_EQ(ReadSetting("KV/Network"), "Store 12");
  EXPECT_EQ(FileText("NetworkDatabase/Store 12_Description.dat"), "5,1,\"Kitchen\"\n");
  EXPECT_EQ(FileText(file).count('\n'), 3);

  open();
  EXPECT_EQ(FindWindow(dialog)->windowTitle(), "Edit Network");
  Enter("txtNetworkName", "Store 14");
  Click(dialog, "cmdDone");
  EXPECT_EQ(NetworkName, "Store 14");
  EXPECT_EQ(FileText(file).count('\n'), 3) << "the entry was renamed, not doubled";
}
