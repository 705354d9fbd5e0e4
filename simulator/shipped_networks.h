// The descriptions of networks that lie beside the simulator, by their names: "small", "demo", "full".
#pragma once

#include <QString>

QString ShippedNetworkFile(const QString& name);
QString ShippedNetwork(const QString& name);  // what the file says; empty when there is none
