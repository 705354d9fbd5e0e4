// The launcher's list of manuals: a click on a name opens it.
#pragma once

#include "kv/picture_window.h"
#include "kv/programs.h"

namespace kv {

class frmKVSWUserManual : public PictureWindow {
 public:
  explicit frmKVSWUserManual(const Programs& programs);

 private:
  void AddEntries();
  void AddBottomLine();
};

}  // namespace kv
