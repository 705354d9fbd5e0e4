// Supervisory mode unlocks commands that only the maker's own people should give. It lasts until it is
// switched off or the program ends.
#pragma once

// Asks for the passcode, and says when it is refused. Without a passcode in the settings nobody gets in.
bool EnableSupervisoryMode();
