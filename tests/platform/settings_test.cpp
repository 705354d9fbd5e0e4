// The settings file is replaced whole or not at all.
#include "platform/registry/settings.h"

#include <QDir>
#include <QElapsedTimer>

#include "platform/files/text_file.h"
#include "platform/registry/registry_key.h"
#include "tests/support/full_disk.h"
#include "tests/support/support.h"

namespace {

class SettingsTest : public ToolTest {
 protected:
  SettingsTest() {
    EXPECT_TRUE(WriteTextFile(path, "[KV]\nNetwork=Roof\nLocation=" + QString(200, 'x') +
                                        "\n\n[SerialPorts]\nCOM5=/dev/ttyS4\nCOM6=/dev/ttyS5\n"));
  }
  QString Text() const { return ReadTextFile(path).value_or(QString()); }

  const QString path = OpenSettings()->fileName();
};

}  // namespace

TEST_F(SettingsTest, AreNotCutShortWhereverTheRoomEnds) {
  const QString before = Text();
  for (int room = 0; room < before.size(); ++room) {
    EXPECT_FALSE(WithRoomFor(room, [] { return WriteSetting("KV/Network", "Roof of the store"); }));
    ASSERT_EQ(Text(), before) << room;
  }
  EXPECT_FALSE(WithRoomFor(200, [] {
    RegistryKey key(HKEY_CURRENT_USER, "Software\\Marrowind\\Korvel Software\\KV");
    key.SetValue("Version", "1");
    return key.Saved();
  }));
  EXPECT_EQ(ReadSetting("KV/Network"), "Roof");
  EXPECT_EQ(Text(), before);
  EXPECT_EQ(QFileInfo(path).dir().entryList(QDir::AllEntries | QDir::NoDotAndDotDot).size(), 1);
}

TEST_F(SettingsTest, AreWrittenOnlyForAChangeWhichCountsAtOnce) {
  const QString byHand = Text();
  WriteSetting("KV/Network", "Roof");
  EXPECT_EQ(Text(), byHand);
  for (int number = 100; number < 150; ++number) {
    WriteSetting("KV/Network", QString::number(number));
    ASSERT_EQ(ReadSetting("KV/Network").toInt(), number);
  }
  EXPECT_EQ(ReadSetting("SerialPorts/COM6"), "/dev/ttyS5");
}

TEST_F(SettingsTest, ALockThatACrashLeftHoldsNobodyUp) {
  const QString lock = path + ".lock";
  QElapsedTimer waited;
  waited.start();
  ASSERT_TRUE(WriteFile(lock, {}));
  EXPECT_TRUE(WriteSetting("KV/Network", "Lab"));
  ASSERT_LT(waited.elapsed(), 20'000);
  ASSERT_TRUE(QDir().mkdir(lock));  // nobody can remove it, as in a folder that is write-protected
  EXPECT_FALSE(WriteSetting("KV/Network", "Mall"));
}

// A "Location" in them would lead tests and tour into the user's own folder.
TEST(SimulatedPC, HasNotTheSettingsForAllUsersOfTheRealOne) {
  const QString path = QSettings(QSettings::SystemScope, "Marrowind", "Korvel Software").fileName();
  EXPECT_TRUE(path.startsWith(QDir::tempPath())) << path.toStdString();
}
