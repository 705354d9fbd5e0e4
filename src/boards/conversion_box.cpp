#include "boards/conversion_box.h"

#include <QKeyEvent>

ConversionBox::ConversionBox(const QFont& letters) {
  const QFontMetrics metrics(letters);
  setFixedSize(metrics.horizontalAdvance("-3276.8") + 12, metrics.height() + 6);
}

void ConversionBox::focusInEvent(QFocusEvent* event) {
  QLineEdit::focusInEvent(event);
  if (event->reason() == Qt::ActiveWindowFocusReason || event->reason() == Qt::PopupFocusReason) return;
  enteredByClick_ = event->reason() == Qt::MouseFocusReason;
  selectAll();
}

// The click that brought the focus would take the selection away again.
void ConversionBox::mousePressEvent(QMouseEvent* event) {
  if (!std::exchange(enteredByClick_, false)) QLineEdit::mousePressEvent(event);
}

void ConversionBox::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter) {
    focusNextChild();
  } else {
    QLineEdit::keyPressEvent(event);
  }
}
