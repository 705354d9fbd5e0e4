// Parameter blocks, and what units answer when they can't read or write one.
#include "bus/questions.h"
#include "bus/router/routes.h"
#include "core/orva_blocks.h"
#include "platform/message_box.h"

namespace {

// The block follows its number.
OrvaBytes BlockIn(const Frame& frame) {
  OrvaBytes block;
  StoreBytes(block, frame.data.mid(1, OrvaBytes::size()));
  return block;
}

// Each family has one heating block, with a number of its own. The first block of a thermostat control comes
// in the place of a heating block.
template <int HeatingNumber>
void Block(const Frame& frame) {
  const std::optional<int> number = BlockNumberIn(frame);
  if (!number) return;
  const OrvaSlot slot = *number;
  if (slot == HeatingSlot && number != HeatingNumber) return;  // of another family
  OrvaDeviceBlock[frame.sender][slot] = BlockIn(frame);
  OrvaBlockReceived[frame.sender][slot] = true;
  emit OnBus().ParameterBlockArrived(frame.sender, slot);
}

void BCBlock(const Frame& frame) {
  const std::optional<int> block = BlockNumberIn(frame);
  if (block) AllBCBlocks[frame.sender][*block] = BlockIn(frame);
}

const QString OrvaError = "ORVA Parameter Error";

void Say(const Frame& refusal, const QString& text, const QString& title = OrvaError) {
  if (!IsOtherMaster(refusal.receiver)) PostMessageBox(text, title);
}

void BlockNotFound(const Frame& frame) {
  Say(frame, "Block " + QString::number(ByteAt(frame.data, 0), 16).toUpper() + " not found.");
}

// The unit counts its blocks through: the factory's and the technician's ("service") copy of 0 to 6, then of
// 7 to 9.
QString NameOfWrittenBlock(int code) {
  constexpr struct {
    int first, last;
    const char* name;
    int firstBlock;
  } names[] = {{0, 6, "Factory Block ", 0},
               {7, 13, "Service Block ", 0},
               {18, 20, "Factory Block ", 7},
               {21, 23, "Service Block ", 7}};
  for (const auto& row : names) {
    if (code >= row.first && code <= row.last) {
      return row.name + QString::number(code - row.first + row.firstBlock);
    }
  }
  return {};
}

void OutOfRange(const Frame& frame) {
  Say(frame,
      "Parameter out of range in " + NameOfWrittenBlock(ByteAt(frame.data, 0)) + " Parameter " +
          QString::number(ByteAt(frame.data, 1)),
      "ZV");
}

void ReadWriteError(const Frame& frame) { Say(frame, "Error in reading/writing the ORVA Block."); }
void CommandNotFound(const Frame& frame) { Say(frame, "Command not found."); }
void DefaultsLoaded(const Frame& frame) { emit OnBus().DefaultsLoaded(frame.sender); }
void NotReady(const Frame& frame) { emit OnBus().BlocksNotReady(frame.sender); }

constexpr Route Routes[] = {
    {GroupOrvaBlock, OrvaBlock::BlockOfTGx, &Block<3>},
    {GroupOrvaBlock, OrvaBlock::BlockOfTCx, &Block<2>},
    {GroupOrvaBlock, OrvaBlock::BlockOfTHx, &Block<1>},
    {GroupOrvaBlock, OrvaBlock::BlockOfNTC, &Block<3>},
    {GroupOrvaBlock, OrvaBlock::BlockOfBC, &BCBlock},
    {GroupOrvaBlock, OrvaBlock::BlockNotFound, &BlockNotFound},
    {GroupOrvaBlock, OrvaBlock::OutOfRange, &OutOfRange},
    {GroupOrvaBlock, OrvaBlock::ReadWriteError, &ReadWriteError},
    {GroupOrvaBlock, OrvaBlock::CommandNotFound, &CommandNotFound},
    {GroupOrvaBlock, OrvaBlock::DefaultsLoaded, &DefaultsLoaded},
    {GroupOrvaBlock, OrvaBlock::NotReady, &NotReady},
};

}  // namespace

std::span<const Route> BlockRoutes() { return Routes; }
