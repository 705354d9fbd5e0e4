#include "tests/support/program_end.h"

#include <cstdio>
#include <cstdlib>
#include <utility>

#include "platform/program_end.h"
#include "tests/support/expect.h"

namespace {

bool endExpected = false;

void AtEndOfProgramAndTest(std::function<void()> check) {
  AtProgramEnd([check = std::move(check)] {
    check();
    std::fflush(nullptr);
    std::_Exit(::testing::Test::HasFailure() ? EXIT_FAILURE : EXIT_SUCCESS);
  });
}

class MissedEnd : public ::testing::EmptyTestEventListener {
  void OnTestEnd(const ::testing::TestInfo&) override {
    if (std::exchange(endExpected, false)) ADD_FAILURE() << "The program doesn't end";
  }
};

}  // namespace

void ExpectProgramEnd(std::function<void()> check) {
  endExpected = true;
  AtEndOfProgramAndTest(std::move(check));
}

void WatchProgramEnd() {
  AtEndOfProgramAndTest([] { ADD_FAILURE() << "The program ends before the test does"; });
  ::testing::UnitTest::GetInstance()->listeners().Append(new MissedEnd);
}
