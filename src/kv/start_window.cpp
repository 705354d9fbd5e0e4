#include "kv/start_window.h"

#include <QDir>

#include "platform/files/program_files.h"
#include "platform/message_box.h"
#include "platform/program/start_program.h"

namespace kv {

// A button, and the words to the left of it.
struct frmKVSWSplash::Offer {
  QString name;
  QString caption;
  QRect captionPlace;
  QPoint buttonPlace;
  std::function<void()> click;
  bool shown = true;
};

frmKVSWSplash::frmKVSWSplash(const Programs& programs)
    : PictureWindow(Name, {10770, 7560}), programs_(programs) {
  FixSize();
  const QPixmap picture(FileToRead("SCREEN_2BUTTONS.jpg"));
  AddPicture("imgStartup", picture, {0, 0, 10815, 7575});
  const Color letters = picture.isNull() ? White : Black;  // without the picture the ground is black

  const QString tool = ShownVersion(ZVVersion());
  const QString sibling = ShownVersion(QNPVersion());
  const bool hasSibling = !programs.QNPExePath.isEmpty() && !sibling.isEmpty();
  // clang-format off
  const Offer offers[] = {
      {"UserManual", "Manuals", {2280, 2280, 1245, 240}, {3615, 2190}, [this] { ShowManuals(); }},
      {"ZV", "Zelvo  v" + tool, {840, 3105, 2085, 480}, {3000, 3210}, [this] { Start(programs_.ZVExePath); }},
      {"QNP", "Quennet Software v" + sibling, {600, 4440, 2145, 480}, {2835, 4515},
       [this] { Start(programs_.QNPExePath); }, hasSibling},
  };
  // clang-format on
  for (const Offer& offer : offers) AddOffer(offer, letters);

  Label* quit = AddWords("Quit", "EXIT", {10185, 7200});
  SetForeColor(quit, letters);
  OnClick(quit, [this] { Unload(); });
}

void frmKVSWSplash::AddOffer(const Offer& offer, Color letters) {
  Label* caption = AddText(offer.name, offer.caption, offer.captionPlace);
  caption->setAlignment(Qt::AlignRight | Qt::AlignBottom);
  caption->setWordWrap(true);
  SetForeColor(caption, letters);
  Label* button = AddPicture("img" + offer.name + "Button", QPixmap(":/launcher/button.png"),
                             {offer.buttonPlace, QSize(480, 510)});
  OnClick(button, offer.click);
  for (Label* part : {caption, button}) part->setVisible(offer.shown);
}

void frmKVSWSplash::Start(const QString& path) {
  if (StartProgram(path)) {
    Unload();
  } else {
    ShowMessage(QDir::toNativeSeparators(path) + " could not be started.", LauncherTitle, MessageIcon::Error);
  }
}

void frmKVSWSplash::ShowManuals() {
  frmKVSWUserManual& manuals = manuals_.Open(programs_);
  connect(&manuals, &Window::Unloaded, this, &Window::Present);
  manuals.Present();
  hide();
}

}  // namespace kv
