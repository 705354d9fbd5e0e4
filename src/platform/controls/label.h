// A label shows plain text always, since names come from the bus, and can be clicked. A double click is one
// click.
#pragma once

#include <QLabel>

class Label : public QLabel {
  Q_OBJECT

 public:
  explicit Label(QWidget* parent = nullptr) : Label(QString(), parent) {}
  explicit Label(const QString& text, QWidget* parent = nullptr);

 signals:
  void Clicked();

 protected:
  void mousePressEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;

 private:
  bool secondClick_ = false;
};
