// A building controller's configuration in a file: taken whole or not at all.
#include <QFile>

#include "orva/files/browse_dialogs.h"
#include "tests/bc_setup/bc_support.h"

namespace {

using BCFiles = BCSetupTest;

const BCConfig Sample = ConfigWith({{0, 1, 15}, {0, 2, 16}, {0, 3, 255}, {5, 26, 0xAB}});

TEST_F(BCFiles, AreSavedInTheirFormatAndAFailureIsSaid) {
  OpenWith(Sample);
  const QString path = home.path() + "/plant.dat";
  dialogs.WillEnter(path);
  Choose(BCSetup, "mnuSaveToFile");
  EXPECT_EQ(LastSaid(), "File Saving Completed.\nFile is saved at " + path);
  QFile file(path);
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  const QByteArray bytes = file.readAll();
  EXPECT_EQ(bytes.size(), 510);
  EXPECT_TRUE(bytes.startsWith("\"00 0F 10 FF 00 ") && bytes.endsWith(" 00 AB \"\r\n"));

  for (const auto& [command, extension] : {std::pair{"mnuSaveToFile", "dat"}, {"mnuSaveBCReportAs", "txt"}}) {
    dialogs.WillEnter(home.path() + "/no such folder/plant 4.10");
    Choose(BCSetup, command);
    EXPECT_TRUE(LastSaid().contains(QString("plant 4.10.%1 could not be saved").arg(extension))) << command;
  }
}

TEST(BCFileText, IsReadLenientlyButNeverInPart) {
  const QString text = BCFileText(Sample);
  for (const QString& same : {text, text.toLower(), QString(text).replace(" \"", "\""), text + "more\n"})
    EXPECT_EQ(ReadBCFile(same), Sample);
  for (qsizetype length = 0; length < text.lastIndexOf("AB") + 2; ++length)
    EXPECT_FALSE(ReadBCFile(text.left(length))) << length;
  for (const char* group : {"G0 ", "100", "-1 ", " F ", "   "})
    EXPECT_FALSE(ReadBCFile(QString(text).replace("0F ", group))) << group;
  for (const ByteOfBlock byte : {ByteOfBlock{4, 14, 4}, {4, 21, 251}, {5, 13, 41}, {5, 14, 215}})
    EXPECT_FALSE(ReadBCFile(BCFileText(ConfigWith({byte})))) << byte.value;
  EXPECT_TRUE(ReadBCFile(BCFileText(ConfigWith({{4, 14, 5}, {4, 21, 250}, {5, 13, 40}, {5, 14, 216}}))));
}

TEST_F(BCFiles, AWrongOneLeavesTheWindowAsItWas) {
  OpenWith(Sample);
  Load(BCFileText(ConfigWith({{0, 0, 1}, {5, 13, 41}})));
  EXPECT_EQ(LastSaid(), "You picked the wrong file!");
  EXPECT_EQ(Config(), Sample);
}

TEST_F(BCFiles, TheBrowseDialogLoadsAndMayStartTheWindowsOwnUpload) {
  OpenWith(ConfigWith({}));
  PutFile("ORVAUserFiles/BCDefaultORVA", BCFileText(Sample));
  SetupWindow().BCUploadAfterLoad = true;
  NewOpenBCConfigDialog([this](const QString& path) {
    return SetupWindow().OpenBCConfigFile(path);
  })->Present();
  Click("frmZVOpenBCConfig", "cmdOk");
  Elapse(20'000);
  EXPECT_FALSE(FindWindow("frmZVOpenBCConfig"));
  EXPECT_EQ(HeldBy(5), Sample);
  EXPECT_EQ(LastSaid(), "Upload BC Configuration completed.");
}

}  // namespace
