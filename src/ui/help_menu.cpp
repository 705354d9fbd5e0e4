#include "ui/help_menu.h"

#include "platform/message_box.h"
#include "platform/open_document.h"
#include "platform/program_files.h"
#include "ui/manuals.h"

namespace {

const char* const ViewerInstaller = "ReaderSetup.exe";
const char* const ViewerPage = "www.marrowind.example/reader";

MenuRow Line() { return {"", "-", {}}; }

QList<MenuRow> ManualRows(ManualGroup group, HelpMenuOf window) {
  QList<MenuRow> rows;
  for (const Manual& manual : Manuals) {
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
  const bool diagnostic = window == HelpMenuOf::Diagnostic;
  QList<MenuRow> hardware = ManualRows(ManualGroup::Hardware, window);
  hardware.prepend({diagnostic ? "mnuVRXGuides" : "mnuVRXManual",
                    "VRX Guides",
                    {},
                    ManualRows(ManualGroup::VrxGuide, window)});

  QList<MenuRow> rows = ManualRows(ManualGroup::Tool, window);
  rows += {Line(),
           {diagnostic ? "mnuTitle1" : "mnuHardwareManuals", "Hardware Manuals", {}, hardware},
           Line(),
           {diagnostic ? "mnuReadme" : "mnuReadMe", "Readme", [] { ShowText("ZVReadme/Readme.txt"); }}};
  if (diagnostic) {
    rows.prepend({"mnuChangelog", "View Changelog", [] { ShowText("UserManuals/zvchangelog.txt"); }});
  } else {
    rows += Line();
  }
  rows += {"mnuAbout", "About", about};
  return AddMenu(bar, {"mnuHelp", "&Help", {}, rows});
}
