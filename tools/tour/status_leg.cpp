#include "tools/tour/legs.h"

void StatusLeg(Tour& tour) {
  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("Status");
  tour.Picture(DiagnosticName, "rooftop-unit");
  const std::pair<const char*, const char*> nodes[] = {
      {"Controller7", "old-unit"},
      {"Controller4", "thermostat-control"},
      {"Controller5", "building-controller"},
      {"ZL3", "zone-link"},
      {"3Zone2", "zone"},
      {"32Zone1", "comfort-sensor"},
  };
  for (const auto& [key, shows] : nodes) {
    tour.SelectNode(key);
    tour.Picture(DiagnosticName, shows);
  }
}
