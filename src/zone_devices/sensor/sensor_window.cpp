#include "zone_devices/sensor/sensor_window.h"

#include "bus/left_undone.h"
#include "bus/line/connect.h"
#include "bus/line/send.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "orva/files/orva_file.h"
#include "orva/upload/orva_plan.h"
#include "platform/controls/resting.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"
#include "zone_devices/sensor/co2_page.h"
#include "zone_devices/sensor/sensor_report.h"

namespace {

constexpr int OwnUploadButton = 0;
constexpr int TimeForUpload = 10'000;

// A description is kept under the zone's number, also where the sensor has another slot.
DeviceHead HeadOf(const OrvaDevice& sensor, int zone, SensorKind kind) {
  const QString type = OrvaTypeText(sensor), number = QString::number(zone);
  if (kind.alone) return {number, type, sensor.version};
  const QString unit =
      QString::number(sensor.unit) + ' ' + GetUnitTypeName(GetDeviceType(sensor.unit), sensor.unit);
  return {unit + " - " + type + number + " - " + ZoneDescriptions[sensor.unit][zone - 1], type,
          sensor.version};
}

// There is no bus to give back.
[[noreturn]] void EndWhenCommandsHaveLeft(Upload& upload) {
  BeginProgramEnd();
  WaitUntil([&] { return !upload.IsRunning(); }, TimeForUpload);
  upload.Stop();
  WaitForCommands();
  WaitHalfSecond();  // a port that is closed drops what it is still sending
  Disconnect();
  ShowLeftUndone();
  EndProgram();
}

}  // namespace

SensorWindow::SensorWindow(const WorkingSet& set, int zone)
    : SensorWindow(set, zone, {RunsZoning(set.Owner().unit, set.Owner().zoneSlot), SingleSensorMode}) {}

SensorWindow::SensorWindow(const WorkingSet& set, int zone, SensorKind kind)
    : SetupWindow(LookOf(kind), set, HeadOf(set.Owner(), zone, kind), SensorSections(kind)),
      kind_(kind),
      co2_(new CO2Page(SensorInSlot(set.Owner().unit, set.Owner().zoneSlot), kind.alone)) {
  if (kind.alone) {
    LayOut({{1, "Default ORVA", Action::Default},
            {OwnUploadButton, "Upload ORVA to Comfort Sensor", Action::Upload}},
           MakeFrames(), co2_);
    connect(&ownUpload_, &Upload::Finished, this, &SensorWindow::OnOwnUploadEnded);
    return;
  }
  AddMenus();
  LayOut({{2, "Upload", Action::Upload},
          {1, "Save ORVA", Action::Save},
          {0, "Load ORVA", Action::Load},
          {3, "Default", Action::Default}},
         MakeFrames(), co2_);
}

SetupWindow::Look SensorWindow::LookOf(SensorKind kind) {
  const QString aloneCaption = "Comfort Sensor ORVA Parameter & CO2 Calibration";
  return {.name = kind.alone ? "frmZV_DZSSingleORVASetup" : "frmZV_DZSORVASetup",
          .caption = kind.alone ? aloneCaption : "Comfort Sensor ORVA Parameters & CO2 Calibration",
          .device = "Comfort Sensor",
          .questionTitle = kind.alone ? aloneCaption : "CS ORVA Setup",
          .labels = {"lblDZSDisplay", "lbl"},
          .tabStrip = "tabDZSORVA",
          .serviceTab = "CO2 Calibration",
          .parametersPage = "fraDZSORVA",
          .buttons = "cmdDZSORVA",
          .reportItems = "DZSReport"};
}

QLayout* SensorWindow::MakeFrames() {
  QMap<int, QWidget*> frame;
  for (const Section& section : sections_) {
    if (kind_.zoning || !IsForZoning(section.frame))
      frame[section.frame] = form_.MakeFrame("fraDZSDisplay", section);
  }
  if (!kind_.zoning) return InColumns({{frame[DisplayFrame]}, {frame[SetpointFrame]}});
  QWidget* types = SideBySide({frame[FanFrame], frame[HeatTypeFrame]});
  if (kind_.alone) {
    return InColumns({{frame[DisplayFrame], types},
                      {frame[HeatingFrame], frame[DamperFrame]},
                      {frame[CoolingFrame], frame[SetpointFrame]}});
  }
  return InColumns({{types, frame[HeatingFrame]},
                    {frame[DamperFrame], frame[CoolingFrame]},
                    {frame[DisplayFrame], frame[SetpointFrame]}});
}

PrintDocument SensorWindow::Report(ReportFor reader) const {
  return SensorReport(reader, head_, form_.Set(), kind_);
}

void SensorWindow::EnterService() {
  if (!kind_.alone && !co2_->IsAvailable())
    return RefuseService("CO2 Calibration is not available on this comfort sensor.",
                         "CS ORVA & CO2 Calibration");
  ShowService();
  co2_->Enter();
}

void SensorWindow::LeaveService() { co2_->Leave(); }

void SensorWindow::BeginUpload() {
  if (!kind_.alone) return SetupWindow::BeginUpload();
  beingSent_ = form_.Set();
  ShowOwnUpload(true);
  UploadPlan plan = PlanOrvaUpload(beingSent_, {beingSent_.Owner()});
  plan.targets.first().name = "Comfort Sensor " + head_.address;  // it has no controller to be named after
  ownUpload_.Start(plan);
}

void SensorWindow::ShowOwnUpload(bool running) {
  SetResting(&buttons_[OwnUploadButton], running);
  ORVAUploadProgress_->setRange(0, 0);  // it moves, though there is nothing to count
  ORVAUploadProgress_->setVisible(running);
  setCursor(running ? Qt::WaitCursor : Qt::ArrowCursor);
}

void SensorWindow::OnOwnUploadEnded(const UploadResult& result) {
  ShowOwnUpload(false);
  NoteUpload(beingSent_, result.Succeeded());
  if (result.Succeeded()) return PostMessageBox(OrvaUploadComplete, OrvaUploadTitle);
  SayLeftUndone("The upload failed. The Comfort Sensor may not have the new parameters.\n\n" +
                    result.FailureText() + result.RefusalText(),
                OrvaUploadTitle);
}

// When the link is lost the program goes on, and asks for another connection.
bool SensorWindow::OnUnload() {
  if (!SetupWindow::OnUnload()) return false;
  if (!kind_.alone || MustClose()) {
    ownUpload_.Stop();
    return true;
  }
  setEnabled(false);
  EndWhenCommandsHaveLeft(ownUpload_);
}
