#include "platform/controls/tab_strip.h"

#include <QMouseEvent>
#include <QSignalBlocker>

TabStrip::TabStrip(QWidget* parent) : QTabBar(parent) {
  setExpanding(false);
  setDrawBase(false);
  setFocusPolicy(Qt::StrongFocus);  // so that a click leaves the control that had the focus
  connect(this, &QTabBar::currentChanged, this, [this](int tab) {
    if (tab >= 0) emit Chosen(tab + 1);
  });
}

void TabStrip::AddTab(const QString& key, const QString& caption) {
  const QSignalBlocker silent(this);  // Qt chooses the first tab by itself
  setTabData(addTab(caption), key);
}

void TabStrip::Select(int index) {
  if (index >= 1 && index <= count()) setCurrentIndex(index - 1);
}

int TabStrip::IndexOf(const QString& key) const {
  for (int index = 1; index <= count(); ++index) {
    if (KeyOf(index) == key) return index;
  }
  return 0;
}

QString TabStrip::KeyOf(int index) const { return tabData(index - 1).toString(); }

void TabStrip::mousePressEvent(QMouseEvent* event) {
  const int before = currentIndex();
  QTabBar::mousePressEvent(event);
  if (event->button() == Qt::LeftButton && before >= 0 && tabAt(event->pos()) == before &&
      isTabEnabled(before)) {
    emit Chosen(before + 1);
  }
}

void TabStrip::wheelEvent(QWheelEvent* event) { event->ignore(); }
