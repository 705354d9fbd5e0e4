#include <QLineEdit>

#include "platform/controls/lists.h"
#include "tools/tour/legs.h"

namespace {

void DescribeAZone(Tour& tour) {
  const QString editor = "frmZV_EditZoneDescription";
  tour.Choose(NetworkViewName, "mnuEditDescription");
  if (auto* devices = tour.Reach<ComboBox>(editor, "cboSelectController")) devices->setCurrentText("03 VRX");
  if (auto* zones = tour.Reach<ComboBox>(editor, "cboSelectZone")) zones->setCurrentIndex(1);
  if (auto* box = tour.Reach<QLineEdit>(editor, "txtZoneDescription")) box->insert("Meeting room");
  tour.Picture(editor, "edit-descriptions");
  tour.Click(editor, "cmdOK");
  tour.Wait(6);
  tour.Picture(NetworkViewName, "a-described-zone");
}

}  // namespace

void NetworkViewLeg(Tour& tour) {
  tour.Picture(NetworkViewName, "all-devices");
  tour.Choose(NetworkViewName, "mnuAddNewNetwork");
  tour.Picture("frmKVSWAddNewNetworkX", "rename");
  tour.Click("frmKVSWAddNewNetworkX", "cmdCancel");
  DescribeAZone(tour);
}
