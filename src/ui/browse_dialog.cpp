#include "ui/browse_dialog.h"

#include <QDir>
#include <QGridLayout>
#include <QPushButton>

#include "platform/control.h"
#include "platform/label.h"
#include "platform/message_box.h"
#include "platform/program_files.h"

BrowseDialog::BrowseDialog(const BrowseForm& form, Action action)
    : Window(form.name),
      form_(form),
      action_(std::move(action)),
      Drive1_(Named("Drive1", new ComboBox)),
      Dir1_(Named("Dir1", new ListBox)),
      File1_(Named("File1", new ListBox)),
      txtFilename_(Named(HasTitles() ? "txtFilename" : "txtFileName", new QLineEdit(form.firstName))) {
  setWindowTitle(form.caption);
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
  auto* ok = Named(form.okName, new QPushButton(form.okCaption));
  auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
  LayOut(ok, cancel);

  connect(Drive1_, &ComboBox::Chosen, this, [this](int drive) { ShowFolder(Drive1_->itemText(drive)); });
  connect(Dir1_, &QListWidget::itemActivated, this,
          [this](QListWidgetItem* line) { ShowFolder(folder_ + line->text()); });
  connect(File1_, &ListBox::Chosen, this, [this](int row) {
    txtFilename_->setText(File1_->Line(row).chopped(HasTitles() ? form_.extension.size() : 0));
  });
  connect(ok, &QPushButton::clicked, this, &BrowseDialog::Accept);
  connect(cancel, &QPushButton::clicked, this, [this] { Unload(); });
  SetDefaultButton(ok);
  SetCancelButton(cancel);
}

void BrowseDialog::LayOut(QWidget* ok, QWidget* cancel) {
  auto* grid = new QGridLayout(this);
  if (!HasTitles()) {
    grid->addWidget(Drive1_, 0, 0);
    grid->addWidget(Dir1_, 1, 0);
    grid->addWidget(txtFilename_, 0, 1, 1, 2);
    grid->addWidget(File1_, 1, 1, 1, 2);
    grid->addWidget(ok, 2, 1);
    grid->addWidget(cancel, 2, 2);
    return;
  }
  auto* type = Named("lblFileType", new Label(form_.fileType));
  type->setFrameShape(QFrame::StyledPanel);
  SetBackColor(type, White);
  grid->addWidget(Named("lblTitle(0)", new Label(form_.placeTitle)), 0, 0);
  grid->addWidget(Drive1_, 0, 1);
  grid->addWidget(Dir1_, 1, 0, 1, 2);
  grid->addWidget(File1_, 1, 2);
  grid->addWidget(Named("lblTitle(1)", new Label("File name:")), 2, 0);
  grid->addWidget(txtFilename_, 2, 1);
  grid->addWidget(ok, 2, 2);
  grid->addWidget(Named("lblTitle(2)", new Label("Save as Type:")), 3, 0);
  grid->addWidget(type, 3, 1);
  grid->addWidget(cancel, 3, 2);
}

void BrowseDialog::OnLoad() {
  const QString first = FolderForUser(form_.folder);
  QStringList drives;
  for (const QFileInfo& drive : QDir::drives()) drives.append(drive.absolutePath());
  Drive1_->SetLines(drives);
  for (const QString& drive : drives) {
    if (first.startsWith(drive, Qt::CaseInsensitive)) Silently(Drive1_)->setCurrentText(drive);
  }
  ShowFolder(first);
}

void BrowseDialog::ShowFolder(const QString& path) {
  const QDir folder(path);
  folder_ = folder.canonicalPath();
  if (!folder_.endsWith('/')) folder_ += '/';
  Dir1_->SetLines(folder.entryList(QDir::Dirs | QDir::NoDot, QDir::Name | QDir::IgnoreCase));
  File1_->SetLines(folder.entryList({'*' + form_.extension}, QDir::Files, QDir::Name | QDir::IgnoreCase));
}

void BrowseDialog::Accept() {
  if (txtFilename_->text().isEmpty()) {
    ShowMessage("You need to provide a filename.", form_.errorTitle);
  } else if (action_(folder_ + txtFilename_->text())) {
    Unload();
    return;
  }
  txtFilename_->setFocus();
  txtFilename_->selectAll();
}
