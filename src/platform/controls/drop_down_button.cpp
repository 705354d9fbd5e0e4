#include "platform/controls/drop_down_button.h"

#include <QMenu>

DropDownButton::DropDownButton(const QString& name, const QString& caption, QWidget* parent)
    : QPushButton(caption, parent) {
  setObjectName(name);
  setMenu(new QMenu(this));
}

void DropDownButton::AddItem(const QString& key, const QString& caption) {
  QAction* item = menu()->addAction(caption);
  items_.append(item);
  item->setObjectName(QString("%1(%2)").arg(objectName()).arg(items_.size()));
  item->setData(key);
  connect(item, &QAction::triggered, this, [this, key] {
    setDown(false);  // the handler may take a while
    emit ItemChosen(key);
  });
}

QAction& DropDownButton::Item(const QString& key) {
  for (QAction* item : items_) {
    if (item->data().toString() == key) return *item;
  }
  return noItem_;
}
