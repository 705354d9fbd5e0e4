// Small services of the program: pictures of windows, the update page, a byte that counts.
#include <QWidget>

#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "platform/registry/settings.h"
#include "tests/support/expect.h"
#include "ui/small_services.h"
#include "ui/software_update.h"
#include "ui/window_picture.h"

TEST(WindowPicture, HoldsTheWholeWindow) {
  QWidget window;
  window.resize(480, 320);
  window.setWindowTitle("Thermostat Staging");
  window.setAttribute(Qt::WA_StyledBackground);
  window.setStyleSheet("background: #00ff00");
  const QImage picture = CaptureFormImage(window).toImage();
  EXPECT_GE(picture.width(), 480);
  EXPECT_GE(picture.height(), 320 + 15) << "the caption lies over the content";
  EXPECT_EQ(picture.pixelColor(240, picture.height() - 160), QColor(0, 255, 0));
  EXPECT_NE(picture.pixelColor(240, 3), QColor(0, 255, 0));
}

TEST(SoftwareUpdatePage, OpensOnlyWithAConnection) {
  WriteSetting("KV/SoftwareUpdatePage", "https://updates.example/zv");
  ScriptedDialogs dialogs;
  RecordedDocuments documents;

  IsConnectedToInternet = [] { return false; };
  OpenSoftwareUpdatePage();
  EXPECT_TRUE(documents.opened.isEmpty());
  ASSERT_EQ(dialogs.asked.size(), 1);
  EXPECT_EQ(dialogs.asked[0].title, "");

  IsConnectedToInternet = [] { return true; };
  OpenSoftwareUpdatePage();
  EXPECT_EQ(documents.opened, QStringList("https://updates.example/zv"));
  EXPECT_EQ(dialogs.asked.size(), 1);
}

TEST(IncrementByte, StaysAtTheTop) {
  quint8 value = 254;
  EXPECT_EQ(IncrementByte(value), 255);
  EXPECT_EQ(IncrementByte(value), 255);
  EXPECT_EQ(value, 255);
}
