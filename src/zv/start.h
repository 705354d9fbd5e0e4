// How the service tool begins, whoever starts it.
#pragma once

// Opens the first window.
void StartTool();
