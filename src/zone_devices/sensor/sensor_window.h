// The window of a comfort sensor: its parameters and its CO2 calibration. For a sensor that is alone on the
// line it is the program's only window: it has no files and no menus, and closing it ends the program.
#pragma once

#include "orva/upload/upload.h"
#include "zone_devices/form/setup_window.h"
#include "zone_devices/sensor/sensor_settings.h"

class CO2Page;

class SensorWindow : public SetupWindow {
 public:
  // The zone is the number by which the user knows the sensor; a unit's own one is 1 in whichever slot.
  SensorWindow(const WorkingSet& set, int zone);

 protected:
  PrintDocument Report(ReportFor reader) const override;
  void EnterService() override;
  void LeaveService() override;
  void BeginUpload() override;
  bool OnUnload() override;

 private:
  SensorWindow(const WorkingSet& set, int zone, SensorKind kind);
  static Look LookOf(SensorKind kind);
  QLayout* MakeFrames();
  void ShowOwnUpload(bool running);
  void OnOwnUploadEnded(const UploadResult& result);

  const SensorKind kind_;
  CO2Page* const co2_;
  Upload ownUpload_;  // of a lone sensor, which needs no dialog
  WorkingSet beingSent_;
};
