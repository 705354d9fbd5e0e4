#include "ui/folder_lists.h"

#include <QDir>

#include "platform/controls/control.h"
#include "platform/files/program_files.h"

FolderLists::FolderLists(QObject* window, const QString& extension)
    : QObject(window),
      Drive1(Named("Drive1", new ComboBox)),
      Dir1(Named("Dir1", new ListBox)),
      File1(Named("File1", new ListBox)),
      extension_(extension) {
  connect(Drive1, &ComboBox::Chosen, this, [this](int drive) { ShowFolder(Drive1->itemText(drive)); });
  connect(Dir1, &QListWidget::itemActivated, this,
          [this](QListWidgetItem* line) { ShowFolder(folder_ + line->text()); });
  connect(File1, &ListBox::Chosen, this, [this](int row) { emit FileChosen(File1->Line(row)); });
}

void FolderLists::BeginIn(const QString& name) {
  folder_ = FolderForUser(name) + '/';
  QStringList drives;
  for (const QFileInfo& drive : QDir::drives()) drives.append(drive.absolutePath());
  Drive1->SetLines(drives);
  for (const QString& drive : drives) {
    if (folder_.startsWith(drive, Qt::CaseInsensitive)) Silently(Drive1)->setCurrentText(drive);
  }
  ShowFolder(folder_);
}

void FolderLists::ShowFolder(const QString& path) {
  const QDir folder(path);
  if (!folder.isReadable()) return;
  folder_ = folder.canonicalPath();
  if (!folder_.endsWith('/')) folder_ += '/';
  Dir1->SetLines(folder.entryList(QDir::Dirs | QDir::NoDot, QDir::Name | QDir::IgnoreCase));
  File1->SetLines(folder.entryList({'*' + extension_}, QDir::Files, QDir::Name | QDir::IgnoreCase));
  emit FolderShown(folder_);
}
