#include "connection/polling_window.h"

#include <QCheckBox>
#include <QGridLayout>
#include <QGroupBox>

#include "bus/bus_events.h"
#include "bus/line/bus_control.h"
#include "bus/line/connect.h"
#include "bus/line/line_display.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "core/byte_tables.h"
#include "platform/controls/control.h"
#include "platform/controls/tab_strip.h"
#include "platform/program/program_end.h"

namespace {

constexpr int RowsOfUnits = 31;
constexpr int RowsInFirstFrame = 20;
const char* const UnitColumns[] = {"Address", "DID", "Software Version", "Attemps", "Data Type", "Time"};
constexpr int AttemptsColumn = 3;

// Off, green and red: the pictures 1 to 3 of an indicator.
constexpr Color PictureColors[] = {0xc0c0c0, 0x00c000, 0x0000ff};
const char* const IndicatorCaptions[] = {"Receive on Green ", "DF Identified on Red ", "Polling on Green",
                                         "0262 Identified on Red ", "IsBusActiveTimerOn"};

// What the last frame held, and the label that shows it.
struct FrameField {
  int label;
  const char* caption;
  int (*value)(const Frame&);
};
const FrameField FrameFields[] = {
    {13, "SenderLA", [](const Frame& frame) -> int { return frame.sender; }},
    {16, "Group", [](const Frame& frame) { return frame.group; }},
    {17, "Command", [](const Frame& frame) { return frame.command; }},
    {18, "NumberOfDn", [](const Frame& frame) { return static_cast<int>(frame.data.size()); }},
    {19, "LogData(0)", [](const Frame& frame) { return ByteAt(frame.data, 0); }},
    {20, "ReceiverLA", [](const Frame& frame) -> int { return frame.receiver; }},
    {6, "CheckSum", [](const Frame& frame) { return ByteAt(frame.Bytes().right(1), 0); }},
};

// A button that is clicked by its name; without a handler it does nothing.
QPushButton* Button(const QString& name, const QString& caption, const std::function<void()>& handler = {}) {
  auto* button = Named(name, new QPushButton(caption));
  if (handler) QObject::connect(button, &QPushButton::clicked, button, handler);
  return button;
}

}  // namespace

PollingWindow::PollingWindow() : Window("frmKVSWPoll_Log_Tab") {
  setWindowTitle("Polling and Logging");
  auto* tabs = Named("tabPollMgr", new TabStrip);
  tabs->AddTab("line", "Bus");
  tabs->AddTab("units", "Units");
  QWidget* line = CreateLinePage();
  QWidget* units = CreateUnitPage();
  units->hide();
  connect(tabs, &TabStrip::Chosen, this, [line, units](int tab) {
    line->setVisible(tab == 1);
    units->setVisible(tab == 2);
  });

  auto* all = new QGridLayout(this);
  all->addWidget(tabs, 0, 0);
  all->addWidget(line, 1, 0, Qt::AlignTop);
  all->addWidget(units, 1, 0, Qt::AlignTop);
  all->addWidget(CreateIndicators(), 1, 1, Qt::AlignTop);
  all->setRowStretch(1, 1);
}

QWidget* PollingWindow::CreateLinePage() {
  auto* page = Named("picPollMgr(0)", new QWidget);
  auto* places = new QVBoxLayout(page);
  places->addWidget(cmdTakeBusControl_ = Button("cmdTakeBusControl", "Take Bus Control", &TakeBusControl));
  places->addWidget(cmdRelinquishBusControl_ =
                        Button("cmdRelinquishBusControl", "Relinquish Bus Control", &RelinquishBusControl));
  auto* frame = new QGroupBox("Listen Only Display");
  auto* fields = new QGridLayout(frame);
  for (const FrameField& field : FrameFields) {
    const int row = fields->count() / 2;
    fields->addWidget(new Label(field.caption), row, 0);
    fields->addWidget(Label1_.Add(field.label, new Label), row, 1);
  }
  places->addWidget(frame);
  return page;
}

