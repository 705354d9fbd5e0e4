// The windows that no other leg comes by: dialogs of single parameters, and those that no menu opens.
#include <QTabBar>

#include "orva/editor/option_dialog.h"
#include "orva/files/browse_dialogs.h"
#include "staging/staging_window.h"
#include "tools/tour/legs.h"
#include "ui/unopened/manuals_window.h"
#include "ui/unopened/open_report_dialog.h"
#include "ui/unopened/spare_windows.h"
#include "zone_devices/sensor/display_dialogs.h"

namespace {

void Show(Tour& tour, Window* window, const QString& shows) {
  if (!window) return tour.Fail("There is no window for " + shows);
  window->Present();
  tour.Wait(1);
  tour.Picture(window->objectName(), shows);
  tour.Close(window->objectName());
}

// It is loaded for as long as the connection lasts.
void ShowPollingWindow(Tour& tour) {
  const QString name = "frmKVSWPoll_Log_Tab";
  Window* polling = FindWindow(name);
  auto* pages = polling ? polling->findChild<QTabBar*>() : nullptr;
  if (!pages) return tour.Fail("There is no polling window");
  polling->Present();
  for (int page = 0; page < pages->count(); ++page) {
    pages->setCurrentIndex(page);
    tour.Picture(name, "polling");
  }
  polling->hide();
}

// It ends the program three seconds after it was made, so it doesn't stay that long.
void ShowEndWindow(Tour& tour) {
  frmEndITAll window;
  window.Present();
  tour.Picture(window.objectName(), "end");
}

void ShowOptionDialogs(Tour& tour) {
  constexpr int SomeOptions = 5;
  Show(tour, NewSupplyVAVDialog(SomeOptions), "supply-vav");
  Show(tour, NewSignalSourcesDialog(SomeOptions), "signal-sources");
  Show(tour, NewExhaustFanDialog(SomeOptions), "exhaust-fan");
  for (const OrvaNumber number : {OrvaNumber{0, 23}, {3, 21}, {7, 22}, {9, 23}})
    Show(tour, NewDigitalOutputDialog(number, SomeOptions), "digital-output-" + OrvaNumberText(number));
}

void ShowSensorDialogs(Tour& tour) {
  tour.OpenDevice(UnitWithZones);
  tour.SelectNode("3Zone2");
  tour.ChooseTab("ORVA Parameters");
  tour.Close("frmZV_DZSORVASetup");
  const WorkingSet sensor = WorkingSet::Stored(OrvaDevice::SensorOf(UnitWithZones, 1));
  for (const auto& [byte, shows] : {std::pair(0, "display-options"), {1, "backlight"}}) {
    const auto number = OrvaNumber::OfByte(SensorBlock, byte);
    Show(tour, OpenDisplayDialog(sensor, number, FindWindow(DiagnosticName), [](quint8) {}), shows);
  }
}

void ShowFileDialogs(Tour& tour) {
  const auto nothing = [](const QString&) { return false; };
  Show(tour, new frmZVOpenReportInNotepad, "open-report");
  Show(tour, NewBrowseOrvaFileDialog({}, [](const WorkingSet&) {}), "browse-parameters");
  Show(tour, NewOpenBCConfigDialog(nothing), "open-configuration");
  Show(tour, NewSaveBCConfigDialog(nothing), "save-configuration");
}

}  // namespace

void SmallWindowsLeg(Tour& tour) {
  tour.Choose(NetworkViewName, "mnuAbout");
  Show(tour, FindWindow("frmZVAbout"), "about");
  ShowPollingWindow(tour);
  Show(tour, new frmKVSWUserManual, "manuals");
  Show(tour, new frmorvahelp, "quick-help");
  ShowEndWindow(tour);
  Show(tour, new StagingWindow(StagedBy::Thermostat, ThermostatControl), "staging-thermostat-control");
  ShowOptionDialogs(tour);
  ShowSensorDialogs(tour);
  ShowFileDialogs(tour);
}
