// A picture of a whole window, to be saved and printed.
#pragma once

#include <QPixmap>

class QWidget;

// With its caption and frame, at the resolution of the screen, whatever lies over the window.
QPixmap CaptureFormImage(QWidget& window);
