// The program's end is the end of a test's process too, so a test must say beforehand whether it comes.
#pragma once

#include <functional>

// Call before what must end the program. The check runs when it ends, and the test is over then. The test
// fails when it comes to its last line instead.
void ExpectProgramEnd(std::function<void()> check = [] {});

// Once, before the first test: any other end of the program is a failure. No destructor runs at such an end,
// so what must be tidied up is named here.
void WatchProgramEnd(std::function<void()> tidyUp);
