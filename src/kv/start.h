// How the launcher begins and ends.
#pragma once

namespace kv {

enum class FirstWindow { Start, Notice };

// Opens the first window. False when another copy runs or the user's folder can't be written, which is said.
// The program ends with its start window, or with the notice when nobody went on from there.
bool StartLauncher(FirstWindow first);

}  // namespace kv
