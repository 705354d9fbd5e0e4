#include "tools/tour/legs.h"

void TestsLeg(Tour& tour) {
  const auto press = [&](std::initializer_list<const char*> buttons) {
    for (const char* button : buttons) tour.Click(DiagnosticName, button);
    tour.Wait(10);
  };
  const auto goTo = [&](const char* node) {
    tour.SelectNode(node);
    tour.Wait(10);
  };
  const auto thermostatTest = [&] {
    tour.Choose(DiagnosticName, "mnuTest(2)");
    tour.Wait(10);
  };

  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("Test");
  tour.Wait(10);
  press({"cmdOutputTest(0)", "cmdOutputTest(1)", "cmdOutputTest(14)"});
  tour.Picture(DiagnosticName, "outputs");
  thermostatTest();
  press({"cmdThermostatTest(5)"});
  press({"optTestMGV(1)"});
  tour.Picture(DiagnosticName, "thermostat");
  goTo("Controller7");
  tour.Picture(DiagnosticName, "old-unit");
  goTo("Controller3");
  thermostatTest();
  tour.Picture(DiagnosticName, "heat-pump");

  const struct {
    const char *node, *button, *shows;
  } devices[] = {
      {"Controller4", "cmdNTCOutputTest(5)", "thermostat-control"},
      {"Controller5", "cmdBCTest(7)", "building-controller"},
      {"3Zone2", "cmdDZSTest(0)", "comfort-sensor"},
      {"ZL3", "cmdZLTest3(1)", "zone-link"},
  };
  for (const auto& [node, button, shows] : devices) {
    goTo(node);
    press({button});
    tour.Picture(DiagnosticName, shows);
  }
  press({"cmdZLTest3(0)"});  // it would stay
}
