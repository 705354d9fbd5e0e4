// Controls with lines to choose from: their handlers run for a choice, not when they are filled.
#include <QScrollBar>
#include <QTest>

#include "platform/controls/grid.h"
#include "platform/controls/lists.h"
#include "platform/controls/tree.h"
#include "tests/platform/controls_support.h"
#include "tests/support/mouse.h"

TEST_F(ControlsTest, AListRunsItsHandlerForAChoiceButNotWhenItIsFilled) {
  auto& list = Show(new ListBox(window));
  QObject::connect(&list, &ListBox::Chosen, [&](int row) { heard.append(row); });
  list.addItem("first");
  list.SetLines({"a", "b", "c"});
  list.setFocus(Qt::TabFocusReason);
  EXPECT_EQ(list.currentRow(), -1);
  EXPECT_TRUE(heard.isEmpty());
  list.setCurrentRow(1);
  list.setCurrentRow(1);
  EXPECT_EQ(heard, QList<int>{1});
  const QPoint second = list.visualItemRect(list.item(1)).center();
  Click(*list.viewport(), second);
  Click(*list.viewport(), list.visualItemRect(list.item(2)).center());
  EXPECT_EQ(heard, (QList<int>{1, 1, 2}));
}

TEST_F(ControlsTest, ADoubleClickChoosesALineOnceAndOpensIt) {
  auto& list = Show(new ListBox(window));
  list.SetLines({"a", "b"});
  QObject::connect(&list, &ListBox::Chosen, [&](int row) { heard.append(row); });
  QObject::connect(&list, &ListBox::itemActivated, [&] { heard.append(-1); });
  Mouse(*list.viewport()).DoubleClick(list.visualItemRect(list.item(1)).center());
  EXPECT_EQ(heard, (QList<int>{1, -1}));
}

TEST_F(ControlsTest, AComboBoxRunsItsHandlerForAChoiceButNotWhenItIsFilledOrTypedInto) {
  auto& combo = Show(new ComboBox(window));
  QObject::connect(&combo, &ComboBox::Chosen, [&](int index) { heard.append(index); });
  combo.addItem("first");
  combo.SetLines({"a", "b"});
  EXPECT_EQ(combo.currentIndex(), -1);
  combo.setCurrentIndex(1);
  Silently(combo)->setCurrentIndex(0);
  EXPECT_EQ(heard, QList<int>{1});

  auto& editable = Show(new EditableComboBox(window));
  QObject::connect(&editable, &EditableComboBox::Chosen, [&](int) { heard.append(-1); });
  editable.SetLines({"a", "b"});
  EXPECT_EQ(editable.currentText(), "");
  editable.setEditText("b");
  editable.setCurrentText("a");
  Type(editable, "bc\r");
  EXPECT_EQ(editable.count(), 2) << "what is typed is not added to the list";
  EXPECT_EQ(heard, QList<int>{1});
}

TEST_F(ControlsTest, ATreeRunsItsHandlerForTheUserOnly) {
  auto& tree = Show(new Tree(window));
  QObject::connect(&tree, &Tree::NodeClicked, [&](auto* node) { heard.append(Tree::KeyOf(node).toInt()); });
  auto* network = tree.AddNode(nullptr, "0", "Network");
  tree.AddNode(network, "5", "5-TGx");
  tree.expandAll();
  tree.setFocus(Qt::TabFocusReason);
  EXPECT_EQ(tree.SelectedKey(), "");
  tree.setCurrentItem(tree.FindNode("5"));
  EXPECT_TRUE(heard.isEmpty());
  Click(*tree.viewport(), tree.visualItemRect(tree.FindNode("5")).center());
  QTest::keyClick(&tree, Qt::Key_Up);
  EXPECT_EQ(heard, (QList<int>{5, 0}));
}

TEST_F(ControlsTest, AGridKeepsItsPlaceWhenItIsWrittenAnew) {
  auto& grid = Show(new Grid(window));
  grid.SetColumns({{"AD", 500}, {"Type", 2350}});
  const auto rows = [](int count, const QString& type) {
    QList<GridRow> all;
    for (int row = 0; row < count; ++row) all.append({{QString::number(row)}, {type}});
    return all;
  };
  grid.SetRows(rows(500, "TGx"));
  Elapse(10);
  grid.setCurrentIndex(grid.model()->index(200, 0));
  const int place = grid.verticalScrollBar()->value();
  ASSERT_GT(place, 0);
  grid.SetRows(rows(600, "THx"));
  grid.SetRows(rows(300, "BC"));
  EXPECT_EQ(grid.verticalScrollBar()->value(), place);
  EXPECT_EQ(grid.currentIndex().row(), 200);
  EXPECT_EQ(grid.Text(299, 1), "BC");
  EXPECT_EQ(grid.Text(300, 1), "");
}
