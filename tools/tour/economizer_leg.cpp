#include "tools/tour/legs.h"

void EconomizerLeg(Tour& tour) {
  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("Economizer Detail");
  tour.Picture(DiagnosticName, "from-the-status");
  const std::pair<const char*, const char*> nodes[] = {
      {"Controller2", "asked-for"},
      {"Controller7", "old-unit"},
      {"Controller4", "thermostat-control"},
  };
  for (const auto& [key, shows] : nodes) {
    tour.SelectNode(key);
    tour.Picture(DiagnosticName, shows);
  }
}
