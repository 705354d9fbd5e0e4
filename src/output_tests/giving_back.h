// However a test ends, its device gets back what it had: a unit that is left in test heats and cools nobody.
// The device's next answers show whether that has arrived. Else it is told again, and in the end it is named.
#pragma once

#include <QString>
#include <functional>
#include <optional>

#include "bus/line/frame.h"
#include "bus/line/receipt.h"

struct TestedDevice {
  QString name = {};                  // for the user, who isn't told of a device without one
  Frame question;                     // its answer shows what the device has
  std::function<Receipt()> giveBack;  // queues all that it had, and gives the last frame's receipt
  // By that answer. Where it can't tell, a prompt one will do.
  std::function<std::optional<bool>()> hasItBack = [] { return std::nullopt; };
  Address controller = 0;  // who takes its place gets nothing
};

// Before the first frame that changes the device. False while it isn't seen to have all back from an earlier
// test: what it had before that one holds.
bool BeginTest(const TestedDevice& device);

// By this program. It counts as tested until it is seen to have all back.
bool IsTested(const Frame& question);

// These queue what the devices get back, and don't wait. The first one is also for a device whose test was
// begun by somebody else.
void EndTest(const TestedDevice& device);
void EndAllTests();
