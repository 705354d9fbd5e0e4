// A picture of a whole window, to be saved and printed.
#pragma once

#include <QPixmap>

class QWidget;

// With its caption and frame, at the resolution of the screen, whatever lies over the window.
QPixmap CaptureFormImage(QWidget& window);

// Both say it when they fail. The file is a bitmap whatever its name, and is written whole or not at all.
void PrintWindow(QWidget& window);
void SaveWindowAs(QWidget& window);
