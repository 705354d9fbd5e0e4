#include "kv/documents.h"

#include "platform/files/program_files.h"
#include "platform/links/internet.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "platform/registry/settings.h"

namespace kv {

void ShellToBrowser(const QString& file) {
  const QString path = FileToRead("UserManuals/" + file);
  if (!path.isEmpty() && OpenDocument(path)) return;
  ShowMessage(
      "Unable to run the Adobe Acrobat Reader.\n"
      "It can be installed from the  \\Acrobat folder on the Korvel installation CD.",
      "Viewer Unavailable");
}

void DownloadUpdate() {
  if (RequireInternet())
    OpenDocument(ReadSetting("KV/ReaderDownloadPage", "https://get.adobe.com/reader/").toString());
}

}  // namespace kv
