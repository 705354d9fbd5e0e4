// Every manual that a Help menu offers lies beside the program, and none of them is offered twice.
#include <QCoreApplication>
#include <QFile>
#include <QSet>

#include <span>
#include "core/manuals.h"
#include "tests/support/expect.h"

namespace {

void ExpectAPdfForEach(std::span<const Manual> manuals) {
  QSet<QString> files;
  for (const Manual& manual : manuals) {
    SCOPED_TRACE(manual.menuName);
    QFile file(QCoreApplication::applicationDirPath() + "/UserManuals/" + manual.file);
    ASSERT_TRUE(file.open(QIODevice::ReadOnly));
    EXPECT_TRUE(file.read(5) == "%PDF-");
    EXPECT_FALSE(files.contains(manual.file));
    files += manual.file;
  }
}

}  // namespace

TEST(Manuals, EachMenuItemOpensAPdfOfItsOwn) {
  ExpectAPdfForEach(Manuals);
  ExpectAPdfForEach(SetupManuals);
}
