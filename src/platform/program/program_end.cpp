#include "platform/program/program_end.h"

#include <cstdio>
#include <cstdlib>
#include <vector>

namespace {

std::vector<std::function<void()>>& Closers() {
  static std::vector<std::function<void()>> closers;
  return closers;
}

bool ending = false;
bool ended = false;

}  // namespace

void AtProgramEnd(std::function<void()> closer) { Closers().push_back(std::move(closer)); }

void BeginProgramEnd() { ending = true; }
bool ProgramIsEnding() { return ending; }
bool ProgramHasEnded() { return ended; }

void EndProgram() {
  ended = true;
  while (!Closers().empty()) {
    const auto closer = std::move(Closers().back());
    Closers().pop_back();
    closer();
  }
  std::fflush(nullptr);
  std::_Exit(EXIT_SUCCESS);
}
