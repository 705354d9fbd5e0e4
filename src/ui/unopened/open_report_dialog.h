// Chooses a saved report by drive, folder and file. No menu opens it: the File menus use the system's own
// file dialog.
#pragma once

#include "ui/unopened/browse_dialog.h"

class frmZVOpenReportInNotepad : public BrowseDialog {
 public:
  frmZVOpenReportInNotepad();
};
