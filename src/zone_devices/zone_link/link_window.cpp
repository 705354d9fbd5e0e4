#include "zone_devices/zone_link/link_window.h"

#include "platform/controls/control.h"
#include "platform/controls/lists.h"
#include "zone_devices/zone_link/balancing_page.h"
#include "zone_devices/zone_link/link_report.h"
#include "zone_devices/zone_link/link_settings.h"

LinkWindow::LinkWindow(const WorkingSet& set)
    : SetupWindow(LinkLook(), set, {QString::number(set.Owner().unit), "ZL", set.Owner().version},
                  LinkSections()),
      balancing_(new BalancingPage(set.Owner().unit)) {
  AddMenus();
  LayOut({{2, "Upload ORVA to Zone Link", Action::Upload},
          {1, "Save ORVA", Action::Save},
          {0, "Load ORVA", Action::Load},
          {3, "Default ORVA", Action::Default}},
         MakeFrames(), balancing_);
  connect(balancing_, &BalancingPage::Ready, this, &LinkWindow::ShowService);
}

SetupWindow::Look LinkWindow::LinkLook() {
  return {.name = "frmZV_ZLORVASetup",
          .caption = "Zone Link ORVA Parameters & Air Balancing",
          .device = "Zone Link",
          .questionTitle = "ZL ORVA Setup",
          .labels = {"txtZLORVATitle", "txt"},
          .tabStrip = "tabZLORVASetup",
          .serviceTab = "Air Balancing",
          .parametersPage = "fraZLORVASetup",
          .buttons = "cmdZLORVA",
          .reportItems = "Report"};
}

QWidget* LinkWindow::MakeZoneBox() {
  auto* box = Named("cboZLORVAZone", new ComboBox);
  for (int zone = 1; zone <= UnitsInBlock; ++zone) box->addItem(QString("Zone %1").arg(zone));
  box->setCurrentIndex(0);
  connect(box, &ComboBox::Chosen, this, [this](int slot) { form_.ShowZone(slot); });
  return box;
}

QLayout* LinkWindow::MakeFrames() {
  const auto frame = [this](LinkFrame index) -> QWidget* {
    return form_.MakeFrame("fraZLORVA", sections_[index], index == ZonesFrame ? MakeZoneBox() : nullptr);
  };
  return InColumns({{frame(ZonesFrame), frame(SeasonsFrame)},
                    {frame(RelaysFrame), frame(InputsFrame)},
                    {frame(CO2Frame), frame(RHFrame)},
                    {frame(ResetFrame), frame(MiscFrame)}});
}

PrintDocument LinkWindow::Report(ReportFor reader) const { return LinkReport(reader, head_, form_.Set()); }

// The page comes up when the zone link has answered.
void LinkWindow::EnterService() {
  if (balancing_->IsAvailable()) return balancing_->Enter();
  RefuseService("Air Balancing is only available on multi-zone ZL network.", "ZL ORVA & Air Balancing");
}

void LinkWindow::LeaveService() { balancing_->Leave(); }

void LinkWindow::OnClosing() { balancing_->Close(); }
