#include "platform/controls/label.h"

#include <QMouseEvent>

Label::Label(const QString& text, QWidget* parent) : QLabel(parent) {
  setTextFormat(Qt::PlainText);
  setText(text);
}

void Label::mousePressEvent(QMouseEvent* event) {
  secondClick_ = event->type() == QEvent::MouseButtonDblClick;
}

void Label::mouseReleaseEvent(QMouseEvent* event) {
  if (!secondClick_ && event->button() == Qt::LeftButton && rect().contains(event->pos())) emit Clicked();
}
