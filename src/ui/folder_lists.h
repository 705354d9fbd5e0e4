// A list of drives, one of folders and one of files, which follow each other. The window places them.
#pragma once

#include "platform/controls/lists.h"

class FolderLists : public QObject {
  Q_OBJECT

 public:
  FolderLists(QObject* window, const QString& extension);  // of the files that are listed

  // Begins in the folder with that name below the user's folder; there is one afterwards.
  void BeginIn(const QString& name);
  QString Folder() const { return folder_; }  // with a separator at its end

  ComboBox* const Drive1;
  ListBox* const Dir1;
  ListBox* const File1;

 signals:
  void FolderShown(const QString& path);
  void FileChosen(const QString& name);

 private:
  void ShowFolder(const QString& path);  // one that can't be read changes nothing

  const QString extension_;
  QString folder_;
};
