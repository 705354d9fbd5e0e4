#include "tests/support/expect.h"

TEST(Expect, AFailedComparisonShowsBothTexts) {
  const char* expected = "68 °F";
  EXPECT_NONFATAL_FAILURE(EXPECT_EQ(QString("66 °F"), expected), "Which is: \"66 °F\"");
  EXPECT_NONFATAL_FAILURE(EXPECT_EQ(QString("66 °F"), expected), "Which is: \"68 °F\"");
}
