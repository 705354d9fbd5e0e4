#include "kv/manuals_window.h"

#include "kv/documents.h"
#include "kv/manual_entries.h"

namespace kv {

frmKVSWUserManual::frmKVSWUserManual(const Programs& programs)
    : PictureWindow("frmKVSWUserManual", {10785, 7560}) {
  FixSize();
  AddBackground();
  AddEntries();
  AddBottomLine();
  findChild<Label*>("NTCManual(0)")->setCursor(Qt::PointingHandCursor);  // like the versions below it
  for (const QString& name : HiddenEntries(!programs.QNPExePath.isEmpty(), ZVVersion(), QNPVersion()))
    findChild<Label*>(name)->hide();
}

void frmKVSWUserManual::AddEntries() {
  constexpr QPoint ToBullet(-480, -120);
  const QPixmap bullet(":/launcher/bullet.png");
  for (const ManualEntry& entry : ManualEntries()) {
    if (entry.bullet) AddPicture(entry.bullet, bullet, {entry.place + ToBullet, QSize(360, 360)});
    Label* label = entry.box.isValid() ? AddText(entry.name, entry.caption, {entry.place, entry.box})
                                       : AddWords(entry.name, entry.caption, entry.place);
    if (entry.file) OnClick(label, [file = entry.file] { ShellToBrowser(file); });
  }
}

void frmKVSWUserManual::AddBottomLine() {
  Label* download = AddWords("lblDownload", "Download Adobe Acrobat Reader", {1080, 6720});
  QFont underlined = download->font();
  underlined.setUnderline(true);
  download->setFont(underlined);
  SetForeColor(download, Blue);
  OnClick(download, &DownloadUpdate);
  OnClick(AddWords("Quit", "BACK", {10065, 7200}), [this] { Unload(); });
}

}  // namespace kv
