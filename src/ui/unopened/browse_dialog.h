// Chooses a file by drive, folder and name, and hands its path to an action.
#pragma once

#include <QLineEdit>

#include "platform/window.h"
#include "ui/folder_lists.h"

struct BrowseForm {
  QString name, caption;
  QString errorTitle;
  QString folder = {};  // the first one, below the user's
  QString extension = {};
  QString okName = "cmdOk", okCaption = "OK";
  QString firstName = {};  // in the name box
  // A form with these has titles beside its controls, and its name box holds names without the extension.
  QString placeTitle = {}, fileType = {};
};

class BrowseDialog : public Window {
  Q_OBJECT

 public:
  // Gets the folder and the name as it was typed. False keeps the dialog open, for another name.
  using Action = std::function<bool(const QString& path)>;
  BrowseDialog(const BrowseForm& form, Action action);

 protected:
  void OnLoad() override;

 private:
  bool HasTitles() const { return !form_.placeTitle.isEmpty(); }
  void LayOut(QWidget* ok, QWidget* cancel);
  void Accept();

  const BrowseForm form_;
  const Action action_;
  FolderLists* lists_;
  QLineEdit* txtFilename_;
};
