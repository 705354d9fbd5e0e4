// Pictures of a whole window, to be saved and printed.
#pragma once

#include <QPixmap>

class QPrinter;
class QWidget;

// With its caption and frame, at the resolution of the screen, whatever lies over the window.
QPixmap CaptureFormImage(QWidget& window);

// As large as a page allows, at its top left corner, upright or lengthwise as the picture is. False when it
// could not be printed.
bool PrintPictureFitted(QPrinter& printer, const QPixmap& picture);
