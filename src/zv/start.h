// How the service tool begins, whoever starts it.
#pragma once

// Opens the first window. False when another copy is at work for the same user, which is said.
bool StartTool();
