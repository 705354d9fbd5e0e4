// An option of which one in its frame can be chosen, or none.
#pragma once

#include <QRadioButton>

class OptionButton : public QRadioButton {
  Q_OBJECT

 public:
  explicit OptionButton(QWidget* parent = nullptr) : OptionButton(QString(), parent) {}
  explicit OptionButton(const QString& text, QWidget* parent = nullptr);

  // Qt's setChecked(false) is refused by the option that is chosen; this leaves none chosen.
  void SetChosen(bool chosen);

 signals:
  void Chosen();  // by the user or from code, when it wasn't chosen before
};
