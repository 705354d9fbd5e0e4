// The header of the diagnostic window, above its tabs: its labels. What they say is in header_screen.h.
#pragma once

#include <QWidget>
#include <optional>

#include "core/address.h"
#include "ui/screen.h"

class StatusHeader : public QWidget {
  Q_OBJECT

 public:
  explicit StatusHeader(QWidget* parent = nullptr);

  // Shows what is stored now of the device, of a zone under it or of its zone link (ZoneLinkNode).
  // It follows no change by itself.
  void Show(Address unit, int zone);

 private:
  std::optional<Screen> shown_;
};
