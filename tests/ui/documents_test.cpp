// Manuals from the Help menu, and reports as they are saved and opened again.
#include <QMenuBar>

#include "core/manuals.h"
#include "platform/files/program_files.h"
#include "tests/support/support.h"
#include "ui/help_menu.h"
#include "ui/report.h"

using DocumentsTest = ToolTest;

TEST_F(DocumentsTest, EveryManualOfBothHelpMenusOpensItsOwnFile) {
  for (const Manual& manual : Manuals) PutFile(QString("UserManuals/") + manual.file, "pdf");
  for (const HelpMenuOf window : {HelpMenuOf::NetworkView, HelpMenuOf::Diagnostic}) {
    QMenuBar bar;
    QMenu* help = AddHelpMenu(&bar, window, {});
    for (const Manual& manual : Manuals) {
      const QString caption =
          window == HelpMenuOf::Diagnostic ? manual.diagnosticCaption : QString(manual.caption);
      bool offered = false;
      for (QAction* action : help->findChildren<QAction*>()) {
        if (action->text() != caption || action->menu()) continue;
        offered = true;
        action->trigger();
        EXPECT_EQ(documents.opened.value(0), UserFolder() + "/UserManuals/" + manual.file);
        documents.opened.clear();
      }
      EXPECT_TRUE(offered) << manual.menuName;
    }
    EXPECT_FALSE(bar.findChild<QAction*>("mnuAbout")->isEnabled());
  }
}

TEST_F(DocumentsTest, TheSetupWindowsOfferTheirOwnChoiceOfManuals) {
  QMenuBar bar;
  AddHelpMenu(&bar, HelpMenuOf::Setup, {});
  for (const Manual& manual : SetupManuals) {
    PutFile(QString("UserManuals/") + manual.file, "pdf");
    auto* action = bar.findChild<QAction*>(manual.menuName);
    ASSERT_TRUE(action) << manual.menuName;
    action->trigger();
    EXPECT_EQ(documents.opened.last(), UserFolder() + "/UserManuals/" + manual.file);
  }
  EXPECT_FALSE(bar.findChild<QAction*>("mnuCSManual"));
}

TEST_F(DocumentsTest, AManualThatNoViewerShowsIsSaid) {
  documents.succeeds = false;
  EXPECT_FALSE(OpenManual("Zelvo.pdf"));
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "Viewer Unavailable");
  EXPECT_TRUE(dialogs.asked[0].text.startsWith("Zelvo cannot run the viewer.\nYou need to install"));
}

TEST_F(DocumentsTest, AReportIsSaidToBeSavedOnlyWhenItWas) {
  PrintDocument report = BeginReport(ReportFor::File, "ALARMS");
  report.Line({"Unit", AtColumn(10), "5"});
  dialogs.WillEnter(home.path() + "/Roof 1.txt");
  EXPECT_TRUE(SaveReportAs(report));
  EXPECT_EQ(dialogs.AskedTexts().last(), home.path() + "/Roof 1.txt is saved.");
  QFile file(home.path() + "/Roof 1.txt");
  ASSERT_TRUE(file.open(QIODevice::ReadOnly));
  EXPECT_EQ(file.readAll(), "ALARMS\r\n\r\nPrinted on 07/01/2026, at 08:00:00 AM\r\n\r\nUnit     5\r\n");

  dialogs.WillEnter(home.path() + "/no such folder/Roof 1.txt");
  EXPECT_FALSE(SaveReportAs(report));
  EXPECT_TRUE(dialogs.AskedTexts().last().contains("could not be saved"));

  dialogs.asked.clear();
  EXPECT_FALSE(SaveReportAs(report)) << "cancelled";
  EXPECT_EQ(dialogs.asked.size(), 1) << "nothing is said about a report that the user gave up";
}

TEST_F(DocumentsTest, OpeningAReportThatDoesNotExistAsksBeforeItMakesOne) {
  const QString path = home.path() + "/New.txt";
  dialogs.WillEnter(path);
  dialogs.WillAnswer(Answer::No);
  OpenSavedReport();
  EXPECT_TRUE(documents.opened.isEmpty());
  EXPECT_FALSE(QFile::exists(path));

  dialogs.WillEnter(path);
  dialogs.WillAnswer(Answer::Yes);
  OpenSavedReport();
  EXPECT_EQ(documents.opened, QStringList(path));
  EXPECT_TRUE(QFile::exists(path));
}

TEST(OpenDocument, TellsWhenTheDesktopHasNoProgramForIt) {
  const QTemporaryDir folder;
  const QByteArray path = qgetenv("PATH");
  qputenv("PATH", folder.path().toLocal8Bit() + ':' + path);
  QFile opener(folder.filePath("xdg-open"));
  const auto answers = [&](const char* exitCode) {
    EXPECT_TRUE(opener.open(QIODevice::WriteOnly));
    opener.write(QByteArray("#!/bin/sh\nexit ") + exitCode + '\n');
    opener.close();
    opener.setPermissions(QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
  };
  answers("3");
  EXPECT_FALSE(OpenDocument(opener.fileName()));
  answers("0");
  EXPECT_TRUE(OpenDocument(opener.fileName()));
  EXPECT_FALSE(OpenDocument(folder.filePath("missing.pdf")));
  qputenv("PATH", path);
}
