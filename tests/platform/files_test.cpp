// Where files are found, how they are written, and what their texts look like.
#include <QApplication>
#include <QDir>
#include <QTest>
#include <QTimer>

#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "tests/support/full_disk.h"
#include "tests/support/support.h"

using FilesTest = ToolTest;

TEST_F(FilesTest, TheUsersFileIsReadBeforeTheShippedOneWhateverTheNamesCase) {
  const QString shipped = FileToRead("networkdatabase\\_INITIAL.dat");
  EXPECT_EQ(shipped, ProgramFolder() + "/NetworkDatabase/_Initial.dat");
  PutFile("NetworkDatabase\\_Initial.dat", "1\n5\n");
  EXPECT_EQ(FileToRead("networkdatabase\\_INITIAL.dat"), UserFolder() + "/NetworkDatabase/_Initial.dat");
}

TEST_F(FilesTest, NamesThatLeadOutOfTheFolderAreRefused) {
  for (const char* name : {"../x.dat", "A\\..\\..\\x.dat", "C:\\x.dat", "", ".", "/"}) {
    EXPECT_TRUE(FileToWrite(name).isEmpty()) << name;
    EXPECT_TRUE(FileToRead(name).isEmpty()) << name;
  }
  EXPECT_EQ(SafeFileName("..\\Roof 1/\"A\": \x01?...."), "Roof 1A");
}

TEST_F(FilesTest, TextsAreWindows1252WithCrLf) {
  EXPECT_EQ(EncodeText(QString::fromUtf8("72 °F € Ω\n")), QByteArray("72 \xB0"
                                                                     "F \x80 ?\r\n"));
  EXPECT_EQ(DecodeText("\x93quoted\x94\r\n"), QString::fromUtf8("“quoted”\n"));
  QByteArray all;
  for (int byte = 0; byte < 256; ++byte) all += byte == '\n' ? 'n' : char(byte);
  EXPECT_EQ(EncodeText(DecodeText(all)), all) << "what was read can be written back";
}

TEST_F(FilesTest, AFileThatCannotBeReplacedIsLeftAsItWas) {
  PutFile("Kept.txt", "old");
  QDir(UserFolder()).mkpath("Kept folder/inside");
  EXPECT_FALSE(WriteTextFile(UserFolder() + "/Kept folder", "new"));
  EXPECT_FALSE(WriteTextFile("", "new"));
  for (const int size : {20, 100'000}) {  // less than a buffer holds, and more
    for (const int room : {0, size - 1}) {
      EXPECT_FALSE(
          WithRoomFor(room, [&] { return WriteFile(FileToWrite("Kept.txt"), QByteArray(size, 'n')); }));
      EXPECT_EQ(FileText("Kept.txt"), "old") << room << " of " << size;
    }
  }
  EXPECT_EQ(QDir(UserFolder()).entryList(QDir::Files), QStringList{"Kept.txt"});
}

TEST_F(FilesTest, ASavedFileGetsTheExtensionThatItsDialogShows) {
  for (const auto& [typed, saved] : {std::pair{"Store 4.10", "Store 4.10.dat"},
                                     {"Store", "Store.dat"},
                                     {"Mandat", "Mandat.dat"},
                                     {"Store.DAT", "Store.DAT"}}) {
    dialogs.WillEnter(home.filePath(typed));
    EXPECT_EQ(AskSaveFile("Save", {}, {}, "dat"), home.filePath(saved));
  }
}

TEST_F(FilesTest, TheExtensionReplacesNoFileWithoutTheQuestion) {
  PutFile("Store 4.10.dat", "old");
  const QString typed = UserFolder() + "/Store 4.10";
  for (const Answer answer : {Answer::No, Answer::Yes}) {
    dialogs.asked.clear();
    dialogs.WillEnter(typed);
    dialogs.WillAnswer(answer);
    EXPECT_EQ(AskSaveFile("Save", {}, {}, "dat"), answer == Answer::Yes ? typed + ".dat" : QString());
    EXPECT_EQ(dialogs.AskedTexts().value(1), "Store 4.10.dat already exists.\nDo you want to replace it?");
    EXPECT_EQ(dialogs.asked.size(), answer == Answer::Yes ? 2 : 3) << "No leads back to the dialog";
  }
}

TEST_F(FilesTest, EnterPressedOnceTooOftenReplacesNoFile) {
  PutFile("Store 4.10.dat", "old");
  { const ScriptedDialogs noMoreScript; }
  QList<Qt::Key> keys = {Qt::Key_Return, Qt::Key_Return, Qt::Key_Escape};
  QTimer hand;
  hand.callOnTimeout([&] {
    QWidget* box = QApplication::activeModalWidget();
    if (box && !keys.isEmpty()) QTest::keyClick(box, keys.takeFirst());
  });
  hand.start(10);
  EXPECT_EQ(AskSaveFile("Save", UserFolder() + "/Store 4.10", "(*.dat)", "dat"), "");
  EXPECT_TRUE(keys.isEmpty());
}

TEST_F(FilesTest, RecordsKeepCommasAndLineEndsInsideQuotes) {
  RecordWriter writer;
  writer << QString("Roof, \"north\"\nwing") << 42 << QString();
  writer.EndLine();
  EXPECT_EQ(writer.Text(), "\"Roof, north\nwing\",42,\"\"\n");

  RecordReader reader(writer.Text() + " 7 , plain text\n\"last");
  EXPECT_EQ(reader.Next(), "Roof, north\nwing");
  EXPECT_EQ(reader.NextNumber(), 42);
  EXPECT_EQ(reader.Next(), "");
  EXPECT_EQ(reader.NextNumber(), 7);
  EXPECT_EQ(reader.Next(), "plain text");
  EXPECT_EQ(reader.Next(), "last") << "a quote that is never closed ends with the file";
  EXPECT_TRUE(reader.AtEnd());
  EXPECT_EQ(reader.Next(), "");
}
