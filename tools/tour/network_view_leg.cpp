#include "tools/tour/legs.h"

void NetworkViewLeg(Tour& tour) {
  tour.Picture(NetworkViewName, "all-devices");
  tour.Choose(NetworkViewName, "mnuAddNewNetwork");
  tour.Picture("frmKVSWAddNewNetworkX", "rename");
  tour.Click("frmKVSWAddNewNetworkX", "cmdCancel");
}
