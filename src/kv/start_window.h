// The launcher's start window: a button for each program, and one for the manuals.
#pragma once

#include "kv/manuals_window.h"
#include "kv/picture_window.h"
#include "kv/programs.h"

namespace kv {

// It closes when it has started a program.
class frmKVSWSplash : public PictureWindow {
 public:
  static constexpr char Name[] = "frmKVSWSplash";

  explicit frmKVSWSplash(const Programs& programs);

 private:
  struct Offer;
  void AddOffer(const Offer& offer, Color letters);
  void Start(const QString& path);
  void ShowManuals();

  const Programs programs_;
  WindowSlot<frmKVSWUserManual> manuals_;
};

}  // namespace kv
