#include "bc_setup/bc_transfer.h"

#include "bc_setup/bc_neighbours.h"
#include "bus/bus_events.h"
#include "bus/unit_commands.h"

namespace {

QList<Frame> QuestionsToOthers(Address controller) {
  QList<Frame> questions;
  for (const Address other : OtherControllersAround(controller))
    questions << BlockQuestion(other, BC::ActionsBlock);
  return questions;
}

}  // namespace

BCDownload::BCDownload(Address controller) : controller_(controller) {
  connect(&download_, &Download::TimedOut, this, &BCDownload::OnSilence);
  // Whatever the news: it may hold other units than before.
  connect(&OnBus(), &BusEvents::UnitIdentified, this, [this](Address unit) {
    if (listening_ && OtherControllersAround(controller_).contains(unit))
      download_.Append(BlockQuestion(unit, BC::ActionsBlock));
  });
}

void BCDownload::Start() {
  Stop();
  received_.reset();
  repeated_.reset();
  QList<Frame> questions = QuestionsToOthers(controller_);
  for (int block = 0; block < BC::Blocks; ++block) questions << BlockQuestion(controller_, block);
  listening_ = connect(&OnBus(), &BusEvents::BCBlockArrived, this, &BCDownload::OnBlock);
  download_.Start(questions);
}

// An error reply to one of those questions would pass for the refusal of an upload.
void BCDownload::DoWithoutOwnBlocks() {
  if (received_.all()) return;
  received_.set();
  if (download_.IsRunning()) download_.Start(QuestionsToOthers(controller_));
}

void BCDownload::Stop() {
  disconnect(listening_);
  download_.Stop();
}

void BCDownload::OnBlock(Address sender, int block) {
  if (sender != controller_ || received_.all()) return;
  config_.SetBlock(block, AllBCBlocks[sender][block]);
  received_.set(block);
  if (received_.all()) emit Completed(config_);
}

void BCDownload::OnSilence(const Frame& question) {
  const int block = question.command - OrvaBlock::AskBlock;
  if (question.receiver != controller_ || received_[block]) return download_.Skip();
  if (!repeated_[block]) {
    repeated_.set(block);
    return download_.Repeat();
  }
  Stop();
  emit Failed(block);
}

UploadPlan PlanBCUpload(const OrvaDevice& controller, const BCConfig& config) {
  const Address unit = controller.unit;
  QList<UploadStep> blocks;
  for (int block = 0; block < BC::Blocks; ++block)
    blocks.append({.frame = BlockFrame(unit, OrvaBlock::WriteServiceBlock, block, config.Block(block))});
  UploadPlan plan{.targets = {{"Controller " + AddressText(unit), controller}}};
  plan.Add(0, blocks);
  plan.steps.append({.frame = Frame{unit, GroupUnitCommand, UnitCommand::Reset, OwnAddress, {}}, .pause = 0});
  return plan;
}
