// The lines at the top of the setup window: which building controller it is, and how it does.
#pragma once

#include "bc_setup/bc_report.h"
#include "platform/controls/label.h"
#include "platform/timer.h"

class BCHeader : public QWidget {
 public:
  explicit BCHeader(Address controller);

  void Fill();  // until then it is empty, but for the status
  BCReportHead ForReport(const QList<BCUnit>& units) const;

 private:
  void ShowStatus();

  const Address controller_;
  Label *lblAD_, *lblDes_, *lblControllerType_, *lblVersion_, *lblStatus_;
  Timer tmrRefresh_{5000, [this] { ShowStatus(); }};
};
