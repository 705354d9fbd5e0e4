// The tabs of the diagnostic window, in their order.
#pragma once

#include <span>

#include "ui/device_panel.h"

struct TabRow {
  const char* key;
  const char* caption;
  DevicePanel* (*make)();  // nothing: the tab has no panel yet and can't be chosen
};
std::span<const TabRow> DiagnosticTabs();
