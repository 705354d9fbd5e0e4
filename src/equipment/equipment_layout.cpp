#include "equipment/equipment_layout.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <span>

#include "equipment/equipment_fields.h"
#include "platform/controls/control.h"
#include "ui/frame_table.h"

using namespace Equip;

namespace {

constexpr double LetterSize = 11;  // points: thirteen frames on a notebook's screen
constexpr int FrameSpacing = 5;

using StartCells = QList<StartCell>;

// A title is grey until the unit has a value for it.
StartCell Grey(const char* title, const char* caption, const char* toolTip = "") {
  return {title, caption, false, true, toolTip};
}
StartCell Unseen(const char* control, const char* caption = "", const char* toolTip = "") {
  return {control, caption, *caption == 0, false, toolTip};
}
StartCells Row(const Field& field, const char* caption) {
  return {Grey(field.title, caption), {field.value}};
}
StartCells UnseenRow(const Field& field, const char* caption) {
  return {Unseen(field.title, caption), Unseen(field.value)};
}
StartCells Across(std::span<const Column> columns, const char* Column::*cell, StartCells before = {}) {
  for (const Column& column : columns) before += StartCell{column.*cell};
  return before;
}

constexpr Column DamperColumns[] = {DamperTravel, DamperSignal, DamperInCold, DamperInHeat};

const QList<FrameTable> Hardware = {
    {{DeviceFrame, "Device Type"}, {"Compressor Board 1 A57"}, {{{Boards.value}}}},
    {{CompressorFrame, "Compressors/Fans"},
     {"Defrost Cycle Time", "1,2Stage"},
     {Row(Compressors, "No. of Comps") << Unseen(CompressorCount.value), Row(Fans, "No. of Fans")}},
    {{WarmupFrame, "Warmup/Defrost"},
     {"Defrost Cycle Time", "120 mins"},
     {Row(WarmupMode, "Warmup Mode"), Row(DefrostTime, "Max. Defrost Time"),
      Row(DefrostCycle, "Defrost Cycle Time"), Row(SupplementHeat, "Supplement Heat")}},
    {{ReturnAirFrame, "RAT Limits"},
     {"Defrost Cycle Time", "100 °F"},
     {Row(HeatingLimit, "Heating Limits"), Row(CoolingLimit, "Cooling Limits")}},
    {{MiscellaneousFrame, "Miscellaneous"},
     {"Smoke Mode", "Neg Press w/ Blower"},
     {Row(SmokeMode, "Smoke Mode")}},
};

const QList<FrameTable> Control = {
    {{LowAmbientFrame, "Low Ambient Control"},
     {"Cool Comp. Lockout", "300 secs"},
     {Row(FanDelay, "Fan Re-start Delay"), Row(FanSetpoints[0], "Setpoint Temp.1"),
      Row(FanSetpoints[1], "Setpoint Temp.2"), Row(Lockouts[0], "Comp.1 Lockout"),
      Row(Lockouts[1], "Comp.2 Lockout"), Row(Lockouts[2], "Comp.3 Lockout"),
      Row(Lockouts[3], "Comp.4 Lockout")}},
    {{ReheatFrame, "Siccavel"},
     {"Cool Comp. Lockout", "100 %"},
     {Row(HumiditySetpoint, "RH Setpoint"),
      Row(HumidityDeadband, "RH Deadband"),
      {{ReheatByFreshAir.value}}}},
    {{ControlModeFrame, "Demand Control Mode"}, {"OcpSP = 100°F (ORVA 7.10)"}, {{{ControlMode.value}}}},
};

const QList<FrameTable> Air = {
    {{VentilationFrame, "Demand Control Ventilation"},
     {"Damper%Travel  ", "2000 ppm  ", "Low Temp. Op.  ", "High Temp. Op."},
     {{Grey(DamperTravel.title, "Damper%Travel"), Grey(DamperSignal.title, "CO2"),
       Grey(DamperInCold.title, "Low Temp. Op."), Grey(DamperInHeat.title, "High Temp. Op.")},
      Across(DamperColumns, &Column::upper),
      Across(DamperColumns, &Column::lower)}},
    {{ExhaustFrame, "Exhaust Fan"},
     {"Single Stg", "Digital Input", "-0.25 inWC", "0.25 inWC", "-0.25 inWC", "0.25 inWC"},
     {{Grey(ExhaustMode.title, "Mode", "Mode"), Grey(ExhaustEnable.title, "Enable", "Enable"),
       Grey(ExhaustSetpoints[0].title, "SP1", "Stage 1 Setpoint "),
       Grey(ExhaustDeadbands[0].title, "DB1", "Stage 1 Deadband"),
       Unseen(ExhaustSetpoints[1].title, "SP2", "Stage 2 Setpoint"),
       Unseen(ExhaustDeadbands[1].title, "DB2", "Stage 2 Deadband")},
      {{ExhaustMode.value},
       {ExhaustEnable.value},
       {ExhaustSetpoints[0].value},
       {ExhaustDeadbands[0].value},
       {ExhaustSetpoints[1].value},
       {ExhaustDeadbands[1].value}}}},
    {{AirDeliveryFrame, "Air Delivering"},
     {"Mode", "0.25 InWC", "0.25 InWC", "0.25 InWC", "100 %", "100 %", "100 %", "100 %"},
     {{Wider, Grey(AirColumns[0].title, "SMK", "Smoke"), Grey(AirColumns[1].title, "VT", "Ventilation"),
       Grey(AirColumns[2].title, "HT", "Heating"), Grey(AirColumns[3].title, "CL", "Cooling"),
       Unseen(AirColumns[4].title, "CL2", "Cooling"), Unseen(AirColumns[5].title, "CL3", "Cooling"),
       Unseen(AirColumns[6].title, "CL4", "Cooling")},
      Across(AirColumns, &Column::upper, {Grey(AirModeTitle, "Mode")}),
      Across(AirColumns, &Column::lower, {Grey(AirSetpointTitle, "SP")})}},
    {{FreshAirFrame, "Fresh Air Tempering"},
     {"Min. Cycle Time", "100 °F"},
     {{{FreshAir.value}},
      UnseenRow(FreshAirSetpoint, "Setpoint"),
      UnseenRow(FreshAirDeadband, "Deadband"),
      UnseenRow(FreshAirCycle, "Min. Cycle Time")}},
    {{LoadSheddingFrame, "Load Shedding"}, {"No load shedding"}, {{{LoadSheddingInput.value}}}},
};

const FrameColumns Frames = {Hardware, Control, Air};

// Of the first two, the one for the unit's mode is shown.
const StartCells StagingButtons = {Unseen(SensorStagingButton, "Zone Sensor Stage Control"),
                                   Unseen(ThermostatStagingButton, "Thermostat Stage Control"),
                                   Grey(DischargeStagingButton, "Discharge Air Stage Control"),
                                   Grey(FreshAirStagingButton, "FAT Stage Control")};

}  // namespace

QWidget* MakeEquipmentFrames() {
  QWidget* frames = MakeColumns("fraEquipmentConfigurations", Frames, LetterSize);
  for (int column = 0; column < Frames.size(); ++column)
    frames->layout()->itemAt(column)->layout()->setSpacing(FrameSpacing);
  auto* buttons = new QHBoxLayout;
  for (const StartCell& button : StagingButtons) buttons->addWidget(Named(button.control, new QPushButton));
  auto* lastColumn = static_cast<QBoxLayout*>(frames->layout()->itemAt(int(Frames.size()) - 1));
  lastColumn->addLayout(buttons);
  return frames;
}

const Screen& StartOfEquipment() {
  static const Screen start(CellsOf(Frames) + StagingButtons);
  return start;
}
