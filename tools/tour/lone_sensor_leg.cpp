#include "bus/line/line.h"
#include "simulator/simulated_link.h"
#include "tools/tour/legs.h"

// On a line of its own. Pulling the plug leads back to the connection window, where the next leg begins.
void LoneSensorLeg(Tour& tour) {
  const QString setup = "frmZV_DZSSingleORVASetup";
  SimulatedNetwork sensor("99 CS 1.02\n");
  QPointer<Link> line;
  UseLinkForTests([&](const ConnectionChoice&) {
    auto link = std::make_unique<SimulatedLink>(sensor);
    line = link.get();
    return link;
  });
  tour.Click(ConnectionWindowName, "optNetworkOption(2)");
  tour.Click(ConnectionWindowName, "cmdDoneParameters");
  tour.Wait(30);
  tour.Picture(setup, "parameters");
  tour.ChooseTab(setup, "tabDZSORVA", "CO2 Calibration");
  tour.Picture(setup, "calibration");
  if (line) line->Close();
  tour.Wait(5);
  tour.Click(ConnectionWindowName, "optNetworkOption(0)");
  UseLinkForTests([&network = tour.Network()](const ConnectionChoice&) {
    return std::make_unique<SimulatedLink>(network);
  });
}
