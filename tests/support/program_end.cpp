#include "tests/support/program_end.h"

#include <cstdio>
#include <cstdlib>
#include <utility>

#include "platform/program/program_end.h"
#include "tests/support/expect.h"

namespace {

bool endExpected = false;

class MissedEnd : public ::testing::EmptyTestEventListener {
  void OnTestEnd(const ::testing::TestInfo&) override {
    if (std::exchange(endExpected, false)) ADD_FAILURE() << "The program doesn't end";
  }
};

}  // namespace

void ExpectProgramEnd(std::function<void()> check) {
  endExpected = true;
  AtProgramEnd(std::move(check));
}

void WatchProgramEnd(std::function<void()> tidyUp) {
  AtProgramEnd([tidyUp = std::move(tidyUp)] {
    EXPECT_TRUE(endExpected) << "The program ends before the test does";
    EXPECT_EQ(::testing::UnitTest::GetInstance()->test_to_run_count(), 1)
        << "The other tests end with it: each needs a process of its own, as ctest gives it";
    tidyUp();
    std::fflush(nullptr);
    std::_Exit(::testing::Test::HasFailure() ? EXIT_FAILURE : EXIT_SUCCESS);
  });
  ::testing::UnitTest::GetInstance()->listeners().Append(new MissedEnd);
}
