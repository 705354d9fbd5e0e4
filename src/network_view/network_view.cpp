#include "network_view/network_view.h"

#include <QGroupBox>
#include <QMenuBar>
#include <QScreen>
#include <QScrollBar>

#include "bus/line/connect.h"
#include "bus/polling/polling.h"
#include "core/shared_state.h"
#include "network_view/found_units.h"
#include "network_view/unit_status_report.h"
#include "network_view/zone_descriptions.h"
#include "platform/message_box.h"
#include "ui/about_box.h"
#include "ui/help_menu.h"

namespace {

// What surrounds the places that are given for the controls: the frame, the caption and the menu bar.
constexpr int FrameWidth = 240, FrameHeight = 810;
constexpr int FullWidth = 15750, FullHeight = 9870;
constexpr int MessageHeight = 975, LogoWidth = 1620, LogoHeight = 825;

const QString WaitText = "Please wait for the polling to finish before you view status.";
const QString ClickText = "Click the HVAC unit/controller to view status.";
const QString NoDeviceText =
    "No HVAC unit/controller found in the network. Please check your modem or serial port connection, and "
    "reconnect to poll as a new network.";

bool IsEmptyNetwork() { return std::find(UnitPresent.begin(), UnitPresent.end(), true) == UnitPresent.end(); }

}  // namespace

NetworkView::NetworkView() : Window("frmZVNetwork"), menuBar_(new QMenuBar(this)) {
  setFont(QFont("Arial", 8));
  setStyleSheet("#frmZVNetwork { background: white }");

  GridCtl_ = Named("GridCtl", new Grid(this));
  GridCtl_->setFont(QFont("Arial", 9));
  GridCtl_->SetColumns(DeviceColumns());
  connect(GridCtl_, &Grid::CellClicked, this, &NetworkView::OpenDevice);

  frmMsg_ = Named("frmMsg", new QGroupBox("Status", this));
  frmMsg_->setStyleSheet("#frmMsg { font: bold 9.75pt Arial }");
  lblmsg_ = Named("lblmsg", new Label(frmMsg_));
  SetBold(lblmsg_, true);
  lblmsg_->setWordWrap(true);

  imgLogo_ = Named("imgLogo", new Label(this));
  imgLogo_->setPixmap(
      QPixmap(":/zv.png").scaledToHeight(PixelsOfTwips(LogoHeight), Qt::SmoothTransformation));
  imgLogo_->setAlignment(Qt::AlignCenter);
  MakeMenus();
}

void NetworkView::OnLoad() {
  DeviceAlarmFlag.ForgetAll();
  LoadZoneDescriptions();
  ShowNetworkName();
  lblmsg_->setText(WaitText + '\n' + ClickText);
  const QSize free = screen()->availableSize();
  const int width = std::min(FullWidth, TwipsOfPixels(free.width()));
  const int height = std::min(FullHeight, TwipsOfPixels(free.height()));
  resize(PixelsOfTwips(width - FrameWidth),
         PixelsOfTwips(height - FrameHeight) + menuBar_->sizeHint().height());
  tmrRefresh1_.SetEnabled(true);
}

void NetworkView::ShowNetworkName() { setWindowTitle("Zelvo - " + NetworkName); }

// The program ends with this window, whatever closes it.
bool NetworkView::OnUnload() {
  tmrRefresh1_.SetEnabled(false);
  tmrRefresh2_.SetEnabled(false);
  if (PollingFinished_) StorePollList();
  setCursor(Qt::WaitCursor);
  setEnabled(false);  // a silent device can make it take some seconds
  ShutDownProgram();
  return true;
}

void NetworkView::resizeEvent(QResizeEvent*) {
  menuBar_->setGeometry(0, 0, width(), menuBar_->sizeHint().height());
  const int top = TwipsOfPixels(menuBar_->height());
  const int fullWidth = TwipsOfPixels(width()) + FrameWidth;
  const int fullHeight = TwipsOfPixels(height()) - top + FrameHeight;

  const int messageTop = fullHeight - 1000 - MessageHeight;
  const int messageWidth = fullWidth - 500 - LogoWidth;
  if (messageTop < 0 || messageWidth < 0) return;  // too small for any place
  Place(frmMsg_, 100, top + messageTop, messageWidth, MessageHeight);
  Place(lblmsg_, 120, 300, messageWidth - 240, MessageHeight - 360);
  Place(imgLogo_, 100 + messageWidth + 100, top + messageTop, LogoWidth, MessageHeight);
  Place(GridCtl_, 120, top + 120, fullWidth - 400, fullHeight - 2400);
  FillWithStatusColumn();
}

