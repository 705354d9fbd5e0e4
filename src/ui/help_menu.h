// The Help menu of the large windows, and how a document is opened.
#pragma once

#include <QMenuBar>

#include "platform/controls/menu.h"

// A manual or a web page, by its path or address. Tells the user when no viewer can show it, and gives false.
bool ShellToBrowser(const QString& document);

// One of the files in "UserManuals".
bool OpenManual(const QString& file);

enum class HelpMenuOf {
  NetworkView,
  Diagnostic,
  Setup,  // of a building controller or a zone link
};

// An "about" that isn't there leaves its line disabled.
QMenu* AddHelpMenu(QMenuBar* bar, HelpMenuOf window, const std::function<void()>& about);
