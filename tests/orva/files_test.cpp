// Parameter files: what is written, and that a file is taken over whole or not at all.
#include <QFile>

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "orva/files/browse_dialogs.h"
#include "orva/files/file_commands.h"
#include "orva/files/orva_file.h"
#include "platform/files/program_files.h"
#include "tests/support/support.h"

namespace {

constexpr int Gas = 48, Electric = 64;

OrvaDevice Rooftop(const QString& version, int type = Gas) { return {OrvaDevice::Rooftop, type, version, 5}; }
OrvaDevice Thermostat(const QString& version) { return {OrvaDevice::Thermostat, NTCType, version, 5}; }
const OrvaDevice Sensor{OrvaDevice::Sensor, 0, "1.\"0\r\n2", 5, 4}, Link{OrvaDevice::ZoneLink, 0, "1.02", 5};

// No two neighbours are equal.
WorkingSet Filled(const OrvaDevice& device, int first = 0, int zoneLength = 120) {
  WorkingSet set(device);
  for (const int block : device.Blocks()) {
    QByteArray bytes;
    while (bytes.size() < (IsZoneDeviceBlock(block) ? zoneLength : 27)) bytes += static_cast<char>(first++);
    set.SetBlock(block, bytes);
  }
  return set;
}

QString TextOfFile(const WorkingSet& set) { return OrvaFileText(set, Clock::Today()); }

class OrvaFileTest : public ToolTest {
 protected:
  LoadedOrvaFile Load(const QString& text, const WorkingSet& shown) {
    PutFile("ORVAUserFiles/roof.dat", text);
    dialogs.asked.clear();
    dialogs.WillEnter(FileToRead("ORVAUserFiles/roof.dat"));
    return LoadOrvaFile(shown);
  }
};

TEST_F(OrvaFileTest, HasItsLinesInTheirOrder) {
  const QStringList lines = TextOfFile(Filled(Rooftop("5.12"))).split('\n');
  ASSERT_EQ(lines.size(), 221);
  EXPECT_EQ(lines.first(5).join(' '), R"(#2026-07-01#,"08:00:00" "VRX" "TGx" "5.12" "3.01",27)");
  QStringList firsts;
  for (int line = 4; line < 220; line += 27) firsts << lines[line].mid(1, 4);
  EXPECT_EQ(firsts.join(' '), "3.01 4.01 5.01 6.01 7.01 8.01 0.01 9.01");

  const QStringList ntc = TextOfFile(Filled(Thermostat("5.00"))).split('\n');
  EXPECT_EQ(ntc.size(), 113);
  EXPECT_EQ(ntc[4] + ntc[111], R"("A1.01",0"A4.27",107)");
  EXPECT_EQ(TextOfFile(Filled(Sensor)).split('\n').mid(1, 4).join(' '), R"("CS" "" "1.02" "01",0)");
  EXPECT_EQ(TextOfFile(Filled(Link)).split('\n').mid(123, 2).join(' '), R"("120",119 "001",120)");
}

TEST_F(OrvaFileTest, EveryByteComesBackAndNoShorterFileIsTaken) {
  for (const OrvaDevice& device : {Rooftop("2.99"), Rooftop("9.10"), Thermostat("1.05"), Sensor, Link}) {
    const WorkingSet saved = Filled(device, 100), shown = Filled(device, 7);
    const QString text = TextOfFile(saved);
    EXPECT_EQ(Load(text, shown).set, saved);
    for (int length = 0; length < text.size(); ++length)
      ASSERT_EQ(ReadOrvaFile(text.left(length), shown).verdict, OrvaFileReading::Damaged) << length;
  }
}

TEST_F(OrvaFileTest, RefusesWhatDoesNotFit) {
  const QString gas = TextOfFile(Filled(Rooftop("5.12")));
  const QString otherVersion = "The ORVA File you selected is  not for this controller";
  const QString wrong = "You picked the wrong file!";
  const struct {
    QString file;
    OrvaDevice shown;
    QString message;
  } cases[] = {
      {gas, Rooftop("5.01"), otherVersion},
      {gas, Rooftop("5.12", Electric),
       "The ORVA File you picked is for a  Gas  unit.\nThe unit you are configuring is a  Electric  unit"},
      {gas, Thermostat("1.05"), "The ORVA File you picked is not for the NTC."},
      {gas, Sensor, "The ORVA File you picked is not for the CS."},
      {TextOfFile(Filled(Link)), Rooftop("5.12"), "The ORVA File you picked is not for the VRX."},
      {TextOfFile(Filled(Rooftop("4.00"))), Rooftop("4.01"), otherVersion},
      {TextOfFile(Filled(Rooftop("3.01"))), Rooftop("3.02"), otherVersion},
      {TextOfFile(Filled(Thermostat("1.10"))), Thermostat("1.05"), otherVersion},
      {QString(gas).replace(",215\n", ",256\n"), Rooftop("5.12"), wrong},
      {QString(gas).replace(",215\n", ",x\n"), Rooftop("5.12"), wrong},
      {QString(gas).replace(",215\n", ",\n"), Rooftop("5.12"), wrong},
      {TextOfFile(Filled(Link, 0, 121)), Link, wrong},
  };
  for (const auto& row : cases) {
    EXPECT_EQ(Load(row.file, Filled(row.shown)).outcome, LoadedOrvaFile::Refused);
    EXPECT_EQ(dialogs.AskedTexts().value(dialogs.asked.size() - 1), row.message);
  }
  EXPECT_EQ(LoadOrvaFile(Filled(Link)).outcome, LoadedOrvaFile::Cancelled);
}

TEST_F(OrvaFileTest, ABlockThatAnEarlyUnitNeverSentDoesNotComeBackAsZeros) {
  const WorkingSet whole = Filled(Rooftop("2.99"));
  WorkingSet without(whole.Owner());
  for (const int block : {3, 4, 5}) without.SetBlock(block, whole.Block(block));
  EXPECT_EQ(Load(TextOfFile(without), WorkingSet(whole.Owner())).set, without);
  EXPECT_EQ(Load(TextOfFile(without), whole).set, whole);
}

TEST_F(OrvaFileTest, SavingSaysCompletedOnlyWhenItIs) {
  WorkingSet partial(Thermostat("1.05"));
  for (const int block : {BlockA1, BlockA3, BlockA4}) partial.SetBlock(block, QByteArray(27, 1));
  EXPECT_FALSE(SaveOrvaFileAs(partial));
  EXPECT_TRUE(dialogs.AskedTexts().last().contains("Block A2-Cooling"));

  dialogs.WillEnter(home.path() + "/no/such/folder.dat");
  EXPECT_FALSE(SaveOrvaFileAs(Filled(Link)));
  EXPECT_FALSE(dialogs.AskedTexts().join(' ').contains("Completed."));

  const QString path = FileToWrite("ORVAUserFiles/link.dat");
  dialogs.WillEnter(path);
  EXPECT_TRUE(SaveOrvaFileAs(Filled(Link)));
  EXPECT_EQ(dialogs.AskedTexts().last(), "File Saving Completed.\nFile is saved at " + path);
  EXPECT_EQ(OpenOrvaFile(Filled(Link, 9), path).set, Filled(Link));
}

TEST_F(OrvaFileTest, ExportAndImportSetTheirOwnValues) {
  const auto expected = [](const QString& version, const QList<std::pair<OrvaNumber, int>>& settings) {
    WorkingSet set = Filled(Rooftop(version));
    for (const auto& [number, raw] : settings) set.SetRaw(number, raw);
    return set;
  };
  const WorkingSet r57 = Filled(Rooftop("5.12")), r58(Rooftop("6.01"));
  EXPECT_FALSE(ExportOrvaFileAs(Filled(Rooftop("6.01"))));
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"Device is not an R5-7"});

  const QString path = FileToWrite("ORVAUpgradeFiles/unit5_78.dat");
  dialogs.WillEnter(path);
  ASSERT_TRUE(ExportOrvaFileAs(r57));
  EXPECT_TRUE(FileText("ORVAUpgradeFiles/unit5_78.dat").contains("\n6.02"));
  dialogs.WillEnter(path);
  const LoadedOrvaFile imported = ImportOrvaFile(r58);
  EXPECT_EQ(imported.name, "unit5_78.dat");
  EXPECT_EQ(imported.set, expected("6.01", {{{4, 27}, 136}, {{6, 27}, 2}, {{7, 26}, 128}}));

  dialogs.WillAnswer(Answer::Yes);
  EXPECT_EQ(Load(TextOfFile(r57), r58).set, expected("6.01", {{{4, 27}, 126}, {{6, 27}, 2}, {{6, 26}, 128}}));
  dialogs.WillAnswer(Answer::No);
  EXPECT_EQ(Load(TextOfFile(r57), r58).outcome, LoadedOrvaFile::Refused);
}

