// The small window with the two software manuals. Nothing in the tool opens it; the launcher has a window of
// its own with the same name.
#pragma once

#include "platform/window.h"

class frmKVSWUserManual : public Window {
 public:
  frmKVSWUserManual();

 protected:
  void OnLoad() override;
};
