// A button that opens a list of commands.
#pragma once

#include <QAction>
#include <QPushButton>

class DropDownButton : public QPushButton {
  Q_OBJECT

 public:
  // The name is the button's and, with a number, that of each item's action: mnuAction, mnuAction(1).
  DropDownButton(const QString& name, const QString& caption, QWidget* parent = nullptr);

  void AddItem(const QString& key, const QString& caption);

  // Its text, visible and enabled are the action's. One that isn't there can be changed without any effect.
  QAction& Item(const QString& key);

 signals:
  void ItemChosen(const QString& key);

 private:
  QList<QAction*> items_;
  QAction noItem_;
};
