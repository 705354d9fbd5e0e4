// The controls of the diagnostic window and their places.
#include <QHBoxLayout>
#include <QScreen>
#include <QScrollArea>
#include <QVBoxLayout>

#include "diagnostic/device_picker.h"
#include "diagnostic/diagnostic_window.h"
#include "status/status_header.h"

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
  panels_ = new QStackedWidget;
  lblmsg_ = Named("lblmsg", new Label);
  mnuAction_ = new DropDownButton("mnuAction", "Action");

  // What stands in place of a panel that doesn't apply to the device.
  auto* fraNTCEconomizerDetail = Named("fraNTCEconomizerDetail", new QWidget);
  lblTitle7_ = Named("lblTitle(7)", new Label);
  lblTitle7_->setAlignment(Qt::AlignCenter);
  QFont large = lblTitle7_->font();
  large.setPointSizeF(large.pointSizeF() * 1.4);
  lblTitle7_->setFont(large);
  auto* notice = new QVBoxLayout(fraNTCEconomizerDetail);
  notice->addWidget(lblTitle7_);
  panels_->addWidget(fraNTCEconomizerDetail);
}

void DiagnosticWindow::MakePanels(std::span<const TabRow> tabs) {
  for (const TabRow& row : tabs) {
    UnitInfo_->AddTab(row.key, row.caption);
    if (!row.make) UnitInfo_->SetTabEnabled(UnitInfo_->count(), false);
    tabPanels_.append(row.make ? row.make() : nullptr);
    panels_->addWidget(row.make ? Scrolling(tabPanels_.last()) : new QWidget);
    if (row.make) ConnectPanel(tabPanels_.last());
  }
}

// What a panel says counts while it is the one shown.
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
  resize(QSize(1340, 690).boundedTo(screen()->availableSize()));
}
