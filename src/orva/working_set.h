// The parameters that are being shown, edited, saved and uploaded: a copy that knows whose it is. Nothing
// that arrives from the bus changes it; only who holds it does.
#pragma once

#include <QByteArray>
#include <map>
#include <optional>

#include "orva/values/orva_device.h"

class WorkingSet {
 public:
  WorkingSet() = default;                                              // nobody's
  explicit WorkingSet(OrvaDevice owner) : owner_(std::move(owner)) {}  // with all blocks missing

  // With what the device has sent so far.
  static WorkingSet Stored(const OrvaDevice& owner);

  const OrvaDevice& Owner() const { return owner_; }

  bool Holds(int block) const { return blocks_.contains(block); }
  // Of the blocks that the owner shows. So a complete set may lack the block 6 of an early controller.
  QList<int> Missing() const;
  bool IsComplete() const { return owner_.kind != OrvaDevice::None && Missing().isEmpty(); }
  // Enough to be edited and uploaded: of a controller any block, of a zone device its first.
  bool IsUsable() const { return owner_.IsController() ? !blocks_.empty() : Holds(owner_.Blocks().value(0)); }

  // The parameters alone, without a mark or a check byte: 27 of a controller. Empty when it isn't held.
  QByteArray Block(int block) const;
  // False, and nothing changes, for a block that the owner doesn't have or one of an impossible length.
  bool SetBlock(int block, const QByteArray& parameters);
  // Takes the missing blocks that the owner has sent meanwhile. Those that are held stay as they are.
  void FillMissing();

  std::optional<int> Raw(OrvaNumber number) const;
  bool SetRaw(OrvaNumber number, quint8 raw);  // false where the set holds no such byte

  bool operator==(const WorkingSet&) const = default;

 private:
  OrvaDevice owner_;
  std::map<int, QByteArray> blocks_;
};

// "Block 4-Cooling, Block 7-System 2", for a message that names what is missing.
QString OrvaBlockNames(const QList<int>& blocks);
