#include "tests/orva/tab_support.h"

#include <QAbstractButton>
#include <QApplication>
#include <QRandomGenerator>

#include "platform/controls/scroll_bar.h"

namespace {

const QString UploadWindow = "frmZVSaveParameters";

// Showing block 0 opens the option dialog of 0.01.
void CloseOptions() {
  if (auto* options = qobject_cast<Window*>(QApplication::activeModalWidget())) options->Unload();
}

}  // namespace

void OrvaTabTest::OpenTabOn(Address unit) {
  OpenOn(unit);
  network->ForgetHeard();
  EnterAgain();
}

void OrvaTabTest::GoTo(const QString& node) {
  ClickNode(node);
  AwaitDownload();
}

void OrvaTabTest::EnterAgain() {
  ClickTab("orva");
  AwaitDownload();
}

void OrvaTabTest::AwaitDownload() {
  ASSERT_TRUE(WaitUntil([this] { return !IsDownloading(); }, 120'000));
  CloseOptions();
}

void OrvaTabTest::ShowBlock(int block) {
  const QMap<OrvaSlot, int> buttons = {{0, 11}, {HeatingSlot, 0}, {4, 1},  {5, 2},
                                       {6, 3},  {7, 12},          {8, 13}, {9, 14}};
  Click(Diagnostic, QString("cmdORVA(%1)").arg(buttons[block]));
  CloseOptions();
}

void OrvaTabTest::Apply(OrvaNumber number, int position) {
  ShowBlock(number.block);
  List().setCurrentRow(number.Byte());
  ASSERT_TRUE(Find<ScrollBar>(Diagnostic, "vscroll").SetValue(position));
  Click(Diagnostic, "cmdORVA(8)");
}

void OrvaTabTest::Upload(Targets targets, const QString& button) {
  Click(Diagnostic, button);
  if (!FindWindow(UploadWindow)) return;
  if (targets == AllThatFit) Click(UploadWindow, "cmdSelectall");
  Click(UploadWindow, "cmdOk");
  ASSERT_TRUE(WaitUntil([] { return !FindWindow(UploadWindow); }, 3'600'000));
  Elapse(100);
}

void OrvaTabTest::SaveTo(const QString& name) {
  dialogs.WillEnter(home.filePath(name));
  Choose(Diagnostic, "mnuFileAction(3)");
}

void OrvaTabTest::LoadFrom(const QString& name) {
  dialogs.WillEnter(home.filePath(name));
  Choose(Diagnostic, "mnuFileAction(2)");
  CloseOptions();
}

void OrvaTabTest::Scramble(Address unit) {
  QRandomGenerator any(unit);
  for (QByteArray& block : Held(unit))
    for (int byte = 0; byte < ParametersInBlock; ++byte) block[byte] = static_cast<char>(any.bounded(256));
  ForgetOrvaBlocks(unit);
}

QList<int> OrvaTabTest::BlocksAsked(Address unit) const {
  QList<int> blocks;
  for (const Frame& frame : network->HeardBy(unit)) {
    const int block = frame.command - OrvaBlock::AskBlock;
    if (frame.group == GroupOrvaBlock && block >= 0 && block <= 9) blocks.append(block);
  }
  return blocks;
}
