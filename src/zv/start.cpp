#include "zv/start.h"

#include "connection/start_window.h"
#include "platform/files/program_files.h"
#include "platform/message_box.h"
#include "platform/program/program_font.h"
#include "platform/program/program_lock.h"

bool StartTool() {
  UseProgramFont();
  UseLightColours();
  // Two copies would write over each other's files.
  const ProgramLock lock = LockProgram("ZV");
  if (lock == ProgramLock::HeldByAnother) {
    ShowMessage("This program is already running!", "Error", MessageIcon::Error);
    return false;
  }
  if (lock == ProgramLock::FolderNotWritable) {
    ShowMessage(UserFolder() + " can't be written to. Nothing that you save or change will be kept.", "ZV",
                MessageIcon::Warning);
  }
  (new StartWindow)->AskForConnection();
  return true;
}
