// The launcher begins, starts a program and ends; or says why not.
#include <QDir>
#include <QThread>

#include "kv/programs.h"
#include "kv/registry_value.h"
#include "kv/start_window.h"
#include "platform/files/program_files.h"
#include "platform/program/program_lock.h"
#include "platform/program/program_version.h"
#include "tests/kv/launcher_support.h"

using kv::FirstWindow;
using kv::StartLauncher;

namespace {

const QStringList AlreadyRunning = {"This program is already running!"};
const QStringList NoPermission = {
    "You don't have permission to access files in the application path, please contact your administrator."};

// A program that leaves a folder beside itself, named for the number of its arguments.
QString MakeProgram(const QString& path) {
  QFile file(path);
  EXPECT_TRUE(file.open(QIODevice::WriteOnly));
  file.write("#!/bin/sh\nmkdir \"$0.ran$#\"\n");
  file.setPermissions(file.permissions() | QFile::ExeOwner);
  return path;
}

bool HasRun(const QString& program) {
  for (int look = 0; look < 3000 && !QFile::exists(program + ".ran0"); ++look) QThread::msleep(10);
  return QFile::exists(program + ".ran0");
}

}  // namespace

TEST_F(LauncherTest, RunsOnceBesideTheToolAndLeavesOnlyItsLock) {
  ASSERT_EQ(LockProgram("ZV"), ProgramLock::Taken);
  WriteSetting("KV/KVRunning", "Yes");  // only the notice looks at it
  ASSERT_TRUE(StartLauncher(FirstWindow::Start));
  EXPECT_EQ(FindWindow(notice), nullptr);
  EXPECT_EQ(Caption(&Find(start, "ZV")), "Zelvo  v" + ProgramVersion());
  EXPECT_EQ(ForeColor(&Find(start, "ZV")), Black);
  EXPECT_EQ(QDir(UserFolder()).entryList(QDir::Files | QDir::Hidden), QStringList({"KV.lock", "ZV.lock"}));

  EXPECT_FALSE(StartLauncher(FirstWindow::Start));
  EXPECT_EQ(dialogs.AskedTexts(), AlreadyRunning);
  ExpectProgramEnd();
  Click(start, "Quit");
  FAIL() << "The launcher goes on";
}

TEST_F(LauncherTest, AFolderOrALockThatCannotBeWrittenIsNoSecondCopy) {
  FolderForUser("KV.lock");
  PutFile("file", "");
  for (const QString& folder : {UserFolder(), UserFolder() + "/file/below"}) {
    WriteSetting("KV/Location", folder);
    dialogs.asked.clear();
    EXPECT_FALSE(StartLauncher(FirstWindow::Start));
    EXPECT_EQ(dialogs.AskedTexts(), NoPermission);
    EXPECT_EQ(FindWindow(start), nullptr);
  }
}

TEST_F(LauncherTest, SaysThatTheToolCannotBeStartedAndStaysUntilItCan) {
  const QString tool = home.filePath("the tool");
  (new kv::frmKVSWSplash({tool, ""}))->Present();
  Click(start, "imgZVButton");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList(tool + " could not be started."));

  MakeProgram(tool);
  Click(start, "imgZVButton");
  EXPECT_TRUE(HasRun(tool));
  EXPECT_EQ(FindWindow(start), nullptr);
}

TEST_F(LauncherTest, StartsTheSiblingAndEnds) {
  const QString sibling = MakeProgram(home.filePath("qnp"));
  WriteSetting("KV/QNPExePath", sibling);
  Register("QNP", "E1.04");
  ASSERT_TRUE(StartLauncher(FirstWindow::Start));
  EXPECT_EQ(Caption(&Find(start, "QNP")), "Quennet Software v1.04");
  ExpectProgramEnd([&] { EXPECT_TRUE(HasRun(sibling)); });
  Click(start, "imgQNPButton");
  FAIL() << "The launcher goes on";
}

TEST_F(LauncherTest, TheSiblingNeedsItsPathAndItsVersion) {
  for (const auto& [path, version] : {std::pair("", "E1.04"), {"/opt/qnp", ""}}) {
    Register("QNP", version);
    (new kv::frmKVSWSplash({"", path}))->Present();
    EXPECT_FALSE(IsShown(&Find(start, "QNP")) || IsShown(&Find(start, "imgQNPButton"))) << path;
    UnloadWindow(start);
  }
}

TEST_F(LauncherTest, ShowsTheRegisteredVersionWithoutItsE) {
  const std::pair<QString, QString> cases[] = {
      {"E2.11", "2.11"},
      {"2.11", "2.11"},
      {"e2.11", "e2.11"},
      {"E123456789012", "1234567890"},
      {"2.1E", ".1E"},
      {"B123456789012", "B123456789012"},
      {QString(1023, '1'), QString(1023, '1')},
      {QString(1024, '1'), ProgramVersion()},
  };
  for (const auto& [registered, shown] : cases) {
    Register("ZV", registered);
    EXPECT_EQ(kv::ShownVersion(kv::ZVVersion()), shown);
  }
}

TEST_F(LauncherTest, AnUnknownTypeIsRefusedOnlyWhereTheKeyExists) {
  const auto read = [](RegistryType type) {
    return kv::ReadRegistryValue(HKEY_LOCAL_MACHINE, "Software\\Marrowind\\Korvel Software\\ZV", "Version",
                                 type, -1);
  };
  EXPECT_EQ(read(RegistryExpandableText).toInt(), -1);
  Register("ZV", "7");
  EXPECT_EQ(read(RegistryNumber).toInt(), 7);
  EXPECT_TRUE(dialogs.asked.isEmpty());
  EXPECT_EQ(read(RegistryExpandableText).toInt(), -1);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList("Unsupported value type"));
}

TEST_F(LauncherTest, WithoutItsPictureTheWordsCanStillBeRead) {
  PutFile("SCREEN_2BUTTONS.jpg", "no picture");
  ASSERT_TRUE(StartLauncher(FirstWindow::Start));
  EXPECT_EQ(FindWindow(start)->grab().toImage().pixelColor(5, 5), QColor(Qt::black));
  EXPECT_EQ(ForeColor(&Find(start, "Quit")), White);
}

TEST_F(LauncherTest, TheNoticeLeadsToTheStartWindow) {
  WriteSetting("KV/KVRunning", "yes");
  ASSERT_TRUE(StartLauncher(FirstWindow::Notice));
  EXPECT_EQ(FindWindow(start), nullptr);
  bool arrived = false;
  ExpectProgramEnd([&] { EXPECT_TRUE(arrived); });
  Click(notice, "cmdStart");
  arrived = !FindWindow(notice) && FindWindow(start)->isVisible() && dialogs.asked.isEmpty();
  FindWindow(start)->close();
  FAIL() << "The launcher goes on";
}

TEST_F(LauncherTest, ClosingTheNoticeEndsTheLauncher) {
  ASSERT_TRUE(StartLauncher(FirstWindow::Notice));
  ExpectProgramEnd();
  FindWindow(notice)->close();
  FAIL() << "The launcher goes on";
}

TEST_F(LauncherTest, TheRunningFlagKeepsTheNoticeAway) {
  WriteSetting("KV/KVRunning", "Yes");
  EXPECT_FALSE(StartLauncher(FirstWindow::Notice));
  EXPECT_EQ(dialogs.AskedTexts(), AlreadyRunning);
  EXPECT_EQ(FindWindow(notice), nullptr);
}
