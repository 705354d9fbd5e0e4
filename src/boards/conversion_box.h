// A box of a conversion: whoever enters it types over its text, and Enter moves on as Tab does.
#pragma once

#include <QLineEdit>

class ConversionBox : public QLineEdit {
 public:
  explicit ConversionBox(const QFont& letters);

 protected:
  void focusInEvent(QFocusEvent* event) override;
  void mousePressEvent(QMouseEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  bool enteredByClick_ = false;
};
