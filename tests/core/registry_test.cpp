// Typed values in the settings, as the registry class keeps them.
#include <QTemporaryDir>

#include "platform/links/serial_ports.h"
#include "platform/registry/registry.h"
#include "platform/registry/settings.h"
#include "tests/support/expect.h"

namespace {

class Registry : public ::testing::Test {
 protected:
  Registry() {
    QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, folder_.path());
    registry_.ClassKey = HKEY_LOCAL_MACHINE;
    registry_.SectionKey = "HARDWARE\\Test";
  }

  int ErrorOf(void (cRegistry::*step)()) {
    try {
      (registry_.*step)();
    } catch (const RegistryError& error) {
      EXPECT_TRUE(error.source.endsWith(".cRegistry"));
      description_ = error.description;
      return error.number;
    }
    return 0;
  }

  QTemporaryDir folder_;
  cRegistry registry_;
  QString description_;
};

}  // namespace

TEST_F(Registry, GivesBackWhatWasWrittenWithItsType) {
  qputenv("ZV_TEST", "there");
  const struct {
    int typeWritten;
    QVariant written;
    int typeFound;
    QVariant found;
  } cases[] = {
      {1, "text, with \"quotes\"", 1, "text, with \"quotes\""},
      {1, "12", 1, "12"},
      {2, "50%", 1, "50%"},
      {2, "%%", 1, "%%"},
      {1, "%ZV_TEST%\\%ZV_NOT_SET%", 2, "there\\%ZV_NOT_SET%"},
      {3, QByteArray("\0\xff\x01", 3), 3, QByteArray("\0\xff\x01", 3)},
      {4, -2, 4, -2},
      {5, 7, 4, 7},
  };
  registry_.ValueKey = "\\Device\\Serial/0 100%";
  for (const auto& [typeWritten, written, typeFound, found] : cases) {
    registry_.ValueType = typeWritten;
    registry_.SetValue(written);
    EXPECT_EQ(registry_.Value(), found);
    EXPECT_EQ(registry_.ValueType, typeFound);
  }
  EXPECT_EQ(registry_.EnumerateValues(), QStringList("\\Device\\Serial/0 100%"));

  registry_.SetValueEx(HKEY_LOCAL_MACHINE, "HARDWARE\\Test", "Empty", RegistryText, "usual", "");
  EXPECT_EQ(registry_.ValueEx(HKEY_LOCAL_MACHINE, "HARDWARE\\Test", "Empty", RegistryText, "none"), "usual");
}

TEST_F(Registry, SharesTheProgramsSettings) {
  WriteSetting("KV/Location", "C:\\Tools\\");
  const char* section = "Software\\Marrowind\\Korvel Software\\KV";
  EXPECT_EQ(QueryRegistryValue(HKEY_CURRENT_USER, section, "Location", RegistryText, ""), "C:\\Tools\\");
  EXPECT_EQ(QueryRegistryValue(HKEY_CURRENT_USER, section, "Missing", RegistryText, "none"), "none");
  registry_.ClassKey = HKEY_CURRENT_USER;
  registry_.SectionKey = section;
  registry_.ValueKey = "Network";
  registry_.ValueType = RegistryNumber;
  registry_.SetValue(5);
  EXPECT_EQ(ReadSetting("KV/Network").toInt(), 5);
}

TEST_F(Registry, KeysComeAndGo) {
  EXPECT_FALSE(registry_.KeyExists());
  EXPECT_EQ(ErrorOf(&cRegistry::DeleteKey), 26001);
  registry_.CreateKey();
  EXPECT_TRUE(registry_.KeyExists());
  EXPECT_TRUE(registry_.EnumerateValues().isEmpty());
  EXPECT_EQ(ErrorOf(&cRegistry::DeleteValue), 26001);
  EXPECT_EQ(description_, "Failed to delete registry Key: '-2147483646',Section: 'HARDWARE\\Test',Key: '");

  registry_.SectionKey = "HARDWARE";
  EXPECT_EQ(registry_.EnumerateSections(), QStringList("Test"));
  EXPECT_EQ(ErrorOf(&cRegistry::DeleteKey), 26001) << "it has a key below it";
  registry_.SectionKey = "HARDWARE\\Test";
  registry_.ValueType = RegistryText;
  registry_.SetValue("own value");
  registry_.DeleteValue();
  EXPECT_TRUE(registry_.KeyExists()) << "a key outlives its last value";
  registry_.DeleteKey();
  EXPECT_FALSE(registry_.KeyExists());
}

TEST_F(Registry, RefusesWhatDoesNotFit) {
  registry_.Default = "default";
  registry_.ValueType = RegistryBinary;
  EXPECT_THROW(registry_.SetValue("no bytes"), RegistryError);
  registry_.ValueType = 9;
  EXPECT_THROW(registry_.SetValue("text"), RegistryError);
  EXPECT_EQ(registry_.Value(), "default");
  EXPECT_EQ(registry_.ValueType, 9);

  registry_.ValueType = RegistryText;
  registry_.SetMachine("PC7");
  EXPECT_EQ(registry_.Machine(), "\\\\PC7");
  registry_.SetValue("for another computer");
  EXPECT_EQ(registry_.Value(), "default");
  registry_.SetMachine("PC");
  EXPECT_EQ(registry_.Value(), "default") << "nothing of it came here";
}

TEST_F(Registry, AssociatesAKindOfFile) {
  ExeAssociation association;
  association.exePath = "C:\\ZV.exe";
  association.className = "ZV.Report";
  association.extension = "zvr";
  association.supportInstall = true;
  association.defaultIconIndex = 2;
  registry_.CreateEXEAssociation(association);
  registry_.CreateAdditionalEXEAssociations("ZV.Report", {{"check", "&Check", "check %1"}});
  const struct {
    const char* section;
    const char* value;
  } cases[] = {
      {".zvr", "ZV.Report"},
      {"ZV.Report\\shell\\open", "&Open"},
      {"ZV.Report\\shell\\open\\command", "\"C:\\ZV.exe\" \"%1\""},
      {"ZV.Report\\shell\\add", "&Install zvr"},
      {"ZV.Report\\shell\\check\\command", "check %1"},
      {"ZV.Report\\DefaultIcon", "\"C:\\ZV.exe\",2"},
  };
  for (const auto& [section, value] : cases) {
    EXPECT_EQ(QueryRegistryValue(HKEY_CLASSES_ROOT, section, "", RegistryText, ""), value);
    EXPECT_EQ(QueryRegistryValue(HKEY_LOCAL_MACHINE, QString("SOFTWARE\\Classes\\") + section, "",
                                 RegistryText, ""),
              value);
  }
  registry_.ClassKey = HKEY_CLASSES_ROOT;
  registry_.SectionKey = "ZV.Report\\shell\\print";
  EXPECT_FALSE(registry_.KeyExists());
  EXPECT_THROW(registry_.CreateAdditionalEXEAssociations("ZV.Unknown", {}), RegistryError);
}

TEST_F(Registry, NamesAPortByHand) {
  FindSerialPorts = [] { return QList<SerialPortInfo>{{"/dev/van", "COM1"}, {"/dev/found", "COM77"}}; };
  WriteSetting("SerialPorts/COM77", "/dev/roof");
  ASSERT_EQ(GetSerialPorts().size(), 2);
  EXPECT_EQ(GetSerialPorts().last().Port, "COM77");
  EXPECT_EQ(GetSerialPorts().last().Kind, "None");
  EXPECT_EQ(SerialDeviceOf("COM77"), "/dev/roof");
  EXPECT_EQ(SerialDeviceOf("COM78"), "");
}
