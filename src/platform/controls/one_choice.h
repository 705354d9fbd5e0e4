// A list or a tree whose highlight is its choice. Qt alone lets the two part: under a drag, another button or
// Ctrl the highlight moves or goes, and nothing is chosen.
#pragma once

#include <QItemSelectionModel>
#include <QMouseEvent>

template <class View>
class OneChoice : public View {
 protected:
  using View::View;

  // Qt hands the second half of a double click on as a press too.
  bool Chooses(const QMouseEvent* press) const {
    return press->button() == Qt::LeftButton && press->type() == QEvent::MouseButtonPress &&
           this->indexAt(press->pos()).isValid();
  }

  void mousePressEvent(QMouseEvent* event) override {
    if (Chooses(event)) View::mousePressEvent(event);
  }
  void mouseMoveEvent(QMouseEvent* event) override {
    if (!event->buttons()) View::mouseMoveEvent(event);
  }
  QItemSelectionModel::SelectionFlags selectionCommand(const QModelIndex&, const QEvent*) const override {
    return QItemSelectionModel::ClearAndSelect | QItemSelectionModel::Rows;
  }
};
