// What the tour runs on: no display, a user's folder of its own, a simulated clock, and the network of ./run.
#pragma once

#include <QTemporaryDir>

#include "simulator/simulated_network.h"

// The screen is chosen before the application is made. The folder takes the settings and the user's files.
void UseNotebookScreen(const QTemporaryDir& home);
void UseOwnHome(const QTemporaryDir& home);

// The network is in the phone book, chosen, and has its poll list. It answers whatever the tool connects to.
std::unique_ptr<SimulatedNetwork> SetUpDemoNetwork();
