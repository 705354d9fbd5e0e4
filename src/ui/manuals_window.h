// The small window with the two software manuals. The start window can open it; no button of it does so now.
#pragma once

#include "platform/window.h"

class frmKVSWUserManual : public Window {
 public:
  frmKVSWUserManual();

 protected:
  void OnLoad() override;
};
