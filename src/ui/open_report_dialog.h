// Chooses a saved report by drive, folder and file. No menu opens it: the File menus use the system's own
// file dialog.
#pragma once

#include <QLineEdit>

#include "platform/lists.h"
#include "platform/window.h"

class frmZVOpenReportInNotepad : public Window {
  Q_OBJECT

 public:
  frmZVOpenReportInNotepad();

 protected:
  void OnLoad() override;

 private:
  void ShowFolder(const QString& path);
  void Open();

  QString folder_;
  ComboBox* Drive1_;
  ListBox* Dir1_;
  ListBox* File1_;
  QLineEdit* txtFilename_;
};
