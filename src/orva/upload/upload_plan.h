// What an upload sends, to whom and at what pace. It holds its own bytes: nothing changes it while it runs.
//
//   UploadPlan plan{.targets = {{"Controller 05", OrvaDevice::Controller(5)}}};
//   plan.Add(0, {{.frame = BlockFrame(5, OrvaBlock::WriteServiceBlock, block, bytes)}});
#pragma once

#include <optional>

#include "bus/messages.h"
#include "orva/values/orva_device.h"

inline constexpr int TimeToStoreBlock = 2000;

// The frame is sent, the progress is told, and the pause follows.
struct UploadStep {
  int target = 0;  // its place in the plan's targets
  std::optional<Frame> frame = {};
  int percent = 0;
  QString caption = {};
  int pause = TimeToStoreBlock;
  bool calls = false;  // in place of a frame: the target must say that it is there, a controller who it is
};

struct UploadTarget {
  QString name;       // as the user knows it
  OrvaDevice device;  // a controller as it was when its blocks were made
};

struct UploadPlan {
  QList<UploadTarget> targets = {};
  QList<UploadStep> steps = {};

  // Between two calls. The first keeps the blocks from any other device, the second tells whether they came
  // to somebody.
  void Add(int target, const QList<UploadStep>& blocks);
};

// The parameters and behind them their sum plus 1, by which a device knows that they came whole.
inline QByteArray WithCheckByte(const QByteArray& parameters) {
  return parameters + static_cast<char>(CalcChecksum(parameters) + 1);
}

// The first command is that for block 0.
inline Frame BlockFrame(Address unit, int firstCommand, int block, const QByteArray& parameters) {
  return {unit, GroupOrvaBlock, firstCommand + OrvaBlockOnBus(block), OwnAddress, WithCheckByte(parameters)};
}
