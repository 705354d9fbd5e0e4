// The controls of the diagnostic window and their places.
#include <QHBoxLayout>
#include <QScreen>
#include <QScrollArea>
#include <QVBoxLayout>

#include "diagnostic/device_picker.h"
#include "diagnostic/diagnostic_window.h"
#include "status/header/status_header.h"

namespace {

constexpr int PanelsLeft = 2880;  // twips
constexpr int Margin = 6;

// With large letters or on a small screen a panel scrolls, and the window stays on the screen.
QWidget* Scrolling(QWidget* panel) {
  auto* room = new QScrollArea;
  room->setFrameShape(QFrame::NoFrame);
  room->setWidgetResizable(true);
  room->setWidget(panel);
  return room;
}

}  // namespace

void DiagnosticWindow::MakeControls() {
  picker_ = new DevicePicker;
  header_ = new StatusHeader;
  UnitInfo_ = Named("UnitInfo", new TabStrip);
  for (const TabRow& row : tabs_) UnitInfo_->AddTab(row.key, row.caption);
  panels_ = new QStackedWidget;
  lblmsg_ = Named("lblmsg", new Label);
  mnuAction_ = new DropDownButton("mnuAction", "Action");

  // What stands in place of a panel that doesn't apply to the device.
  auto* fraNTCEconomizerDetail = Named("fraNTCEconomizerDetail", new QWidget);
  lblTitle7_ = Named("lblTitle(7)", new Label);
  lblTitle7_->setAlignment(Qt::AlignCenter);
  lblTitle7_->setWordWrap(true);
  QFont large = lblTitle7_->font();
  large.setPointSizeF(large.pointSizeF() * 1.4);
  lblTitle7_->setFont(large);
  auto* notice = new QVBoxLayout(fraNTCEconomizerDetail);
  notice->addWidget(lblTitle7_);
  panels_->addWidget(fraNTCEconomizerDetail);
}

DevicePanel* DiagnosticWindow::PanelOf(int tab) {
  DevicePanel*& panel = tabPanels_[tab];
  if (panel) return panel;
  panel = tabs_[tab - 1].make();
  panels_->addWidget(Scrolling(panel));
  ConnectPanel(panel);
  panel->PlacedIn(*this);
  return panel;
}

// What a panel says counts from its entry until it has been left.
void DiagnosticWindow::ConnectPanel(DevicePanel* panel) {
  connect(panel, &DevicePanel::Said, this, [this, panel](const QString& text) {
    if (panel == panel_) Say(text);
  });
  connect(panel, &DevicePanel::Waiting, this, [this, panel](bool waiting) {
    if (!waiting) {
      replyWait_.End(panel);
    } else if (panel == panel_) {
      replyWait_.Begin(panel);
    }
  });
  connect(panel, &DevicePanel::HourglassKept, this, [this, panel](bool kept) {
    if (panel == panel_) hourglassKept_ = kept;
    UpdateCommands();
  });
  connect(panel, &DevicePanel::CommandsChanged, this, &DiagnosticWindow::UpdateCommands);
  connect(panel, &DevicePanel::OwnWindowOpened, this, &DiagnosticWindow::HideBehind);
}

void DiagnosticWindow::PlaceControls() {
  // The panels keep their place unless the user's letters are so large that the tree needs more.
  picker_->setFixedWidth(std::max(PixelsOfTwips(PanelsLeft) - 2 * Margin, picker_->WidthOfLongestNode()));

  auto* head = new QHBoxLayout;
  head->addWidget(header_, 1);
  head->addWidget(mnuAction_, 0, Qt::AlignTop);
  auto* device = new QVBoxLayout;
  device->setSpacing(Margin);
  device->addLayout(head);
  device->addWidget(UnitInfo_);
  device->addWidget(panels_, 1);

  auto* columns = new QHBoxLayout;
  columns->setSpacing(Margin);
  columns->addWidget(picker_);
  columns->addLayout(device, 1);
  auto* whole = new QVBoxLayout(this);
  whole->setContentsMargins(Margin, Margin, Margin, Margin);
  whole->setSpacing(Margin);
  whole->setMenuBar(findChild<QWidget*>("menuBar"));
  whole->addLayout(columns, 1);
  whole->addWidget(lblmsg_);

  // Only the desktop knows how large its frame is. With too little room for it, the message line would lie
  // below the screen's edge or the desktop's panel.
  constexpr QSize Wanted(1340, 690), RoomForFrame(8, 64);
  const QSize free = screen()->availableSize();
  resize(Wanted.boundedTo(free));
  if (!QRect({}, free).contains(QRect({}, Wanted + RoomForFrame))) setWindowState(Qt::WindowMaximized);
}
