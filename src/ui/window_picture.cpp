#include "ui/window_picture.h"

#include <QBuffer>
#include <QPainter>
#include <QStyleOptionTitleBar>
#include <QWidget>

#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/low_screen.h"
#include "platform/message_box.h"
#include "ui/report.h"

// Not every desktop lets a program see its own frame, so the frame is drawn in the style of the program.
QPixmap CaptureFormImage(QWidget& window) {
  constexpr int Frame = 1;
  QWidget& controls = Contents(window);
  const QPixmap content = controls.grab();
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
  caption.rect = QRect(Frame, Frame, controls.width(), captionHeight);

  const QSize whole = controls.size() + QSize(2 * Frame, captionHeight + 2 * Frame);
  QPixmap picture(whole * content.devicePixelRatio());
  picture.setDevicePixelRatio(content.devicePixelRatio());
  picture.fill(window.palette().color(QPalette::Dark));
  QPainter painter(&picture);
  style.drawComplexControl(QStyle::CC_TitleBar, &caption, &painter, &window);
  painter.drawPixmap(Frame, Frame + captionHeight, content);
  return picture;
}

void PrintWindow(QWidget& window) { PrintOrSay(CaptureFormImage(window)); }

void SaveWindowAs(QWidget& window) {
  const QPixmap picture = CaptureFormImage(window);  // as it is now: it may change behind the dialog
  const QString path =
      AskSaveFile(ReportDialogTitle, FolderForUser(ReportFolder) + '/', "All bitmap files (*.bmp)", "bmp");
  if (path.isEmpty()) return;
  QBuffer bitmap;
  if (picture.save(&bitmap, "BMP") && WriteFile(path, bitmap.data())) {
    ShowMessage(path + " is saved.", SavedTitle);
  } else {
    SayNotSaved(path, SavedTitle);
  }
}
