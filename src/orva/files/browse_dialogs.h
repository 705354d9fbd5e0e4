// Small dialogs for the files of parameters. No menu opens them: the menus use the system's own file dialog.
#pragma once

#include "orva/working_set.h"
#include "ui/unopened/browse_dialog.h"

// frmZVBrowseORVAFile. It takes only the four blocks that every controller has.
BrowseDialog* NewBrowseOrvaFileDialog(const WorkingSet& shown, std::function<void(const WorkingSet&)> loaded);

// frmZVSaveBCConfig and frmZVOpenBCConfig. The function only writes or reads; the dialog says how it went.
BrowseDialog* NewSaveBCConfigDialog(BrowseDialog::Action write);
BrowseDialog* NewOpenBCConfigDialog(BrowseDialog::Action read);
