#include "kv/start.h"

#include <QTemporaryFile>

#include "kv/notice_window.h"
#include "kv/start_window.h"
#include "platform/files/program_files.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"
#include "platform/program/program_font.h"
#include "platform/program/program_lock.h"
#include "platform/registry/settings.h"

namespace kv {
namespace {

bool CanWriteUserFolder() { return QTemporaryFile(UserFolder() + "/write-test").open(); }

bool OpenStartWindow(ProgramLock lock) {
  if (lock == ProgramLock::FolderNotWritable || !CanWriteUserFolder()) {
    ShowMessage(
        "You don't have permission to access files in the application path, please contact your "
        "administrator.",
        LauncherTitle);
    return false;
  }
  auto* window = new frmKVSWSplash(FindPrograms());
  QObject::connect(window, &Window::Unloaded, &EndProgram);
  window->Present();
  return true;
}

void OpenNotice(ProgramLock lock) {
  auto* notice = new frmFTCWarning([lock] { OpenStartWindow(lock); });
  QObject::connect(notice, &Window::Unloaded, [] {
    if (!FindWindow(frmKVSWSplash::Name)) EndProgram();
  });
  notice->Present();
  notice->showNormal();  // also when the launcher was started minimised
}

}  // namespace

bool StartLauncher(FirstWindow first) {
  UseProgramFont();
  UseLightColours();
  const ProgramLock lock = LockProgram("KV");
  const bool flagged = first == FirstWindow::Notice && ReadSetting("KV/KVRunning").toString() == "Yes";
  if (lock == ProgramLock::HeldByAnother || flagged) {
    ShowMessage("This program is already running!", "Error", MessageIcon::Error);
    return false;
  }
  if (first == FirstWindow::Start) return OpenStartWindow(lock);
  OpenNotice(lock);
  return true;
}

}  // namespace kv
