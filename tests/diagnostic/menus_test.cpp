// The menus of the diagnostic window and the small windows that they open.
#include "core/shared_state.h"
#include "platform/controls/lists.h"
#include "platform/registry/settings.h"
#include "tests/support/diagnostic_support.h"
#include "ui/unopened/manuals_window.h"
#include "ui/unopened/open_report_dialog.h"

namespace {

const QString Passcode = "KV/SupervisoryPasscode";

}  // namespace

TEST_F(DiagnosticTest, SupervisoryModeNeedsThePasscode) {
  ConnectTo("1 TGx 5.01");
  OpenOn(1);
  const auto tryToEnter = [this](const QString& text) {
    dialogs.WillEnter(text);
    Choose(Diagnostic, "mnuEnableSuper");
    return SupervisoryMode;
  };
  EXPECT_FALSE(tryToEnter("")) << "no passcode is set";
  Choose(Diagnostic, "mnuEnableSuper");  // and cancel
  EXPECT_FALSE(SupervisoryMode);
  WriteSetting(Passcode, "BRAZEK");
  EXPECT_FALSE(tryToEnter("BRAZEK "));
  EXPECT_FALSE(tryToEnter(ReadSetting(Passcode).toString())) << "the stored text is no passcode";
  EXPECT_EQ(dialogs.asked.last().text, "Request Denied");
  EXPECT_TRUE(tryToEnter("Brazek"));
  EXPECT_FALSE(ReadSetting(Passcode).toString().contains("BRAZEK", Qt::CaseInsensitive));

  network->ForgetHeard();
  dialogs.WillAnswer(Answer::No);
  for (const char* action : {"mnuAction(4)", "mnuAction(4)", "mnuAction(5)"}) Choose(Diagnostic, action);
  Elapse(2000);
  EXPECT_EQ(Commands(1), (QStringList{"5/32", "5/33"})) << "the first was answered with No";

  // The mode outlives the window, its commands don't.
  window.Get()->Unload();
  OpenOn(1);
  EXPECT_TRUE(SupervisoryMode);
  EXPECT_FALSE(Find<QAction>(Diagnostic, "mnuAction(4)").isVisible());
  EXPECT_TRUE(tryToEnter("BRAZEK"));
  Choose(Diagnostic, "mnuDisableSuper");
  EXPECT_FALSE(SupervisoryMode);
  EXPECT_FALSE(Find<QAction>(Diagnostic, "mnuAction(4)").isVisible());
}

TEST_F(DiagnosticTest, ABuildingControllersStatusPrintsRightAfterTheWindowHasOpened) {
  ConnectTo("1 TGx 5.01\n2 BC 2.00");
  OpenOn(2);
  Choose(Diagnostic, "mnuPrintScreen");
  ASSERT_EQ(printer.documents.size(), 1);
  EXPECT_TRUE(printer.Lines().first().contains("2-BC"));
}

TEST_F(DiagnosticTest, ThereIsOneAboutBox) {
  ConnectTo("1 TGx 5.01");
  OpenOn(1);
  Choose(Diagnostic, "mnuAbout");
  Window* box = FindWindow("frmZVAbout");
  Choose(Diagnostic, "mnuAbout");
  EXPECT_EQ(FindWindow("frmZVAbout"), box);
  EXPECT_TRUE(Caption(&Find("frmZVAbout", "lblVersion")).startsWith("Version 2."));
  documents.succeeds = false;
  Click("frmZVAbout", "cmdSysInfo");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"System Information Is Unavailable At This Time"});
  Click("frmZVAbout", "cmdOK");
  EXPECT_EQ(FindWindow("frmZVAbout"), nullptr);
}

class OpenReportDialogTest : public ToolTest {};

TEST_F(OpenReportDialogTest, OpensTheChosenReport) {
  PutFile("ZVReports/roof.txt", "x");
  PutFile("ZVReports/picture.png", "x");
  const QString name = "frmZVOpenReportInNotepad";
  (new frmZVOpenReportInNotepad)->Present();
  Click(name, "cmdOk");
  EXPECT_EQ(dialogs.AskedTexts(), QStringList{"You need to provide a filename."});
  auto& files = Find<ListBox>(name, "File1");
  EXPECT_EQ(files.Lines(), QStringList{"roof.txt"});
  files.setCurrentRow(0);
  Click(name, "cmdOk");
  ASSERT_EQ(documents.opened.size(), 1);
  EXPECT_TRUE(documents.opened.first().endsWith("/ZVReports/roof.txt"));
  EXPECT_EQ(FindWindow(name), nullptr);
}

class ManualsWindowTest : public ToolTest {};

TEST_F(ManualsWindowTest, OpensTwoManuals) {
  PutFile("UserManuals/Zelvo_First_Steps.pdf", "x");
  PutFile("UserManuals/VRX_R5-4_R5-5.pdf", "x");
  (new frmKVSWUserManual)->Present();
  for (const char* link : {"ZVManual", "imgZVButton(0)", "VRXManual", "imgZVButton(1)"})
    Click("frmKVSWUserManual", link);
  QStringList names;
  for (const QString& path : documents.opened) names.append(QFileInfo(path).baseName());
  EXPECT_EQ(names, (QStringList{"Zelvo_First_Steps", "Zelvo_First_Steps", "VRX_R5-4_R5-5", "VRX_R5-4_R5-5"}));
  Click("frmKVSWUserManual", "Quit");
  EXPECT_EQ(FindWindow("frmKVSWUserManual"), nullptr);
}
