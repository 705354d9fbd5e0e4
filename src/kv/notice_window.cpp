#include "kv/notice_window.h"

#include <QPushButton>

namespace kv {

frmFTCWarning::frmFTCWarning(std::function<void()> openStartWindow)
    : PictureWindow("frmFTCWarning", {10740, 7545}) {
  AddBackground();
  SetForeColor(AddWords("FTC", "FTC Version", {240, 150}, 12), White);
  Label* warning = AddText(
      "lblFTCWarning", "This FTC version of the software is for internal use only and not for distribution.",
      {4800, 2040, 5175, 2295}, 20.25);
  warning->setAlignment(Qt::AlignHCenter | Qt::AlignTop);
  warning->setWordWrap(true);

  auto* start = Named("cmdStart", new QPushButton("Start Korvel Software", this));
  QFont letters = font();
  letters.setPointSizeF(15.75);
  letters.setBold(true);
  start->setFont(letters);
  Place(start, 4920, 4440, 5175, 735);
  start->setFocus();
  connect(start, &QPushButton::clicked, this, [this, open = std::move(openStartWindow)] {
    open();
    Unload();
  });
}

}  // namespace kv
