// Versions compare as text, also those that no sound device would send.
#include "core/versions.h"

#include "core/unit_tables.h"
#include "tests/support/expect.h"

TEST(Versions, ABorderBelongsToWhatComesAfterIt) {
  const struct {
    const char* version;
    bool from400, in400To401, below401;
  } cases[] = {{"3.99", false, false, false}, {"4.00", true, true, true},    {"4.01", true, true, false},
               {"4.02", true, false, false},  {"4.0 ", false, false, false}, {"10.0", false, false, false},
               {"é.00", true, false, false},  {" ", false, false, false}};
  for (const auto& [version, from400, in400To401, below401] : cases) {
    EXPECT_EQ(IsFrom(version, "4.00"), from400) << version;
    EXPECT_EQ(IsBetween(version, "4.00", "4.01"), in400To401) << version;
    EXPECT_EQ((VersionRange{"4.00", "4.01"}.Holds(version)), below401) << version;
    EXPECT_TRUE(VersionRange{}.Holds(version)) << version;
  }
}

TEST(Versions, AUnitThatHasNotToldItsOwnIsFromNone) {
  constexpr Address Unit = 5;
  StoreStatusReply(Unit, "5.21");
  EXPECT_TRUE(IsFrom(Unit, "5.21"));
  SetDataLevel(Unit, DeviceTypeKnown);
  EXPECT_FALSE(IsFrom(Unit, "1.00"));
}
