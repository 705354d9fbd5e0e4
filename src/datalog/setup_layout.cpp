// The controls of the logging set-up window and their places.
#include <QDir>
#include <QGridLayout>
#include <QPushButton>
#include <QShortcut>

#include "datalog/setup_window.h"
#include "platform/controls/control.h"

namespace {

struct DataFrame {
  DataGroup group;
  const char *name, *title, *boxes, *selectAll;
};
constexpr DataFrame DataFrames[] = {
    {DataGroup::Controller, "fraDlogData", "Controller Data", "chkData", "cmdSelectall"},
    {DataGroup::Zone, "fradlogzonedata", "Zone Data", "chkZoneData", "cmdzonedataselect"},
    {DataGroup::BC, "fradlogbcdata", "BC Data", "chkBCData", "cmdbcdataselectall"},
};

const QStringList UnitNames = {"seconds", "minutes", "hours", "days", "weeks"};
constexpr int UnitsOffered = 4;

QGroupBox* Framed(const QString& title, const QList<QWidget*>& controls) {
  auto* frame = new QGroupBox(title);
  auto* lines = new QVBoxLayout(frame);
  for (QWidget* control : controls) lines->addWidget(control);
  return frame;
}

Label* ShownAsBox(Label* label) {
  label->setFrameShape(QFrame::StyledPanel);
  return label;
}

}  // namespace

void LogSetupWindow::MakeControls() {
  lstUnitInfo_ = Named("lstUnitInfo", new ListBox);
  lstUnitInfo_->setFixedWidth(PixelsOfTwips(2100));
  auto* places = new QGridLayout(this);
  places->addWidget(Framed("Controller", {lstUnitInfo_}), 0, 0, 3, 1);
  places->addWidget(MakeDataFrames(), 0, 1, 3, 1);
  places->addWidget(MakeTimes(), 0, 2, 1, 3);
  places->addWidget(MakeDestination(), 1, 2, 1, 3);

  lblFileSize_ = Named("lblFileSize", new Label);
  auto* start = Named("cmdstartlogging", new QPushButton("Start Logging"));
  auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
  cancel->setFocusPolicy(Qt::TabFocus);  // a click leaves no box, so no wrong number holds it up
  places->addWidget(Framed("Size of Logfile", {lblFileSize_}), 2, 2);
  places->addWidget(start, 2, 3, Qt::AlignBottom);
  places->addWidget(cancel, 2, 4, Qt::AlignBottom);
  places->setColumnStretch(2, 1);
  places->setRowStretch(1, 1);

  connect(start, &QPushButton::clicked, this, &LogSetupWindow::StartLogging);
  connect(cancel, &QPushButton::clicked, this, &Window::Unload);
  SetCancelButton(cancel);
  auto* leave = new QShortcut(QKeySequence("Ctrl+Alt+F9"), findChild<QWidget*>("cmdSelectall"));
  leave->setContext(Qt::WidgetShortcut);
  connect(leave, &QShortcut::activated, this, &Window::Unload);
}

QWidget* LogSetupWindow::MakeDataFrames() {
  dataFrames_ = new QStackedWidget;
  for (const DataFrame& row : DataFrames) {
    auto* frame = Named(row.name, new QGroupBox(row.title));
    auto* lines = new QVBoxLayout(frame);
    lines->setSpacing(4);
    auto* selectAll = Named(row.selectAll, new QPushButton("Select All"));
    for (const DataItem* item : AllDataItems()) {
      if (item->group != row.group) continue;
      auto* box = Named(QString("%1(%2)").arg(row.boxes).arg(item->box), new QCheckBox(item->caption));
      connect(selectAll, &QPushButton::clicked, box, [box] { box->setChecked(true); });
      lines->addWidget(box);
      itemBoxes_[item] = box;
    }
    lines->addStretch();
    lines->addWidget(selectAll);
    dataFrames_->addWidget(frame);
  }
  return dataFrames_;
}

QWidget* LogSetupWindow::MakeTimes() {
  auto* frame = new QGroupBox("Interval / Period");
  auto* places = new QHBoxLayout(frame);
  const auto add = [&](DurationBoxes& boxes, const QString& name, const QString& count) {
    boxes.count = Named("txt" + name + "No", new QLineEdit(count));
    boxes.count->setFixedWidth(PixelsOfTwips(750));
    boxes.unit = Named("cbo" + name + "Unit", new ComboBox);
    boxes.unit->SetLines(UnitNames.mid(static_cast<int>(boxes.firstUnit), UnitsOffered));
    boxes.SetUnit(boxes.firstUnit);
    places->addWidget(new Label("Logging " + name + ":"));
    places->addWidget(boxes.count);
    places->addWidget(boxes.unit);
  };
  add(interval_, "Interval", "30");
  places->addSpacing(16);
  places->addStretch();
  add(period_, "Period", "1");
  start_ = new StartBoxes;
  return Framed("Times", {frame, start_});
}

QWidget* LogSetupWindow::MakeDestination() {
  folders_ = new FolderLists(this, ".txt");
  txtFilename_ = Named("txtFilename", new QLineEdit);
  auto* folder = Named("lblFolder", ShownAsBox(new Label));
  folder->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
  folder->setAlignment(Qt::AlignRight | Qt::AlignVCenter);  // of a long path, the end tells most
  connect(folders_, &FolderLists::FolderShown, folder, [folder](const QString& path) {
    folder->setText(QDir::toNativeSeparators(path));
    SetToolTip(folder, folder->text());
  });
  connect(folders_, &FolderLists::FileChosen, txtFilename_, &QLineEdit::setText);

  auto* lists = new QHBoxLayout;
  for (ListBox* list : {folders_->Dir1, folders_->File1}) {
    list->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Ignored);
    list->setMinimumHeight(PixelsOfTwips(1100));
    lists->addWidget(list);
  }
  auto* frame = new QGroupBox("Destination Logfile");
  auto* places = new QGridLayout(frame);
  places->addWidget(folders_->Drive1, 0, 0);
  places->addWidget(folder, 0, 1, 1, 3);
  places->addLayout(lists, 1, 0, 1, 4);
  places->addWidget(new Label("File name:"), 2, 0);
  places->addWidget(txtFilename_, 2, 1);
  places->addWidget(new Label("Save as Type:"), 2, 2);
  places->addWidget(ShownAsBox(new Label("Text File (*.txt)")), 2, 3);
  places->setRowStretch(1, 1);
  return frame;
}
