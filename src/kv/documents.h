// What the list of manuals hands to other programs.
#pragma once

#include <QString>

namespace kv {

// Opens a file of "UserManuals". Tells the user when it is missing or no viewer shows it.
void ShellToBrowser(const QString& file);

// Opens the page where a viewer can be had. Its address is the setting "KV/ReaderDownloadPage".
void DownloadUpdate();

}  // namespace kv
