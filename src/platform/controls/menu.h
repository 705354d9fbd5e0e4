// Menus from a table of their commands.
#pragma once

#include <QMenu>
#include <functional>

struct MenuRow {
  QString name;                   // the action's object name, such as "mnuExit"
  QString caption;                // "-" draws a line
  std::function<void()> handler;  // without one the row stands disabled
  QList<MenuRow> rows = {};       // when there are some, the row opens a menu of its own
};

// Adds a menu to a window's menu bar, or to another menu, and gives it back.
//   AddMenu(menuBar, {"mnuFile", "&File", {}, {{"mnuExit", "E&xit", [this] { Unload(); }}}});
template <class MenuOrBar>
QMenu* AddMenu(MenuOrBar* bar, const MenuRow& menu);

void AddMenuRows(QMenu* menu, const QList<MenuRow>& rows);

template <class MenuOrBar>
QMenu* AddMenu(MenuOrBar* bar, const MenuRow& menu) {
  QMenu* added = bar->addMenu(menu.caption);
  added->setObjectName(menu.name);
  added->menuAction()->setObjectName(menu.name);
  AddMenuRows(added, menu.rows);
  return added;
}
