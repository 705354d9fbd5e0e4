#include "platform/controls/cells.h"

#include <QHash>

void ShowCells(QWidget* panel, const Cells& cells) {
  QHash<QString, QWidget*> controls;
  for (QWidget* control : panel->findChildren<QWidget*>()) controls.insert(control->objectName(), control);
  for (const Cell& cell : cells) {
    QWidget* control = controls.value(cell.control);
    if (!control) {
      qCritical("%s has no control %s", qPrintable(panel->objectName()), qPrintable(cell.control));
      continue;
    }
    if (cell.caption) SetCaption(control, *cell.caption);
    if (cell.foreColor) SetForeColor(control, *cell.foreColor);
    if (cell.toolTip) SetToolTip(control, *cell.toolTip);
    if (cell.enabled) control->setEnabled(*cell.enabled);
    if (cell.shown) control->setVisible(*cell.shown);
    if (cell.bold) SetBold(control, *cell.bold);
  }
}
