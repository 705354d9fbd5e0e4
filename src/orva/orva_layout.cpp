// The controls of the ORVA Parameters tab and their places.
#include <QGridLayout>
#include <QHBoxLayout>
#include <QVBoxLayout>

#include "orva/block_buttons.h"
#include "orva/editor/orva_editor.h"
#include "orva/orva_panel.h"
#include "platform/controls/control.h"
#include "ui/scaled_font.h"
#include "ui/tab_stops.h"

namespace {

const QString UploadCaption = "Upload All Orva Parameters";
constexpr Color DarkRed = 0x0000B0;
constexpr int IndicatorWidth = 5400;  // twips

// The number, the value, its unit and the name.
QList<TabStop> ListColumns() {
  const QString number = " A0.00 ", value = number + "-0000.00", gap = "  ";
  return {{" "}, {value, true}, {value + gap}, {value + gap + "counts" + gap + gap}};
}

}  // namespace

void OrvaPanel::MakeControls() {
  controls_ = new QWidget;
  blockButtons_ = new BlockButtons;
  ORVAList_ = Named("ORVAList", new ListBox);
  ORVAList_->setFont(Scaled(font(), 1.4));
  SetTabStops(ORVAList_, ListColumns());
  editor_ = new OrvaEditor(set_);
  editor_->setFont(Scaled(font(), 1.3));

  cmdUpload_ = Named("cmdORVA(4)", new QPushButton(UploadCaption));
  uploadNote_ = Named("lblscroll(13)",
                      new Label("Modified ORVA parameters must be uploaded to controller  to take effect"));
  uploadNote_->setWordWrap(true);
  SetBold(uploadNote_, true);
  SetForeColor(uploadNote_, DarkRed);

  importedFile_ = Named("fraecon(10)", new QGroupBox("Imported ORVA File"));
  fileName_ = Named("lblscroll(16)", new Label);
  fileName_->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);  // a long name widens nothing
  cmdUploadFile_ = Named("cmdORVA(5)", new QPushButton(UploadCaption));

  indicator_ = Named("fraecon(11)", new QGroupBox("Downloading ORVA parameters"));
  indicator_->setAutoFillBackground(true);
  indicator_->setFixedWidth(PixelsOfTwips(IndicatorWidth));
  ORVAUploadProgress_ = Named("ORVAUploadProgress", new QProgressBar);
  ORVAUploadProgress_->setTextVisible(false);  // it measures time, not blocks
}

void OrvaPanel::PlaceControls() {
  auto* file = new QHBoxLayout(importedFile_);
  file->addWidget(new Label("File :"));
  file->addWidget(fileName_, 1);
  file->addWidget(cmdUploadFile_);
  auto* upload = new QHBoxLayout;
  upload->addWidget(uploadNote_, 1);
  upload->addStretch();
  upload->addWidget(cmdUpload_);

  auto* top = new QHBoxLayout;
  top->addWidget(blockButtons_);
  top->addStretch(1);
  top->addWidget(mnuFileAction_);
  auto* right = new QVBoxLayout;
  right->addWidget(editor_, 1);
  right->addWidget(importedFile_);
  right->addLayout(upload);
  auto* columns = new QHBoxLayout;
  columns->addWidget(ORVAList_, 1);
  columns->addLayout(right, 1);
  auto* all = new QVBoxLayout(controls_);
  all->setContentsMargins({});
  all->addLayout(top);
  all->addLayout(columns, 1);

  (new QVBoxLayout(indicator_))->addWidget(ORVAUploadProgress_);
  auto* layers = new QGridLayout(this);
  layers->setContentsMargins(8, 6, 8, 0);
  layers->addWidget(controls_, 0, 0, 1, 2);
  layers->addWidget(indicator_, 0, 0, Qt::AlignCenter);  // over the list
  for (const int column : {0, 1}) layers->setColumnStretch(column, 1);
  indicator_->hide();
}
