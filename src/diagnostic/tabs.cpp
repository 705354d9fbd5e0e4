#include "diagnostic/tabs.h"

#include "alarms/alarms_panel.h"
#include "bc_setup/bc_setup_window.h"
#include "boards/boards_panel.h"
#include "equipment/economizer/economizer_panel.h"
#include "equipment/equipment_panel.h"
#include "orva/editor/orva_editor.h"
#include "orva/orva_panel.h"
#include "output_tests/test_panel.h"
#include "status/status_panel.h"
#include "zone_devices/sensor/display_dialogs.h"
#include "zone_devices/zone_windows.h"

namespace {

template <class Panel>
DevicePanel* Make() {
  return new Panel;
}

DevicePanel* MakeStatus() {
  auto* panel = new StatusPanel;
  QObject::connect(panel, &StatusPanel::BCSetupAsked, panel, [panel](Address controller) {
    emit panel->OwnWindowOpened(new BCSetupWindow(controller));
  });
  return panel;
}

DevicePanel* MakeOrvaPanel() {
  auto* panel = new OrvaPanel;
  panel->findChild<OrvaEditor*>()->UseSensorDialogs(&OpenDisplayDialog);
  QObject::connect(panel, &OrvaPanel::ZoneDeviceRead, panel, [panel](const OrvaDevice& device, int zone) {
    if (Window* own = NewZoneDeviceWindow(device, zone)) emit panel->OwnWindowOpened(own, "status");
  });
  return panel;
}

constexpr TabRow Tabs[] = {
    {"status", "Status", &MakeStatus},
    {"errors", "Errors", &Make<AlarmsPanel>},
    {"equipment", "Equipment Configuration", &Make<EquipmentPanel>},
    {"economizer", "Economizer Detail", &Make<EconomizerPanel>},
    {"boards", "GP Boards Detail", &Make<BoardsPanel>},
    {"orva", "ORVA Parameters", &MakeOrvaPanel},
    {"test", "Test", &Make<TestPanel>},
};

}  // namespace

std::span<const TabRow> DiagnosticTabs() { return Tabs; }
