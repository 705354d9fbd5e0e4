#include "ui/window_picture.h"

#include <QPainter>
#include <QStyleOptionTitleBar>
#include <QWidget>

// Not every desktop lets a program see its own frame, so the frame is drawn in the style of the program.
QPixmap CaptureFormImage(QWidget& window) {
  constexpr int Frame = 1;
  const QPixmap content = window.grab();
  const QStyle& style = *window.style();

  QStyleOptionTitleBar caption;
  caption.initFrom(&window);
  caption.text = window.windowTitle();
  caption.icon = window.windowIcon();
  caption.titleBarFlags = window.windowFlags();
  caption.titleBarState = Qt::WindowActive;
  caption.state = QStyle::State_Active | QStyle::State_Enabled;
  caption.subControls =
      QStyle::SC_TitleBarLabel | QStyle::SC_TitleBarSysMenu | QStyle::SC_TitleBarCloseButton;
  const int captionHeight = style.pixelMetric(QStyle::PM_TitleBarHeight, &caption, &window);
  caption.rect = QRect(Frame, Frame, window.width(), captionHeight);

  const QSize whole = window.size() + QSize(2 * Frame, captionHeight + 2 * Frame);
  QPixmap picture(whole * content.devicePixelRatio());
  picture.setDevicePixelRatio(content.devicePixelRatio());
  picture.fill(window.palette().color(QPalette::Dark));
  QPainter painter(&picture);
  style.drawComplexControl(QStyle::CC_TitleBar, &caption, &painter, &window);
  painter.drawPixmap(Frame, Frame + captionHeight, content);
  return picture;
}
