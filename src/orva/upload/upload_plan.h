// What an upload sends, to whom and at what pace. It holds its own bytes: nothing changes it while it runs.
//
//   UploadPlan plan{.targets = {"Controller 05"}, .endsAtFailure = true};
//   plan.steps.append({.frame = BlockFrame(5, OrvaBlock::WriteServiceBlock, block, bytes)});
//   plan.AddQuestion(0, StatusQuestion(5));
#pragma once

#include <QStringList>
#include <optional>

#include "bus/messages.h"
#include "core/orva_number.h"

inline constexpr int TimeToStoreBlock = 2000;

// The frame is sent, the progress is told, and the pause follows. A question must be answered first.
struct UploadStep {
  int target = 0;  // its place in the plan's targets
  std::optional<Frame> frame = {};
  int percent = 0;
  QString caption = {};
  int pause = TimeToStoreBlock;
  bool onlyInDoubt = false;  // a question for a receiver that has missed its polls

  bool Asks() const { return frame && IsQuestion(*frame); }
};

struct UploadPlan {
  QStringList targets = {};  // as the user knows them
  QList<UploadStep> steps = {};
  bool endsAtFailure = false;  // else a failure is noted and the other frames go all the same

  // When all blocks of the target are in the plan: what it must answer behind them to count as served.
  void AddQuestion(int target, const Frame& question);
};

// The parameters and behind them their sum plus 1, by which a device knows that they came whole.
inline QByteArray WithCheckByte(const QByteArray& parameters) {
  return parameters + static_cast<char>(CalcChecksum(parameters) + 1);
}

// The first command is that for block 0.
inline Frame BlockFrame(Address unit, int firstCommand, int block, const QByteArray& parameters) {
  return {unit, GroupOrvaBlock, firstCommand + OrvaBlockOnBus(block), OwnAddress, WithCheckByte(parameters)};
}
