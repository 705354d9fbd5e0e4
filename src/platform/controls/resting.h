// A control that is disabled only while the program is busy.
#pragma once

#include <QWidget>

// Qt would hand the keyboard to the next control for good. Here it waits with the window, and comes back
// unless the user has put it elsewhere meanwhile.
void SetResting(QWidget* control, bool resting);
