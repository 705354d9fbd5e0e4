#include "tests/sessions/session_support.h"

#include <QAction>
#include <QApplication>
#include <QComboBox>
#include <QLineEdit>
#include <QPushButton>
#include <QRegularExpression>

#include "platform/controls/grid.h"
#include "platform/controls/lists.h"
#include "platform/controls/scroll_bar.h"
#include "platform/controls/tab_strip.h"
#include "platform/controls/tree.h"
#include "platform/registry/settings.h"
#include "zv/start.h"

namespace {

constexpr int Minute = 60'000;

// To the next value, whatever it is.
void Change(QWidget& control) {
  if (auto* bar = qobject_cast<ScrollBar*>(&control); bar && !bar->SetValue(bar->Value() + 1))
    bar->SetValue(bar->Value() - 1);
  if (auto* box = qobject_cast<QComboBox*>(&control); box && box->count())
    box->setCurrentIndex((box->currentIndex() + 1) % box->count());
  if (auto* text = qobject_cast<QLineEdit*>(&control); text && text->text().isEmpty()) text->setText("1000");
  if (auto* button = qobject_cast<QAbstractButton*>(&control); button && button->isCheckable())
    button->click();
  if (auto* list = qobject_cast<ListBox*>(&control); list && list->count()) {
    QListWidgetItem& first = *list->item(0);
    if (first.data(Qt::CheckStateRole).isValid())
      first.setCheckState(first.checkState() == Qt::Checked ? Qt::Unchecked : Qt::Checked);
  }
}

}  // namespace

SessionTest::SessionTest() {
  WriteSetting("SerialPorts/COM1", "/dev/null");  // single devices are reached by a port
}

void SessionTest::TearDown() {
  ExpectProgramEnd([this] { WriteEnd(); });
  if (Window* diagnostic = FindWindow(DeviceWindow)) diagnostic->Unload();
  Step("Back from the devices");
  Front().Unload();
}

void SessionTest::Connect(const QString& site, Target target) {
  network = std::make_unique<SimulatedNetwork>(site);
  ASSERT_EQ(network->Error(), "");
  PutOnTheLine(*network);
  ASSERT_TRUE(StartTool());
  Click("frmStartUp", QString("optNetworkOption(%1)").arg(target));
  WriteStep("Started");
  Click("frmStartUp", "cmdDoneParameters");
  WaitUntil([] { return FindWindow(NetworkWindow) || FindWindow("frmZV_DZSSingleORVASetup"); }, 10 * Minute);
  Step("Connected", 2);
}

void SessionTest::OpenDevice(Address unit) {
  auto& rows = Find<Grid>(NetworkWindow, "GridCtl");
  int row = 0;
  while (row < rows.RowCount() && rows.Text(row, 0).toInt() != unit) ++row;
  emit rows.CellClicked(row, 0);
  Step(QString("Device %1 opened").arg(unit));
}

// Without a screen none has to be active. The network view stays open behind some others.
Window& SessionTest::Front() const {
  QWidget* front = QApplication::activeModalWidget();
  for (QWidget* window : QApplication::topLevelWidgets())
    if (!front && window->isVisible() && window->objectName() != NetworkWindow)
      front = qobject_cast<Window*>(window);
  if (!front) front = FindWindow(NetworkWindow);
  if (!front) throw std::runtime_error("No window is open");
  return dynamic_cast<Window&>(*front);
}

QStringList SessionTest::Tabs() const {
  QStringList tabs;
  if (const auto* strip = Front().findChild<TabStrip*>())
    for (int tab = 0; tab < strip->count(); ++tab) tabs << strip->tabText(tab);
  return tabs;
}

void SessionTest::ChooseTab(const QString& caption) {
  auto* strip = Front().findChild<TabStrip*>();
  Click(*strip, strip->tabRect(static_cast<int>(Tabs().indexOf(caption))).center());
}

QStringList SessionTest::Nodes() const {
  QStringList keys;
  for (QTreeWidgetItemIterator node(Front().findChild<Tree*>()); *node; ++node) keys << Tree::KeyOf(*node);
  return keys;
}

void SessionTest::ChooseNode(const QString& key) {
  auto& tree = *Front().findChild<Tree*>();
  QTreeWidgetItem* node = tree.FindNode(key);
  ASSERT_TRUE(node) << key.toStdString();
  tree.scrollToItem(node);
  Click(*tree.viewport(), tree.visualItemRect(node).center());
}

bool SessionTest::Press(const QString& button) {
  auto* found = Front().findChild<QAbstractButton*>(button);
  if (!found || !found->isVisible() || !found->isEnabled()) return false;
  found->click();
  return true;
}

void SessionTest::Command(const QString& action) {
  auto* found = Front().findChild<QAction*>(action);
  if (found && found->isVisible()) found->trigger();
}

void SessionTest::PressEach(const QString& step) {
  QList<QPointer<QPushButton>> buttons;
  for (QPushButton* button : Front().findChildren<QPushButton*>())
    if (!button->menu()) buttons << button;
  for (const auto& button : buttons) {
    if (!button || !button->isVisible() || !button->isEnabled()) continue;
    const QString name = step + ", " + button->text();
    button->click();
    ShortStep(name, 10);
  }
}

void SessionTest::ChangeEach() {
  QList<QPointer<QWidget>> controls;
  for (QWidget* control : Front().findChildren<QWidget*>()) controls << control;
  for (const auto& control : controls)
    if (control && control->isVisible() && control->isEnabled()) Change(*control);
}

void SessionTest::PrintAndSave() {
  for (const QAction* action :
       Front().findChildren<QAction*>(QRegularExpression("^mnu(Print|Save.*(Report|Data))"))) {
    dialogs.texts = {home.filePath("saved.txt")};
    Command(action->objectName());
  }
  dialogs.texts.clear();
}

void SessionTest::Step(const QString& name, int minutes) {
  Elapse(Minute / 3);
  Elapse(static_cast<int>(minutes * Minute - Clock::Milliseconds() % Minute));
  WriteStep(name);
  WriteQuestions();
}

void SessionTest::ShortStep(const QString& name, int seconds) {
  Elapse(seconds * 1000);
  WriteStep(name);
}
