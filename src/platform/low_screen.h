// A window that is too high for the screen scrolls: with large letters, the buttons at its bottom would be
// out of reach.
#pragma once

#include <QWidget>

void ScrollIfTooHigh(QWidget* window);

// What holds the window's controls: itself, or what scrolls in it.
QWidget& Contents(QWidget& window);
