#include "tools/tour/legs.h"

void BoardsLeg(Tour& tour) {
  tour.OpenDevice(UnitWithBoards);
  tour.ChooseTab("GP Boards Detail");
  tour.Picture(DiagnosticName, "three-boards");
  tour.SelectNode("Controller2");
  tour.Picture(DiagnosticName, "no-board");
}
