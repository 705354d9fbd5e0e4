#include "tests/sessions/texts.h"

#include <QAbstractItemView>
#include <QAction>
#include <QApplication>
#include <QComboBox>
#include <QDirIterator>
#include <QTextEdit>

#include "platform/controls/control.h"
#include "platform/controls/scroll_bar.h"
#include "platform/controls/tab_strip.h"
#include "platform/files/text_file.h"
#include "tests/datalog/datalog_support.h"

namespace {

// With those below them, for lists, tables and trees alike.
QStringList RowsOf(const QAbstractItemModel& model, const QModelIndex& parent = {}) {
  QStringList rows;
  for (int row = 0; row < model.rowCount(parent); ++row) {
    QStringList cells;
    for (int column = 0; column < model.columnCount(parent); ++column) {
      const QModelIndex cell = model.index(row, column, parent);
      const QString tip = cell.data(Qt::ToolTipRole).toString();
      cells << (cell.data(Qt::CheckStateRole).toInt() ? "[x] " : "") + cell.data().toString() +
                   (tip.isEmpty() ? "" : " {" + tip + '}');
    }
    rows << cells.join(" | ");
    rows += RowsOf(model, model.index(row, 0, parent));
  }
  return rows;
}

QString ContentOf(const QWidget& control) {
  if (const auto* view = qobject_cast<const QAbstractItemView*>(&control))
    return QString("line %1 is chosen").arg(view->currentIndex().row() + 1);
  if (const auto* box = qobject_cast<const QComboBox*>(&control))
    return box->currentText() + " of " + RowsOf(*box->model()).join(" | ");
  if (const auto* bar = qobject_cast<const ScrollBar*>(&control))
    return QString("%1 in %2 to %3").arg(bar->Value()).arg(bar->Minimum()).arg(bar->Maximum());
  if (const auto* text = qobject_cast<const QTextEdit*>(&control)) return text->toPlainText();
  if (const auto* tabs = qobject_cast<const TabStrip*>(&control)) return tabs->tabText(tabs->currentIndex());
  return Caption(&control);
}

QString LookOf(const QWidget& control) {
  QString text = ContentOf(control);
  const auto* button = qobject_cast<const QAbstractButton*>(&control);
  if (button && button->isChecked()) text += " [x]";
  if (!control.isEnabled()) text += " (off)";
  if (control.isEnabled() && ForeColor(&control) != Black) text += ' ' + ToQColor(ForeColor(&control)).name();
  if (!control.toolTip().isEmpty()) text += " {" + control.toolTip() + '}';
  if (control.isWindow() && control.cursor().shape() != Qt::ArrowCursor) text += " (hourglass)";
  return text;
}

void AddWindow(Texts& texts, const QWidget& window) {
  const QString name = window.objectName();
  texts[name] = LookOf(window);
  for (const QWidget* control : window.findChildren<QWidget*>()) {
    const QString itsName = control->objectName().isEmpty() ? Caption(control) : control->objectName();
    if (!control->isVisible() || itsName.isEmpty() || itsName.startsWith("qt_")) continue;
    texts[name + ' ' + itsName] = LookOf(*control);
    if (const auto* view = qobject_cast<const QAbstractItemView*>(control)) {
      int line = 0;
      for (const QString& row : RowsOf(*view->model()))
        texts[QString("%1 %2 line %3").arg(name, itsName).arg(++line, 3)] = row;
    }
  }
  for (const QAction* command : window.findChildren<QAction*>()) {
    if (command->isVisible() && !command->objectName().isEmpty())
      texts[name + ' ' + command->objectName()] = command->text() + (command->isEnabled() ? "" : " (off)");
  }
}

QString TextOfWorkbook(const QString& path) {
  QString text;
  QMap<QString, QString> cells;
  for (int sheet = 1; !(cells = CellsOfSheet(path, sheet)).isEmpty(); ++sheet)
    for (auto cell = cells.cbegin(); cell != cells.cend(); ++cell)
      text += QString("sheet %1 %2: %3\n").arg(sheet).arg(cell.key(), *cell);
  return text;
}

void AddParameters(Texts& texts, const QString& name, const Device* device) {
  if (const auto* sensor = dynamic_cast<const ComfortSensor*>(device))
    texts[name] = sensor->parameters.toHex(' ');
  const auto* link = dynamic_cast<const ZoneLink*>(device);
  if (link) texts[name] = link->parameters.toHex(' ') + " / " + link->clockParameters.toHex(' ');
}

}  // namespace

Texts WindowTexts() {
  Texts texts;
  for (const QWidget* window : QApplication::topLevelWidgets())
    if (window->isVisible()) AddWindow(texts, *window);
  return texts;
}

Texts FileTexts(const QString& folder) {
  Texts texts;
  QDirIterator files(folder, QDir::Files, QDirIterator::Subdirectories);
  while (files.hasNext()) {
    const QString path = files.next();
    if (path.endsWith("/log.txt") || path.endsWith(".lock")) continue;  // every frame, and this process
    const QString name = "file " + path.mid(folder.size() + 1);
    texts[name] = path.endsWith(".xlsx") ? TextOfWorkbook(path) : ReadTextFile(path).value_or("");
  }
  return texts;
}

Texts DeviceTexts(const SimulatedNetwork& network) {
  Texts texts;
  for (const Address address : network.Addresses()) {
    const QString name = QString("device %1").arg(address);
    AddParameters(texts, name, network.At<Device>(address));
    if (const auto* controller = network.At<Controller>(address)) {
      texts[name + " mode"] = QString::number(controller->status.At(GetSystemModeCode.byte));
      for (auto block = controller->blocks.cbegin(); block != controller->blocks.cend(); ++block)
        texts[name + " block " + QString::number(block.key())] = block->toHex(' ');
    }
    if (const auto* unit = network.At<RooftopUnit>(address)) {
      for (const auto& [behind, device] : unit->zoneDevices)
        AddParameters(texts, name + " zone device " + QString::number(behind), device.get());
    }
  }
  return texts;
}
