// The two colour schemes of the diagnostic window.
#pragma once

class QWidget;

void ShowHighContrast(QWidget* window);
void ShowRegularContrast(QWidget* window);
