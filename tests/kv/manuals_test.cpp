// The launcher's list of manuals: what it offers, and what a click opens.
#include <QFileInfo>
#include <QLabel>

#include "kv/manual_entries.h"
#include "platform/links/internet.h"
#include "tests/kv/launcher_support.h"
#include "tests/support/mouse.h"

class LauncherManuals : public LauncherTest {
 protected:
  void OpenList() {
    if (!FindWindow(start)) kv::StartLauncher(kv::FirstWindow::Start);
    Click(start, "imgUserManualButton");
  }

  QString Hidden() {
    QStringList names;
    for (const QLabel* label : FindWindow(manuals)->findChildren<QLabel*>())
      if (!IsShown(label)) names += label->objectName();
    names.sort();
    return names.join(' ');
  }
};

TEST_F(LauncherManuals, TwentyShipAndEachOpensOnce) {
  OpenList();
  for (const kv::ManualEntry& entry : kv::ManualEntries()) {
    QWidget& label = Find(manuals, entry.name);
    EXPECT_GE(label.width(), label.sizeHint().width()) << entry.name;
    if (IsShown(&label)) Click(label);
  }
  EXPECT_TRUE(dialogs.asked.isEmpty());
  EXPECT_EQ(documents.opened.removeDuplicates(), 0);
  QStringList opened;
  for (const QString& path : documents.opened) opened += QFileInfo(path).completeBaseName();
  EXPECT_EQ(opened.join(' '),
            "Zelvo PC_Interface_Kit Modem_Kit Ethernet_Converter VRX_R5-4_R5-5 VRX_R5-6_v4.00 VRX_R5-6_v4.01 "
            "VRX_R5-6_v4.10 VRX_R5-7_v5.00 VRX_R5-7_v5.02 VRX_R5-7_v5.04 VRX_R5-7_v5.2x VRX_R5-8_v6.0x "
            "NTC_Installation NTC_Installation_v1.11 BC_Installation Comfort_Sensor_Zoning_Installation "
            "Comfort_Sensor_Installation Comfort_Sensor Zone_Link_Installation");
  EXPECT_EQ(Hidden(),
            "QNPManual(0) QNPManual(1) QNPManual(2) imgQNPButton(0) imgQNPButton(1) imgQNPButton(2)");
}

TEST_F(LauncherManuals, ADoubleClickOpensOneDocument) {
  OpenList();
  Mouse(Find(manuals, "NTCManual(1)")).DoubleClick();
  EXPECT_EQ(documents.opened.size(), 1);
}

TEST_F(LauncherManuals, EachOpeningHidesWhatTheVersionsRuleOut) {
  WriteSetting("KV/QNPExePath", "/opt/qnp");
  const struct {
    QString tool, sibling, hidden;
  } cases[] = {
      {"", "", ""},
      {"B2.03", "B1.00", "KVManual(1) imgKVButton(1)"},
      {"B2.03", "b1.00", ""},
      {"E2.03", "B1.00", ""},
      {"2.00", "", ""},
      {"E2.00.07", "", "Slash(1) Slash(2) Slash(3) VRXManual(4) VRXManual(5) VRXManual(6)"},
      {"E2.01", "", "Slash(2) Slash(3) VRXManual(5) VRXManual(6)"},
      {"B2.02", "B", "KVManual(1) Slash(2) Slash(3) VRXManual(5) VRXManual(6) imgKVButton(1)"},
  };
  for (const auto& [tool, sibling, hidden] : cases) {
    Register("ZV", tool);
    Register("QNP", sibling);
    OpenList();
    EXPECT_EQ(Hidden(), hidden) << tool.toStdString();
    EXPECT_FALSE(FindWindow(start)->isVisible());
    Click(manuals, "Quit");
    EXPECT_TRUE(FindWindow(start)->isVisible());
  }
}

TEST_F(LauncherManuals, AMissingOrRefusedDocumentIsSaidAndTheListStays) {
  WriteSetting("KV/QNPExePath", "/opt/qnp");
  OpenList();
  Click(manuals, "QNPManual(2)");
  documents.succeeds = false;
  Click(manuals, "BCManual");
  ASSERT_EQ(dialogs.asked.size(), 2);
  for (const AskedQuestion& said : dialogs.asked) EXPECT_EQ(said.title, "Viewer Unavailable");
  FindWindow(manuals)->close();
  EXPECT_TRUE(FindWindow(start)->isVisible());
}

TEST_F(LauncherManuals, TheReadersPageNeedsTheInternet) {
  WriteSetting("KV/ReaderDownloadPage", "https://reader.example/");
  OpenList();
  IsConnectedToInternet = [] { return false; };
  Click(manuals, "lblDownload");
  EXPECT_TRUE(documents.opened.isEmpty());
  IsConnectedToInternet = [] { return true; };
  Click(manuals, "lblDownload");
  EXPECT_EQ(documents.opened, QStringList("https://reader.example/"));
  EXPECT_EQ(dialogs.asked.size(), 1);
}
