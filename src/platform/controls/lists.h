// List and combo boxes. Filling one chooses no line and runs no handler, and the wheel over a box that has no
// focus scrolls the window instead of changing a value.
#pragma once

#include <QComboBox>
#include <QListWidget>

#include "platform/controls/one_choice.h"

class ListBox : public OneChoice<QListWidget> {
  Q_OBJECT

 public:
  explicit ListBox(QWidget* parent = nullptr);

  // Replaces all lines.
  void SetLines(const QStringList& lines);
  // Changes one line in its place. The choice stays and no handler runs.
  void SetLine(int row, const QString& text);
  // The text of a line, also of one that isn't there.
  QString Line(int row) const;
  QStringList Lines() const;

 signals:
  void Chosen(int row);  // by a click on any line, by a key, or by setCurrentRow from code

 protected:
  void focusInEvent(QFocusEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
};

// A combo box that offers its lines and nothing else.
class ComboBox : public QComboBox {
  Q_OBJECT

 public:
  explicit ComboBox(QWidget* parent = nullptr);

  // Replaces all lines; none is chosen then.
  void SetLines(const QStringList& lines);

 signals:
  void Chosen(int index);  // by the user or from code, when another line than before is chosen

 protected:
  void wheelEvent(QWheelEvent* event) override;
};

// A combo box with a text of its own. Only a line that the user picks runs the handler.
class EditableComboBox : public QComboBox {
  Q_OBJECT

 public:
  explicit EditableComboBox(QWidget* parent = nullptr);

  // Replaces all lines; the text stays as it is.
  void SetLines(const QStringList& lines);

 signals:
  void Chosen(int index);

 protected:
  void wheelEvent(QWheelEvent* event) override;
};
