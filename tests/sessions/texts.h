// All that can be seen of the program and of its devices, as texts by the names of what they belong to.
#pragma once

#include <QMap>
#include <QString>

class SimulatedNetwork;

using Texts = QMap<QString, QString>;

Texts WindowTexts();  // "window" and "window control"
Texts FileTexts(const QString& folder);
Texts DeviceTexts(const SimulatedNetwork& network);  // their parameters, and the modes of the units
