// The tabs of a window. A click on the tab already chosen runs the handler again; the wheel changes nothing.
#pragma once

#include <QTabBar>

class TabStrip : public QTabBar {
  Q_OBJECT

 public:
  explicit TabStrip(QWidget* parent = nullptr);

  void AddTab(const QString& key, const QString& caption);

  // Tabs are numbered from 1; 0 means none. A number or key that isn't there is skipped.
  int SelectedIndex() const { return currentIndex() + 1; }
  QString SelectedKey() const { return KeyOf(SelectedIndex()); }
  void Select(int index);
  void Select(const QString& key) { Select(IndexOf(key)); }
  int IndexOf(const QString& key) const;
  QString KeyOf(int index) const;
  // The chosen tab stays chosen, also when it is disabled.

 signals:
  void Chosen(int index);

 protected:
  void mousePressEvent(QMouseEvent* event) override;
  void mouseDoubleClickEvent(QMouseEvent*) override {}  // its first half has chosen
  void wheelEvent(QWheelEvent* event) override;
};
