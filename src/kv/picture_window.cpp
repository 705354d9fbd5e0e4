#include "kv/picture_window.h"

namespace kv {

PictureWindow::PictureWindow(const QString& name, QSize size) : Window(name) {
  setWindowTitle(LauncherTitle);
  resize(PixelsOfTwips(size.width()), PixelsOfTwips(size.height()));
}

void PictureWindow::FixSize() {
  setWindowFlags(Qt::Window | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowMinimizeButtonHint |
                 Qt::WindowCloseButtonHint);
  setFixedSize(size());
  SetBackColor(this, Black);
}

void PictureWindow::AddBackground() {
  AddPicture("imgBackground", QPixmap(":/launcher/background.jpg"), {0, 0, 10800, 7575});
}

Label* PictureWindow::AddPicture(const QString& name, const QPixmap& picture, QRect place) {
  auto* label = Named(name, new Label(this));
  label->setPixmap(picture);
  label->setScaledContents(true);  // places grow with the user's letters
  Place(label, place.x(), place.y(), place.width(), place.height());
  return label;
}

Label* PictureWindow::AddText(const QString& name, const QString& text, QRect place, double points) {
  auto* label = Named(name, new Label(text, this));
  QFont letters = font();
  letters.setPointSizeF(points);
  letters.setBold(true);
  letters.setItalic(true);
  label->setFont(letters);
  label->setAlignment(Qt::AlignLeft | Qt::AlignTop);
  SetForeColor(label, Black);
  Place(label, place.x(), place.y(), place.width(), place.height());
  return label;
}

Label* PictureWindow::AddWords(const QString& name, const QString& text, QPoint place, double points) {
  constexpr QSize RoomForSlant(2, 0);  // the last letter leans out of its own width
  Label* label = AddText(name, text, {place, place}, points);
  label->resize(label->sizeHint() + RoomForSlant);
  return label;
}

void PictureWindow::OnClick(Label* label, std::function<void()> handler) {
  label->setCursor(Qt::PointingHandCursor);
  connect(label, &Label::Clicked, this, std::move(handler));
}

}  // namespace kv
