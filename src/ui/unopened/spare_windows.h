// Two windows that nothing in the program opens.
#pragma once

#include "platform/timer.h"
#include "platform/window.h"

class frmorvahelp : public Window {
 public:
  frmorvahelp();

 protected:
  void OnLoad() override;
};

// Ends the program three seconds after it was created.
class frmEndITAll : public Window {
 public:
  frmEndITAll();

 private:
  Timer timer1_;
};
