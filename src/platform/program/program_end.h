// The end of the program, from anywhere, also from inside a wait.
#pragma once

#include <functional>

// What must still be done when the program ends: links and files are closed here. The last one runs first.
void AtProgramEnd(std::function<void()> closer);

// The end is decided, and perhaps nobody sits there any more: no message box opens and holds it up.
void BeginProgramEnd();
bool ProgramIsEnding();

// Runs the closers, then ends the process: no other handler runs any more.
[[noreturn]] void EndProgram();

// True from the first moment of EndProgram, so that a wait in a closer ends at once.
bool ProgramHasEnded();
