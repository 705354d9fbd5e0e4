#include "output_tests/test_panel.h"

#include <QVBoxLayout>

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "output_tests/giving_back.h"
#include "output_tests/pages.h"

TestPanel::TestPanel(QWidget* parent) : DevicePanel(parent) {
  (new QVBoxLayout(this))->setContentsMargins(0, 0, 0, 0);
}

TestPanel::~TestPanel() = default;

// A sensor that runs no zoning has neither damper nor box.
std::optional<Notice> TestPanel::WhyNotAvailable(const Selection& device, Arrival how) const {
  if (device.IsController()) return {};
  const std::optional<ZoneContact> contact = FindZoneDevice(device);
  if (contact && (device.zone == ZoneLinkNode || RunsZoning(contact->unit, contact->slot))) return {};
  return Notice{how == Arrival::ByTab ? "Test is not available on this zone."
                                      : "Test is not available on this controller."};
}

std::unique_ptr<TestPage> TestPanel::PageFor(const Selection& device) {
  if (device.zone == ZoneLinkNode) return MakeZoneLinkPage(*this, *FindZoneDevice(device));
  if (!device.IsController()) return MakeSensorPage(*this, *FindZoneDevice(device));
  const int type = GetDeviceType(device.unit);
  if (type == BCType) return MakeBCPage(*this, device.unit);
  return type == NTCType ? MakeNTCPage(*this, device.unit) : MakeRooftopPage(*this, device.unit);
}

void TestPanel::Enter(const Selection& device, Arrival) {
  page_ = PageFor(device);
  page_->Refresh();
}

// The wait keeps a user who runs through the tree from filling the queue.
void TestPanel::Leave(Departure why, Address) {
  if (!page_) return;
  if (why != Departure::LinkLost) page_->End();
  page_.reset();
  if (why == Departure::LinkLost) return;
  EndAllTests();
  if (why == Departure::ProgramEnd || !CommandsAreWaiting()) return;
  emit Said("Ending the test. Please wait...");
  emit HourglassKept(true);
  WaitForCommands();
}

// Another unit isn't put into a test before somebody asks for it.
bool TestPanel::StaysAfter(Identified news) {
  if (news != Identified::Replaced) return true;
  page_.reset();
  EndAllTests();  // that of a sensor goes on behind the new one
  emit HourglassKept(false);
  emit Said("The controller has been replaced. Click on the tab to test the new one.");
  return true;
}

void TestPanel::Refresh() {
  if (page_) page_->Refresh();
}
