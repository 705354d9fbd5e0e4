// The two layouts of the Status tab, with a label for every cell of its screens.
#pragma once

#include <QWidget>

QWidget* MakeUnitStatusFrames();  // fraUnitStatus: rooftop and thermostat controls
QWidget* MakeBCStatusFrames();    // fraBCStatus(0)
