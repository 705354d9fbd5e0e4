// The look that the launcher's windows share: bold italic words and small pictures over one large picture.
#pragma once

#include <QPixmap>
#include <functional>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/window.h"

namespace kv {

inline constexpr char LauncherTitle[] = "Korvel Software";

// Places and sizes are in twips. What is added later lies over what was added before.
class PictureWindow : public Window {
 protected:
  PictureWindow(const QString& name, QSize size);

  void FixSize();
  void AddBackground();  // the band with the family's name, and pale rings below it
  Label* AddPicture(const QString& name, const QPixmap& picture, QRect place);
  Label* AddText(const QString& name, const QString& text, QRect place, double points = 9.75);
  // On one line, and as large as its text.
  Label* AddWords(const QString& name, const QString& text, QPoint place, double points = 9.75);
  // The label shows the pointing hand from now on.
  void OnClick(Label* label, std::function<void()> handler);
};

}  // namespace kv
