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
    ShowMessage("This program is already running!", "Error", MessageIcon::Error);
    return false;
  }
  AtProgramEnd([] { lock.unlock(); });
  (new StartWindow)->AskForConnection();
  return true;
}
