// What the tour runs on: a notebook's screen that nobody sees, and the network of ./run.
#pragma once

#include <QTemporaryDir>

#include "simulator/simulated_network.h"

// The screen is chosen before the application is made.
void UseNotebookScreen(const QTemporaryDir& home);

// The network is in the phone book, chosen, and has its poll list. It answers whatever the tool connects to.
std::unique_ptr<SimulatedNetwork> SetUpDemoNetwork();
