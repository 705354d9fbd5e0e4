// What an internal build says before anything else: that it isn't to be handed on.
#pragma once

#include "kv/picture_window.h"

namespace kv {

class frmFTCWarning : public PictureWindow {
 public:
  // Its button opens the start window, and then closes this one.
  explicit frmFTCWarning(std::function<void()> openStartWindow);
};

}  // namespace kv
