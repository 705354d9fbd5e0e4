#include "bc_setup/bc_transfer.h"

#include "bc_setup/bc_neighbours.h"
#include "bus/unit_commands.h"

BCDownload::BCDownload(Address controller) : controller_(controller) {
  connect(&download_, &Download::Answered, this, &BCDownload::OnAnswer);
  connect(&download_, &Download::TimedOut, this, &BCDownload::OnSilence);
  connect(&download_, &Download::Finished, this, [this] { emit Completed(config_); });
}

void BCDownload::Start() {
  QList<Frame> questions;
  for (const Address other : OtherControllersAround(controller_))
    questions << BlockQuestion(other, BC::ActionsBlock);
  for (int block = 0; block < BC::Blocks; ++block) questions << BlockQuestion(controller_, block);
  download_.Start(questions);
}

void BCDownload::OnAnswer(const Frame& question) {
  const int block = question.command - OrvaBlock::AskBlock;
  if (question.receiver == controller_) config_.SetBlock(block, AllBCBlocks[controller_][block]);
}

void BCDownload::OnSilence(const Frame& question) {
  if (question.receiver != controller_) return download_.Skip();
  if (std::exchange(repeated_, question) != question) return download_.Repeat();
  Stop();
  emit Failed(question.command - OrvaBlock::AskBlock);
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
