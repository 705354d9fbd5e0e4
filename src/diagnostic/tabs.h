// The tabs of the diagnostic window, in their order.
#pragma once

#include <span>

#include "ui/device_panel.h"

struct TabRow {
  const char* key;
  const char* caption;
  DevicePanel* (*make)();
};
std::span<const TabRow> DiagnosticTabs();
