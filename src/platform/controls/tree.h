// A tree whose handler runs for the user's choice only: also for a click on the node already selected, never
// for a selection from code.
#pragma once

#include <QTreeWidget>

#include "platform/controls/one_choice.h"

class Tree : public OneChoice<QTreeWidget> {
  Q_OBJECT

 public:
  explicit Tree(QWidget* parent = nullptr);

  // A node below the parent, or at the top when there is none.
  QTreeWidgetItem* AddNode(QTreeWidgetItem* parent, const QString& key, const QString& text);
  QTreeWidgetItem* FindNode(const QString& key) const;  // nothing when it isn't there
  static QString KeyOf(const QTreeWidgetItem* node);    // empty for no node
  QString SelectedKey() const { return KeyOf(currentItem()); }

 signals:
  void NodeClicked(QTreeWidgetItem* node);

 protected:
  void keyPressEvent(QKeyEvent* event) override;
  void focusInEvent(QFocusEvent* event) override;
};
