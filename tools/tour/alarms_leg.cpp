#include "tools/tour/legs.h"

void AlarmsLeg(Tour& tour) {
  tour.OpenDevice(UnitWithAlarm);
  tour.ChooseTab("Errors");
  tour.Picture(DiagnosticName, "standing-alarm");
}
