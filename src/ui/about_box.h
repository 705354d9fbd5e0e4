// The About box that every Help menu opens.
#pragma once

#include "platform/window.h"

class frmZVAbout : public Window {
 public:
  frmZVAbout();

 protected:
  void OnLoad() override;
};

// There is one box, however many windows ask for it.
void ShowAboutBox();
