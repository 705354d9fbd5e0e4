#include "tools/tour/tour.h"

#include <QAction>
#include <cstdio>

#include "platform/clock.h"
#include "platform/controls/control.h"
#include "platform/controls/grid.h"
#include "platform/controls/tab_strip.h"
#include "platform/controls/tree.h"

namespace {

// In seconds.
constexpr int AfterClick = 1;
constexpr int UntilDeviceHasAnswered = 15;
constexpr int LongestSearch = 300;
constexpr int UntilRowsAreFilled = 60;

}  // namespace

void Tour::BeginLeg(const QString& name) {
  leg_ = name;
  pictures_ = 0;
}

void Tour::EndLeg() {
  if (FindWindow(DiagnosticName)) Close(DiagnosticName);
  if (!dialogs_.answers.isEmpty() || !dialogs_.texts.isEmpty()) Fail("An answer was never asked for");
  dialogs_.answers.clear();
  dialogs_.texts.clear();
}

void Tour::Connect() {
  if (!std::exchange(connected_, true)) Click(ConnectionWindowName, "cmdDoneParameters");
}

void Tour::AwaitSearch() {
  if (FindWindow(NetworkViewName)) return;
  if (!WaitUntil([] { return FindWindow(NetworkViewName) != nullptr; }, LongestSearch * 1000))
    Fail("The search for devices has no end");
  Wait(UntilRowsAreFilled);
}

void Tour::OpenDevice(Address unit) {
  if (FindWindow(DiagnosticName)) Close(DiagnosticName);
  auto* grid = Reach<Grid>(NetworkViewName, "GridCtl");
  for (int row = 0; grid && row < grid->RowCount(); ++row) {
    if (grid->Text(row, 0).toInt() != unit) continue;
    emit grid->CellClicked(row, 0);
    return Wait(UntilDeviceHasAnswered);
  }
  Fail(QString("There is no row of unit %1").arg(unit));
}

void Tour::SelectNode(const QString& key) {
  auto* tree = Reach<Tree>(DiagnosticName, "tvwControllers");
  QTreeWidgetItem* node = tree ? tree->FindNode(key) : nullptr;
  if (!node) return Fail("There is no node " + key);
  tree->setCurrentItem(node);
  emit tree->NodeClicked(node);
  Wait(UntilDeviceHasAnswered);
}

void Tour::ChooseTab(const QString& caption) { ChooseTab(DiagnosticName, "UnitInfo", caption); }

void Tour::ChooseTab(const QString& window, const QString& strip, const QString& caption) {
  auto* tabs = Reach<TabStrip>(window, strip);
  for (int tab = 0; tabs && tab < tabs->count(); ++tab) {
    if (tabs->tabText(tab) != caption || !tabs->isTabEnabled(tab)) continue;
    tabs->setCurrentIndex(tab);
    return Wait(UntilDeviceHasAnswered);
  }
  Fail("The tab " + caption + " is missing or disabled");
}

void Tour::Choose(const QString& window, const QString& action) {
  if (auto* command = Reach<QAction>(window, action)) command->trigger();
  Wait(AfterClick);
}

void Tour::Click(const QString& window, const QString& button) {
  if (auto* found = Reach<QAbstractButton>(window, button)) found->click();
  Wait(AfterClick);
}

void Tour::Close(const QString& window) {
  Window* opened = FindWindow(window);
  if (!opened || !opened->Unload()) return Fail(window + " isn't open, or doesn't close");
  Wait(UntilDeviceHasAnswered);
}

void Tour::Wait(int seconds) { Clock::Run(seconds * 1000); }

void Tour::Picture(const QString& window, const QString& shows) {
  Window* opened = FindWindow(window);
  const QString name = QString("%1-%2-%3.png").arg(leg_).arg(++pictures_, 2, 10, QChar('0')).arg(shows);
  if (!opened || !opened->isVisible() || !SavePicture(opened, folder_.filePath(name)))
    return Fail("There is no picture of " + window + " for " + name);
  std::printf("%s\n", qPrintable(name));
}

void Tour::Fail(const QString& reason) {
  std::fprintf(stderr, "zv_tour: %s: %s\n", qPrintable(leg_), qPrintable(reason));
  failed_ = true;
}
