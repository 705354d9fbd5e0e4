#include "ui/unopened/browse_dialog.h"

#include <QGridLayout>
#include <QPushButton>

#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/message_box.h"

BrowseDialog::BrowseDialog(const BrowseForm& form, Action action)
    : Window(form.name),
      form_(form),
      action_(std::move(action)),
      lists_(new FolderLists(this, form.extension)),
      txtFilename_(Named(HasTitles() ? "txtFilename" : "txtFileName", new QLineEdit(form.firstName))) {
  setWindowTitle(form.caption);
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
  auto* ok = Named(form.okName, new QPushButton(form.okCaption));
  auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
  LayOut(ok, cancel);

  connect(lists_, &FolderLists::FileChosen, this, [this](const QString& name) {
    txtFilename_->setText(name.chopped(HasTitles() ? form_.extension.size() : 0));
  });
  connect(ok, &QPushButton::clicked, this, &BrowseDialog::Accept);
  connect(cancel, &QPushButton::clicked, this, [this] { Unload(); });
  SetDefaultButton(ok);
  SetCancelButton(cancel);
}

void BrowseDialog::LayOut(QWidget* ok, QWidget* cancel) {
  auto* grid = new QGridLayout(this);
  if (!HasTitles()) {
    grid->addWidget(lists_->Drive1, 0, 0);
    grid->addWidget(lists_->Dir1, 1, 0);
    grid->addWidget(txtFilename_, 0, 1, 1, 2);
    grid->addWidget(lists_->File1, 1, 1, 1, 2);
    grid->addWidget(ok, 2, 1);
    grid->addWidget(cancel, 2, 2);
    return;
  }
  auto* type = Named("lblFileType", new Label(form_.fileType));
  type->setFrameShape(QFrame::StyledPanel);
  SetBackColor(type, White);
  grid->addWidget(Named("lblTitle(0)", new Label(form_.placeTitle)), 0, 0);
  grid->addWidget(lists_->Drive1, 0, 1);
  grid->addWidget(lists_->Dir1, 1, 0, 1, 2);
  grid->addWidget(lists_->File1, 1, 2);
  grid->addWidget(Named("lblTitle(1)", new Label("File name:")), 2, 0);
  grid->addWidget(txtFilename_, 2, 1);
  grid->addWidget(ok, 2, 2);
  grid->addWidget(Named("lblTitle(2)", new Label("Save as Type:")), 3, 0);
  grid->addWidget(type, 3, 1);
  grid->addWidget(cancel, 3, 2);
}

void BrowseDialog::OnLoad() { lists_->BeginIn(form_.folder); }

void BrowseDialog::Accept() {
  if (txtFilename_->text().isEmpty()) {
    ShowMessage("You need to provide a filename.", form_.errorTitle);
  } else if (action_(lists_->Folder() + txtFilename_->text())) {
    Unload();
    return;
  }
  txtFilename_->setFocus();
  txtFilename_->selectAll();
}
