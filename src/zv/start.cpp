#include "zv/start.h"

#include <QLockFile>

#include "connection/start_window.h"
#include "platform/message_box.h"
#include "platform/program_end.h"
#include "platform/program_files.h"
#include "platform/program_font.h"

bool StartTool() {
  UseProgramFont();
  UseLightColours();
  // Two copies would write over each other's files.
  static QLockFile lock(UserFolder() + "/ZV.lock");
  lock.setStaleLockTime(0);
  if (!lock.tryLock()) {
    if (lock.error() == QLockFile::LockFailedError) {
      ShowMessage("This program is already running!", "Error", MessageIcon::Error);
      return false;
    }
    ShowMessage(UserFolder() + " can't be written to. Nothing that you save or change will be kept.", "ZV",
                MessageIcon::Warning);
  }
  AtProgramEnd([] { lock.unlock(); });
  (new StartWindow)->AskForConnection();
  return true;
}
