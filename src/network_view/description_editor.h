// "Edit Descriptions": a text for each device and zone. What is typed counts at once; OK also keeps it for
// the next connection.
#pragma once

#include "network_view/zone_descriptions.h"
#include "platform/controls/lists.h"
#include "platform/window.h"

class QLineEdit;

class DescriptionEditor : public Window {
 public:
  DescriptionEditor();

 protected:
  void OnLoad() override;

 private:
  void ShowDevice(int line);
  void ShowZone(int line);
  void Describe(const QString& text);
  void SaveAndClose();

  QList<Address> units_;        // the lines of the two lists
  QList<DescribedZone> zones_;  // of the chosen unit
  Address unit_ = 0;
  int slot_ = 0;

  ComboBox* cboSelectController_;
  ComboBox* cboSelectZone_;
  QLineEdit* txtZoneDescription_;
};
