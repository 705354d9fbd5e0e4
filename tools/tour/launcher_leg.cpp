#include "kv/notice_window.h"
#include "kv/start_window.h"
#include "platform/program/program_font.h"
#include "tools/tour/legs.h"

void LauncherLeg(Tour& tour) {
  const QString notice = "frmFTCWarning", start = "frmKVSWSplash", manuals = "frmKVSWUserManual";
  const auto click = [&](const QString& window, const QString& name) {
    if (auto* label = tour.Reach<Label>(window, name)) emit label->Clicked();
    tour.Wait(1);
  };
  // Not by StartLauncher: the tour would end with these windows.
  UseProgramFont();
  (new kv::frmFTCWarning([] { (new kv::frmKVSWSplash(kv::FindPrograms()))->Present(); }))->Present();
  tour.Picture(notice, "internal-notice");
  tour.Click(notice, "cmdStart");
  tour.Picture(start, "start");
  click(start, "imgUserManualButton");
  tour.Picture(manuals, "manuals");
  click(manuals, "Quit");
  click(start, "Quit");
}