TEST_F(OrvaFileTest, TheBrowseDialogTakesFourBlocksAndStaysAfterARefusal) {
  const QString name = "frmZVBrowseORVAFile";
  const WorkingSet saved = Filled(Rooftop("5.12"), 100), shown = Filled(Rooftop("5.12"));
  PutFile("ORVAUserFiles/a.dat", TextOfFile(Filled(Rooftop("5.21"))));
  PutFile("ORVAUserFiles/b.dat", TextOfFile(saved));
  WorkingSet loaded;
  NewBrowseOrvaFileDialog(shown, [&](const WorkingSet& set) { loaded = set; })->Present();
  for (const int row : {0, 1}) {
    Find<ListBox>(name, "File1").setCurrentRow(row);
    Click(name, "cmdOk");
  }
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"The ORVA File you picked is not for the current unit."});
  EXPECT_EQ(loaded.Block(3) + loaded.Block(7), saved.Block(3) + shown.Block(7));
  EXPECT_EQ(FindWindow(name), nullptr);
}

TEST_F(OrvaFileTest, TheSaveDialogGivesEveryNameItsExtension) {
  QStringList written;
  for (const char* typed : {"abc", "abc.dat", "REPORT.TXT", "my.data", ".a"}) {
    Window* dialog = NewSaveBCConfigDialog([&](const QString& path) {
      written << path.section('/', -1);
      return true;
    });
    dialog->Present();
    Find<QLineEdit>(dialog->objectName(), "txtFilename").setText(typed);
    Click(dialog->objectName(), "cmdOK");
  }
  EXPECT_EQ(written.join(' '), "abc.dat abc.dat REPORT.dat my.data.dat");
  EXPECT_EQ(dialogs.AskedTexts().last(), "The filename contains some invalid characters. Please re-enter.");
}

}  // namespace
