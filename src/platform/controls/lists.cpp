#include "platform/controls/lists.h"

#include <QLineEdit>
#include <QMouseEvent>

ListBox::ListBox(QWidget* parent) : OneChoice(parent) {
  connect(this, &QListWidget::currentRowChanged, this, [this](int row) {
    if (row >= 0) emit Chosen(row);
  });
}

void ListBox::SetLines(const QStringList& lines) {
  const QSignalBlocker silent(this);
  clear();
  addItems(lines);
  setCurrentRow(-1);
}

void ListBox::SetLine(int row, const QString& text) {
  if (QListWidgetItem* line = item(row)) line->setText(text);
}

QString ListBox::Line(int row) const { return item(row) ? item(row)->text() : QString(); }

QStringList ListBox::Lines() const {
  QStringList lines;
  for (int row = 0; row < count(); ++row) lines.append(Line(row));
  return lines;
}

void ListBox::focusInEvent(QFocusEvent* event) {
  // Qt makes the first line the current one when a list without a choice gets the focus.
  const bool hadChoice = currentRow() >= 0;
  const QSignalBlocker silent(this);
  QListWidget::focusInEvent(event);
  if (!hadChoice) setCurrentRow(-1);
}

// Qt moves the highlight after the handler has run, also when that has gone back to another line.
void ListBox::keyPressEvent(QKeyEvent* event) {
  QListWidget::keyPressEvent(event);
  setCurrentRow(currentRow());
}

void ListBox::mousePressEvent(QMouseEvent* event) {
  if (!Chooses(event)) return;
  const QListWidgetItem* clicked = itemAt(event->pos());
  {
    const QSignalBlocker silent(this);  // the handler may wait or choose another line, so it comes last
    QListWidget::mousePressEvent(event);
  }
  if (clicked == currentItem()) emit Chosen(currentRow());
}

ComboBox::ComboBox(QWidget* parent) : QComboBox(parent) {
  setFocusPolicy(Qt::StrongFocus);
  setPlaceholderText(" ");  // without one, Qt chooses the first line that is added
  connect(this, &QComboBox::currentIndexChanged, this, [this](int index) {
    if (index >= 0) emit Chosen(index);
  });
}

void ComboBox::SetLines(const QStringList& lines) {
  const QSignalBlocker silent(this);
  clear();
  addItems(lines);
  setCurrentIndex(-1);
}

void ComboBox::wheelEvent(QWheelEvent* event) { hasFocus() ? QComboBox::wheelEvent(event) : event->ignore(); }

EditableComboBox::EditableComboBox(QWidget* parent) : QComboBox(parent) {
  setEditable(true);
  setFocusPolicy(Qt::StrongFocus);
  setInsertPolicy(NoInsert);
  setCompleter(nullptr);
  connect(this, &QComboBox::activated, this, &EditableComboBox::Chosen);
}

void EditableComboBox::SetLines(const QStringList& lines) {
  const QSignalBlocker silent(this);
  const QString text = currentText();
  clear();
  addItems(lines);
  setCurrentIndex(-1);
  setEditText(text);
}

void EditableComboBox::wheelEvent(QWheelEvent* event) {
  hasFocus() ? QComboBox::wheelEvent(event) : event->ignore();
}