QWidget* PollingWindow::CreateUnitPage() {
  ControlArray<QCheckBox> chkDisplayArea("chkDisplayArea");
  ControlArray<Label> lblDisplayArea("lblDisplayArea");
  QGridLayout* frames[2];
  for (QGridLayout*& frame : frames) {
    frame = new QGridLayout(new QGroupBox);
    frame->addWidget(new Label("Poll"), 0, 0);
    for (int column = 0; column < 6; ++column)
      frame->addWidget(new Label(UnitColumns[column]), 0, column + 1);
  }
  for (int row = 1; row <= RowsOfUnits; ++row) {
    QGridLayout* frame = frames[row > RowsInFirstFrame];
    frame->addWidget(chkDisplayArea.Add(row, new QCheckBox), row, 0);
    for (int column = 0; column < 6; ++column) {
      auto* cell = new Label(column == AttemptsColumn ? "0" : "X");
      frame->addWidget(lblDisplayArea.Add(RowsOfUnits * column + row, cell), row, column + 1);
    }
  }
  chkDisplayArea.Connect(&QCheckBox::clicked, this, [](int unit) { IdentifyAnew(unit); });

  cmdDATogglePolling_ = Button("cmdDATogglePolling", "Disable Polling", [this] { TogglePolling(); });
  auto* buttons = new QHBoxLayout;
  for (QPushButton* button :
       {Button("cmdDAAutoPoll", "Auto Poll", &AutoPoll), cmdDATogglePolling_,
        Button("cmdUnCheckNoDevice", "Remove  no DeviceID", &RemoveAddressesWithoutType),
        Button("cmdRemovedUnChecked", "Remove UnChecked "),
        Button("cmdConnectToNetwork", "Connect to a  Network"), Button("cmdStopProgram", "Stop Program", [] {
          Disconnect();
          EndProgram();
        })})
    buttons->addWidget(button);

  auto* page = Named("picPollMgr(3)", new QWidget);
  auto* places = new QGridLayout(page);
  places->addWidget(frames[0]->parentWidget(), 0, 0);
  places->addWidget(frames[1]->parentWidget(), 0, 1, Qt::AlignTop);
  places->addLayout(buttons, 1, 0, 1, 2);
  return page;
}

QWidget* PollingWindow::CreateIndicators() {
  auto* frame = new QGroupBox;
  auto* places = new QGridLayout(frame);
  for (int i = 0; i < 5; ++i) {
    Label* indicator = ImageComm_.Add(i, new Label);
    indicator->setFixedSize(14, 14);
    places->addWidget(indicator, i, 0);
    places->addWidget(new Label(IndicatorCaptions[i]), i, 1);
  }
  lblMessagesInLowQueue_ = Named("lblMessagesInLowQueue", new Label("0"));
  lblCheckSumErrors_ = Named("lblCheckSumErrors", new Label("0"));
  places->addWidget(lblMessagesInLowQueue_, 5, 0);
  places->addWidget(new Label("Messages Low Queue"), 5, 1);
  places->addWidget(lblCheckSumErrors_, 6, 0);
  places->addWidget(new Label("Check Sum Errors"), 6, 1);
  return frame;
}

void PollingWindow::OnLoad() {
  connect(&OnBus(), &BusEvents::LineDisplayChanged, this, &PollingWindow::ShowLine);
  connect(&OnBus(), &BusEvents::QueueLevelChanged, this,
          [this](int count) { lblMessagesInLowQueue_->setText(QString::number(count)); });
  ShowLine();
}

void PollingWindow::TogglePolling() {
  SetPolling(!IsPolling());
  cmdDATogglePolling_->setText(IsPolling() ? "Disable Polling" : "Enable Polling");
}

void PollingWindow::ShowLine() {
  const LineDisplay& line = WhatLineShows();
  for (const FrameField& field : FrameFields) {
    Label1_[field.label].setText(line.lastFrame ? QString::number(field.value(*line.lastFrame), 16).toUpper()
                                                : QString());
  }
  for (const auto& [index, indicator] : ImageComm_)
    SetBackColor(indicator, PictureColors[qBound(1, line.indicators[size_t(index)], 3) - 1]);
  lblCheckSumErrors_->setText(QString::number(line.checksumErrors));
  cmdTakeBusControl_->setEnabled(line.canTakeBus);
  cmdRelinquishBusControl_->setEnabled(line.canRelinquishBus);
  cmdDATogglePolling_->setEnabled(line.canTogglePolling);
}
