#include "connection/start_window.h"

#include <QApplication>
#include <QVBoxLayout>

#include "bus/bus_events.h"
#include "bus/line/bus_control.h"
#include "core/shared_state.h"
#include "orva/values/orva_tables.h"
#include "platform/controls/control.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"
#include "ui/software_update.h"
#include "zone_devices/zone_windows.h"

StartWindow::StartWindow() : Window("frmKVSWSplash") {
  setWindowTitle("Korvel Software  " + ProgramVersion());

  auto* title = Named("Label1", new Label("Zelvo Software v" + ProgramVersion()));
  QFont font = title->font();
  font.setPointSizeF(14);
  font.setBold(true);
  title->setFont(font);

  const auto message = [](const QString& name, const QString& text) {
    auto* label = Named(name, new Label(text));
    label->setWordWrap(true);
    label->hide();
    return label;
  };
  Wait_ = message("Wait", "Connecting to Network... Please Wait...");
  lblLookingForCS_ = message("lblLookingForCS", "Searching for Single Comfort Sensor... Please Wait...");
  lblShutdown_ = message("lblShutdown", "Shutting down....One moment...");
  ProgressBar_ = Named("ProgressBar", new QProgressBar);
  ProgressBar_->hide();

  auto* all = new QVBoxLayout(this);
  all->setContentsMargins(28, 24, 28, 24);
  all->setSpacing(12);
  all->addWidget(title);
  all->addStretch();
  for (QWidget* widget : QList<QWidget*>{Wait_, lblLookingForCS_, lblShutdown_, ProgressBar_})
    all->addWidget(widget);
  setFixedSize(460, 180);
}

void StartWindow::OnLoad() {
  BusEvents& bus = OnBus();
  connect(&bus, &BusEvents::ConnectProgress, this, &StartWindow::ShowProgress);
  connect(&bus, &BusEvents::DiscoveryComplete, this, &StartWindow::OnDiscoveryComplete);
  connect(&bus, &BusEvents::ZoneStatusArrived, this, &StartWindow::OnSensorStatus);
  connect(&bus, &BusEvents::NoUnitFound, this, &StartWindow::AskForConnection);
  connect(&bus, &BusEvents::LinkFailed, this, &StartWindow::AskForConnection);
  connect(&bus, &BusEvents::ShutdownBegan, this, [this] { SayOnly(lblShutdown_); });
}

bool StartWindow::OnUnload() {
  if (ShutdownInProgress) return true;
  SayOnly(lblShutdown_);
  GiveBusBack();
  EndProgram();
}

void StartWindow::SayOnly(Label* label) {
  for (Label* each : {Wait_, lblLookingForCS_, lblShutdown_}) each->setVisible(each == label);
  ProgressBar_->hide();
}

void StartWindow::AskForConnection() {
  EndSearch();
  Present();
  if (ConnectionWindow* earlier = connection_.Get()) earlier->ListPortsAgain();
  ConnectionWindow& window = connection_.Open();
  connect(&window, &ConnectionWindow::ConnectWanted, this, &StartWindow::Connect, Qt::UniqueConnection);
  window.PresentOver(this);
}

void StartWindow::Connect(const ConnectionChoice& choice) {
  connection_.Get()->hide();
  if (PollingWindow* old = polling_.Get()) old->Unload();
  polling_.Open();

  SayOnly(choice.target == ConnectionChoice::Target::SingleSensor ? lblLookingForCS_ : Wait_);
  ProgressBar_->setRange(0, 0);  // it moves, though nothing can be counted yet
  ProgressBar_->show();
  setCursor(Qt::BusyCursor);
  Present();
  ::Connect(choice);
}

void StartWindow::ShowProgress(int percent) {
  if (percent <= 0) return;
  ProgressBar_->setRange(0, 100);
  ProgressBar_->setValue(percent);
}

void StartWindow::EndSearch() {
  SayOnly(nullptr);
  unsetCursor();
}

void StartWindow::OnDiscoveryComplete() {
  EndSearch();
  networkView_.Open().Present();
  hide();
}

// Only the status of a lone sensor tells of which kind it is.
void StartWindow::OnSensorStatus(Address unit, int zone) {
  if (!SingleSensorMode || zone != SingleSensorZone || sensorWindow_) return;
  const OrvaDevice sensor = OrvaDevice::SensorOf(unit, zone - 1);
  sensorWindow_ = NewZoneDeviceWindow(sensor, zone);
  if (!sensorWindow_) return;
  ReportMissingTables(sensor);
  EndSearch();
  sensorWindow_->Present();
  hide();
}
