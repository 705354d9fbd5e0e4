#include "bus/line/line_display.h"

#include "bus/bus_events.h"

namespace {

LineDisplay display;

template <class Value>
void Show(Value& shown, const Value& value) {
  if (shown == value) return;
  shown = value;
  emit OnBus().LineDisplayChanged();
}

}  // namespace

const LineDisplay& WhatLineShows() { return display; }

void ShowFrame(const std::optional<Frame>& frame) {
  display.lastFrame = frame;
  emit OnBus().LineDisplayChanged();
}

void ShowIndicator(LineIndicator indicator, int picture) {
  Show(display.indicators[static_cast<size_t>(indicator)], picture);
}

void ShowChecksumErrors(qint64 count) { Show(display.checksumErrors, count); }

void ShowBusButtons(bool canTake, bool canRelinquish) {
  Show(display.canTakeBus, canTake);
  Show(display.canRelinquishBus, canRelinquish);
}

void ShowPollingButton(bool canToggle) { Show(display.canTogglePolling, canToggle); }
