#include "platform/controls/menu.h"

void AddMenuRows(QMenu* menu, const QList<MenuRow>& rows) {
  for (const MenuRow& row : rows) {
    if (!row.rows.isEmpty()) {
      AddMenu(menu, row);
      continue;
    }
    QAction* action = row.caption == "-" ? menu->addSeparator() : menu->addAction(row.caption);
    action->setObjectName(row.name);
    if (row.handler) {
      QObject::connect(action, &QAction::triggered, menu, row.handler);
    } else {
      action->setDisabled(true);
    }
  }
}
