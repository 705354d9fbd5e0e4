#include "platform/controls/tree.h"

#include <QTreeWidgetItemIterator>

Tree::Tree(QWidget* parent) : OneChoice(parent) {
  setHeaderHidden(true);
  setEditTriggers(NoEditTriggers);
  connect(this, &QTreeWidget::itemPressed, this, [this](QTreeWidgetItem* node) { emit NodeClicked(node); });
}

QTreeWidgetItem* Tree::AddNode(QTreeWidgetItem* parent, const QString& key, const QString& text) {
  auto* node = parent ? new QTreeWidgetItem(parent, {text}) : new QTreeWidgetItem(this, {text});
  node->setData(0, Qt::UserRole, key);
  return node;
}

QTreeWidgetItem* Tree::FindNode(const QString& key) const {
  for (QTreeWidgetItemIterator node(const_cast<Tree*>(this)); *node; ++node) {
    if (KeyOf(*node) == key) return *node;
  }
  return nullptr;
}

QString Tree::KeyOf(const QTreeWidgetItem* node) {
  return node ? node->data(0, Qt::UserRole).toString() : QString();
}

void Tree::keyPressEvent(QKeyEvent* event) {
  const QTreeWidgetItem* before = currentItem();
  QTreeWidget::keyPressEvent(event);
  if (currentItem() && currentItem() != before) emit NodeClicked(currentItem());
}

void Tree::focusInEvent(QFocusEvent* event) {
  const bool hadSelection = currentItem();
  QTreeWidget::focusInEvent(event);
  if (!hadSelection) setCurrentItem(nullptr);  // Qt makes the first node the current one
}
