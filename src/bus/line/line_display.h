// What the bus layer lets the polling window show of itself. OnBus().LineDisplayChanged() tells of changes.
#pragma once

#include <array>
#include <optional>

#include "bus/line/frame.h"

enum class LineIndicator { Receiving, MasterHeard, Polling, BusGranted, Activity };

struct LineDisplay {
  std::optional<Frame> lastFrame;                // nothing after the bus was granted
  std::array<int, 5> indicators{1, 1, 1, 1, 1};  // each shows picture 1, 2 or 3
  qint64 checksumErrors = 0;
  bool canTakeBus = true;
  bool canRelinquishBus = true;
  bool canTogglePolling = true;
};

const LineDisplay& WhatLineShows();

void ShowFrame(const std::optional<Frame>& frame);
void ShowIndicator(LineIndicator indicator, int picture);
void ShowChecksumErrors(qint64 count);
void ShowBusButtons(bool canTake, bool canRelinquish);
void ShowPollingButton(bool canToggle);
