#include "ui/open_report_dialog.h"

#include <QDir>
#include <QGridLayout>
#include <QPushButton>
#include <QScreen>

#include "platform/control.h"
#include "platform/label.h"
#include "platform/message_box.h"
#include "platform/open_document.h"
#include "platform/program_files.h"
#include "ui/report.h"

namespace {

const QString Extension = ".txt";

}  // namespace

frmZVOpenReportInNotepad::frmZVOpenReportInNotepad()
    : Window("frmZVOpenReportInNotepad"),
      Drive1_(Named("Drive1", new ComboBox)),
      Dir1_(Named("Dir1", new ListBox)),
      File1_(Named("File1", new ListBox)),
      txtFilename_(Named("txtFilename", new QLineEdit)) {
  setWindowTitle("Open Report to Notepad");
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
  auto* ok = Named("cmdOk", new QPushButton("OK"));
  auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
  auto* type = Named("lblFileType", new Label("Text File (*.txt)"));
  type->setFrameShape(QFrame::StyledPanel);
  SetBackColor(type, White);

  auto* grid = new QGridLayout(this);
  grid->addWidget(Named("lblTitle(0)", new Label("Open from:")), 0, 0);
  grid->addWidget(Drive1_, 0, 1);
  grid->addWidget(Dir1_, 1, 0, 1, 2);
  grid->addWidget(File1_, 1, 2);
  grid->addWidget(Named("lblTitle(1)", new Label("File name:")), 2, 0);
  grid->addWidget(txtFilename_, 2, 1);
  grid->addWidget(ok, 2, 2);
  grid->addWidget(Named("lblTitle(2)", new Label("Save as Type:")), 3, 0);
  grid->addWidget(type, 3, 1);
  grid->addWidget(cancel, 3, 2);

  connect(Drive1_, &ComboBox::Chosen, this, [this](int drive) { ShowFolder(Drive1_->itemText(drive)); });
  connect(Dir1_, &QListWidget::itemActivated, this,
          [this](QListWidgetItem* line) { ShowFolder(folder_ + '/' + line->text()); });
  connect(File1_, &ListBox::Chosen, this,
          [this](int row) { txtFilename_->setText(File1_->Line(row).chopped(Extension.size())); });
  connect(ok, &QPushButton::clicked, this, &frmZVOpenReportInNotepad::Open);
  connect(cancel, &QPushButton::clicked, this, [this] { Unload(); });
  SetDefaultButton(ok);
  SetCancelButton(cancel);
}

void frmZVOpenReportInNotepad::OnLoad() {
  const QString reports = QFileInfo(FileToWrite(ReportFolder + "/x")).path();  // there is one afterwards
  QStringList drives;
  for (const QFileInfo& drive : QDir::drives()) drives.append(drive.absolutePath());
  Drive1_->SetLines(drives);
  for (const QString& drive : drives) {
    if (reports.startsWith(drive, Qt::CaseInsensitive)) Silently(Drive1_)->setCurrentText(drive);
  }
  ShowFolder(reports);
  move(screen()->geometry().center() - rect().center());
}

void frmZVOpenReportInNotepad::ShowFolder(const QString& path) {
  const QDir folder(path);
  folder_ = folder.canonicalPath();
  Dir1_->SetLines(folder.entryList(QDir::Dirs | QDir::NoDot, QDir::Name | QDir::IgnoreCase));
  File1_->SetLines(folder.entryList({'*' + Extension}, QDir::Files, QDir::Name | QDir::IgnoreCase));
}

void frmZVOpenReportInNotepad::Open() {
  const QString title = "Open Report Error";
  if (txtFilename_->text().isEmpty()) {
    ShowMessage("You need to provide a filename.", title);
    txtFilename_->setFocus();
    return;
  }
  const QString path = folder_ + '/' + txtFilename_->text() + Extension;
  if (OpenTextFile(path)) {
    Unload();
  } else {
    ShowMessage(path + " could not be opened.", title, MessageIcon::Error);
  }
}
