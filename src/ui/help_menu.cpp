#include "ui/help_menu.h"

#include <span>
#include "core/manuals.h"
#include "platform/files/program_files.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"

namespace {

const char* const ViewerInstaller = "ReaderSetup.exe";
const char* const ViewerPage = "www.marrowind.example/reader";

MenuRow Line() { return {"", "-", {}}; }

std::span<const Manual> ManualsOf(HelpMenuOf window) {
  if (window == HelpMenuOf::Setup) return SetupManuals;
  return Manuals;
}

QList<MenuRow> ManualRows(ManualGroup group, HelpMenuOf window) {
  QList<MenuRow> rows;
  for (const Manual& manual : ManualsOf(window)) {
    if (manual.group != group) continue;
    const bool numbered = window == HelpMenuOf::Diagnostic && group == ManualGroup::VrxGuide;
    const QString name = numbered ? QString("mnuVRXManuals(%1)").arg(rows.size()) : manual.menuName;
    const QString caption = window == HelpMenuOf::Diagnostic ? manual.diagnosticCaption : manual.caption;
    rows.append({name, caption, [file = manual.file] { OpenManual(file); }});
  }
  return rows;
}

void ShowText(const QString& name) {
  const QString path = FileToRead(name);
  if (path.isEmpty() || !OpenTextFile(path))
    ShowMessage(name + " could not be opened.", "ZV", MessageIcon::Error);
}

void ShowReadme() { ShowText("ZVReadme/Readme.txt"); }

// The guides of the rooftop controllers in a menu of their own, then the others.
QList<MenuRow> HardwareRows(HelpMenuOf window, const QString& guidesName, const QString& guidesCaption) {
  QList<MenuRow> rows = ManualRows(ManualGroup::Hardware, window);
  rows.prepend({guidesName, guidesCaption, {}, ManualRows(ManualGroup::VrxGuide, window)});
  return rows;
}

QList<MenuRow> MainRows(HelpMenuOf window, const std::function<void()>& about) {
  const bool diagnostic = window == HelpMenuOf::Diagnostic;
  const QList<MenuRow> hardware =
      HardwareRows(window, diagnostic ? "mnuVRXGuides" : "mnuVRXManual", "VRX Guides");
  QList<MenuRow> rows = ManualRows(ManualGroup::Tool, window);
  rows += {Line(),
           {diagnostic ? "mnuTitle1" : "mnuHardwareManuals", "Hardware Manuals", {}, hardware},
           Line(),
           {diagnostic ? "mnuReadme" : "mnuReadMe", "Readme", &ShowReadme}};
  if (diagnostic) {
    rows.prepend({"mnuChangelog", "View Changelog", [] { ShowText("UserManuals/zvchangelog.txt"); }});
  } else {
    rows += Line();
  }
  rows += {"mnuAbout", "About", about};
  return rows;
}

QList<MenuRow> SetupRows(const std::function<void()>& about) {
  const QList<MenuRow> hardware = HardwareRows(HelpMenuOf::Setup, "mnuVRXManuals", "&VRX Guides");
  QList<MenuRow> rows = ManualRows(ManualGroup::Tool, HelpMenuOf::Setup);
  rows += {Line(), {"mnuHardwareManual", "&Hardware Manual", {}, hardware},
           Line(), {"mnuReadme", "&Readme", &ShowReadme},
           Line(), {"mnuAbout", "&About", about}};
  return rows;
}

}  // namespace

bool ShellToBrowser(const QString& document) {
  if (OpenDocument(document)) return true;
  ShowMessage(QString("Zelvo cannot run the viewer.\n"
                      "You need to install Acrobat Reader and it can be found under the Software Folder in "
                      "the CD (%1).\n"
                      "It can also be download from %2")
                  .arg(ViewerInstaller, ViewerPage),
              "Viewer Unavailable");
  return false;
}

bool OpenManual(const QString& file) { return ShellToBrowser(FileToRead("UserManuals/" + file)); }

QMenu* AddHelpMenu(QMenuBar* bar, HelpMenuOf window, const std::function<void()>& about) {
  const QList<MenuRow> rows = window == HelpMenuOf::Setup ? SetupRows(about) : MainRows(window, about);
  return AddMenu(bar, {"mnuHelp", "&Help", {}, rows});
}
