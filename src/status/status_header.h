// The header of the diagnostic window, above its tabs.
#pragma once

#include <QWidget>
#include <optional>

#include "core/address.h"
#include "ui/screen.h"

class StatusHeader : public QWidget {
  Q_OBJECT

 public:
  explicit StatusHeader(QWidget* parent = nullptr);

  // For the device, a zone under it, or its zone link (ZoneLinkNode of status/header.h). Called at a
  // selection and at each refresh.
  void Show(Address unit, int zone);

 private:
  std::optional<Screen> shown_;
};
