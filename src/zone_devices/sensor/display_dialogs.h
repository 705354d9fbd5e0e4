// The small dialogs in which the parameter list edits a comfort sensor's display options and its backlight.
#pragma once

#include <functional>

#include "orva/working_set.h"
#include "platform/window.h"

// Comes up in the lower right corner of the window and returns at once. Ok hands over the one byte that the
// dialog is for. Nothing for a parameter that has no such dialog.
Window* OpenDisplayDialog(const WorkingSet& set, OrvaNumber parameter, QWidget* over,
                          const std::function<void(quint8 raw)>& accepted);