// The last column takes what the others leave, also to the scroll bar: its texts are the longest. On a small
// screen the numbers move together, and then the descriptions make way for it.
void NetworkView::FillWithStatusColumn() {
  using namespace DeviceColumn;
  constexpr int LeastDescription = 450, LeastStatus = 1500;
  const int whole =
      GridCtl_->width() - GridCtl_->verticalScrollBar()->sizeHint().width() - 2 * GridCtl_->frameWidth();
  for (const ColumnSpacing spacing : {ColumnSpacing::Usual, ColumnSpacing::Narrow}) {
    const QList<Grid::Column> columns = DeviceColumns(spacing);
    int room = whole;
    for (int column = 0; column < Status; ++column) {
      if (column == Description) continue;
      GridCtl_->setColumnWidth(column, PixelsOfTwips(columns[column].width));
      room -= GridCtl_->columnWidth(column);
    }
    const int wanted = PixelsOfTwips(columns[Description].width), least = PixelsOfTwips(LeastStatus);
    const int description = std::clamp(room - least, PixelsOfTwips(LeastDescription), wanted);
    GridCtl_->setColumnWidth(Description, description);
    GridCtl_->setColumnWidth(Status, std::max(least, room - description));
    if (description == wanted) break;
  }
}

void NetworkView::ShowRows(GridFill fill) {
  rows_.clear();
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) rows_ += DeviceRows(unit, fill);
  QList<GridRow> cells;
  for (const DeviceRow& row : rows_) cells.append(row.cells);
  GridCtl_->SetRows(cells);
}

void NetworkView::OnFirstFillTick() {
  ShowRows(GridFill::First);
  if (firstFill_.IsComplete()) {
    EndPolling();
  } else {
    setCursor(Qt::BusyCursor);
  }
}

void NetworkView::EndPolling() {
  tmrRefresh1_.SetEnabled(false);
  PollingFinished_ = true;
  {
    const BusyLock lock(BusBusy);
    alarmWatch_.Look();
  }
  unsetCursor();
  if (IsEmptyNetwork()) {
    lblmsg_->setText(NoDeviceText);
    ShowMessage(NoDeviceText, "Zelvo");
  }
  SetPollInterval();
  tmrRefresh2_.SetEnabled(true);
}

// All the waiting is done before the first row is written, so the grid never stands still half way.
void NetworkView::OnRefreshTick() {
  alarmWatch_.Look();
  ShowRows(GridFill::Refresh);
  tmrRefresh2_.Restart();
}

void NetworkView::OpenDevice(int row) {
  if (!PollingFinished_) {
    ShowMessage(WaitText, "Network Diagnostic");
    return;
  }
  if (row < 0 || row >= rows_.size()) return;
  const Selection device{rows_[row].unit, rows_[row].zone};
  // The second click of a double click must not land in the tree that comes up in the same place.
  QCursor::setPos(QCursor::pos() + QPoint(200, 0));

  DiagnosticWindow& diagnostic = diagnostic_.Open(device);
  connect(&diagnostic, &Window::Unloaded, this, &NetworkView::ComeBack, Qt::UniqueConnection);
  diagnostic.Present();
  hide();
}

void NetworkView::ComeBack() {
  if (MustClose()) return;
  ShowRows(GridFill::Refresh);  // the user may have dealt with an alarm
  Present();
}

void NetworkView::RenameNetwork() {
  NetworkDialog& dialog = renameDialog_.Open(NetworkDialog::Task::RenameCurrent);
  connect(&dialog, &NetworkDialog::CurrentNetworkRenamed, this, &NetworkView::OnRenamed,
          Qt::UniqueConnection);
  dialog.Present();
}

void NetworkView::OnRenamed() {
  ShowNetworkName();
  JoinZoneDescriptions();
}

QList<QStringList> NetworkView::GridTexts() const {
  QList<QStringList> texts(1);
  for (const Grid::Column& column : DeviceColumns()) texts[0].append(column.heading);
  for (const DeviceRow& row : rows_) {
    QStringList line;
    for (const GridCell& cell : row.cells) line.append(cell.text);
    texts.append(line);
  }
  return texts;
}

void NetworkView::MakeMenus() {
  AddMenu(menuBar_,
          {"mnuFile",
           "&File",
           {},
           {{"mnuAddNewNetwork", "Rename Network", [this] { RenameNetwork(); }},
            {"", "-", {}},
            {"mnuEditDescription", "Edit Description", [this] { descriptions_.Open().PresentOver(this); }},
            {"", "-", {}},
            {"mnuOpenReport", "Open Status Report", [] { OpenSavedReport(); }},
            {"mnuSaveUnitStatusReport", "Save Status Report As",
             [this] { SaveReportAs(UnitStatusReport(GridTexts(), ReportFor::File)); }},
            {"mnuPrintUnitStatus", "Print Status Report",
             [this] { PrintOrSay(UnitStatusReport(GridTexts(), ReportFor::Printer)); }},
            {"", "-", {}},
            {"mnuExit", "Exit", [this] { Unload(); }}}});
  AddHelpMenu(menuBar_, HelpMenuOf::NetworkView, &ShowAboutBox);
}
