#include "equipment/equipment_report.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/versions.h"
#include "equipment/equipment_screen.h"
#include "equipment/sections.h"
#include "status/report/report_unit.h"
#include "status/states.h"

using namespace Equip;

namespace {

QString Title(ReportFor reader, const UnitSetup& setup) {
  const QString what = reader == ReportFor::Printer ? "CONTROL " : "CONTROLLER ";
  return UnitReportTitle(reader, "EQUIPMENT CONFIGURATIONS FOR " + what, setup.unit);
}

class Transcript {
 public:
  Transcript(ReportFor reader, Address unit)
      : setup_(unit), screen_(EquipmentScreen(unit)), report_(reader, unit, Title(reader, setup_)) {
    WriteUnitRows(report_);
    WriteModeRow(report_);
    setup_.IsThermostat() ? WriteThermostatControl() : WriteRooftopController();
  }
  const PrintDocument& Document() const { return report_.Document(); }

 private:
  void WriteThermostatControl();
  void WriteRooftopController();
  void WriteLowAmbient();
  void WriteReturnAirLimits();
  void WriteDefrost();
  void WriteReheat();
  void WriteVentilation();
  void WriteExhaustFan();
  void WriteFreshAirTempering();
  void WriteFreshAirSetpoint(const QString& what, bool on, OrvaNumber number);
  void WriteAirDelivery();

  // False when the unit hasn't told what belongs below the heading, which the report then says.
  bool Begin(const char* heading, Section section) {
    report_.Heading(heading);
    if (!IsRead(section, setup_)) report_.Plain("Not read.");
    return IsRead(section, setup_);
  }

  const QString& Text(const Field& field) const { return screen_.Caption(field.value); }
  const QString& Source(const Field& field) const { return screen_[field.value].toolTip; }

  void Lines(const QStringList& lines) {
    for (const QString& line : lines) report_.Plain(line);
  }
  void Lines(const Field& field) { Lines(Text(field).split('\n')); }
  void Row(const QString& label, const QString& value, const QString& source) {
    const int column = report_.OnPaper() ? 50 : 40;
    report_.Line({label, AtColumn(column), value, AtColumn(column + 10), source});
  }
  void Row(const QString& label, const Field& field) { Row(label, Text(field), Source(field)); }
  void RowAt(int sourceColumn, const QString& label, const Field& field) {
    report_.Line({label, AtColumn(40), Text(field), AtColumn(sourceColumn), Source(field)});
  }
  void KindOfControl(const char* frame, const QString& before) {
    const QString& caption = screen_.Caption(frame);
    if (caption.startsWith(before)) report_.Plain(caption.mid(before.size()));
  }

  const UnitSetup setup_;
  const Screen screen_;
  ReportWriter report_;
};

void Transcript::WriteThermostatControl() {
  if (Begin("BOARDS", &ShowThermostatFrames)) Lines(Boards);
  if (Begin("LOW AMBIENT CONTROL", &ShowThermostatLimits)) {
    Row("HP Compressor Lockout: ", HeatPumpLockout);
    Row("Cooling Compressor Lockout: ", CoolingLockout);
  }
  if (Begin("RETURN AIR TEMPERATURE LIMITS", &ShowThermostatLimits)) {
    const auto limit = [this](const char* label, const Field& field, OrvaNumber itsSwitch) {
      Text(field).isEmpty() ? Row(label, "Disabled", Reference(itsSwitch)) : Row(label, field);
    };
    limit("Heating Limit: ", HeatingLimit, ThermostatHeatingLimitOn);
    limit("Cooling Limit: ", CoolingLimit, ThermostatCoolingLimitOn);
  }
  if (Begin("WARMUP/COOLDOWN", &ShowThermostatLimits)) {
    Row("WarmUp Delay: ", WarmUpDelay);
    Row("CoolDown Delay: ", CoolDownDelay);
  }
}

void Transcript::WriteRooftopController() {
  if (Begin("BOARDS", &ShowHardware)) Lines(Boards);
  if (Begin("CONTROL MODE", &ShowControlMode)) Lines(ControlModeLines(setup_));
  if (Begin("COMPRESSORS/FANS", &ShowHardware)) {
    report_.Line({"No. Of Compressors: ", AtColumn(40), Text(CompressorCount)});
    report_.Line({"No. Of Fans: ", AtColumn(40), Text(Fans)});
  }
  if (Begin("LOW AMBIENT CONTROL", &ShowLowAmbient)) WriteLowAmbient();
  if (Begin("RETURN AIR TEMPERATURE LIMITS", &ShowReturnAirLimits)) WriteReturnAirLimits();
  if (Begin("MISCELLANEOUS", &ShowHardware)) report_.Row("Smoke Mode: ", Text(SmokeMode));
  if (IsTHxType(setup_.type) && Begin("DEFROST/WARMUP MODE", &ShowHardware)) WriteDefrost();
  if (Begin("REHEAT MODE", &ShowReheat)) WriteReheat();
  if (setup_.HasEconomizer()) {
    const char* ventilation =
        HasOutdoorAirControl(setup_) ? "OUTDOOR AIR CONTROL" : "DEMAND CONTROL VENTILATION";
    if (Begin(ventilation, &ShowVentilation)) WriteVentilation();
    if (Begin("EXHAUST FAN CONTROL", &ShowExhaustFan)) WriteExhaustFan();
  }
  if (Begin("FRESH AIR TEMPERING OPERATION", &ShowFreshAirTempering)) WriteFreshAirTempering();
  if (Begin("AIR DELIVERY", &ShowAirDelivery)) WriteAirDelivery();
  if (Begin("LOAD SHEDDING", &ShowLoadShedding)) Lines(LoadSheddingInput);
}

void Transcript::WriteLowAmbient() {
  Row("Fan Re-Start Delay: ", FanDelay);
  for (int i = 0; i < 2; ++i) Row(QString("Setpoint Temp.%1: ").arg(i + 1), FanSetpoints[i]);
  for (int i = 0; i < 4; ++i) Row(QString("Compressor%1 Lockout: ").arg(i + 1), Lockouts[i]);
}

void Transcript::WriteReturnAirLimits() {
  if (Text(HeatingLimit).isEmpty()) {
    const QString disabled = "Return Air Temperature Limit Option is disabled (ORVA 5.05)";
    return report_.Plain(report_.OnPaper() ? disabled : disabled + '.');
  }
  Row("Heating Limit: ", HeatingLimit);
  Row("Cooling Limit: ", CoolingLimit);
}

// On paper the mode's meaning stands below its number.
void Transcript::WriteDefrost() {
  report_.Line({"Warmup mode: ", AtColumn(report_.OnPaper() ? 50 : 40), Text(WarmupMode), AtColumn(50),
                Source(WarmupMode)});
  report_.Row("Max. Defrost Time: ", Text(DefrostTime));
  report_.Row("Defrost Cycle Time: ", Text(DefrostCycle));
  report_.Row("Supplement Heat: ", Text(SupplementHeat));
}

void Transcript::WriteReheat() {
  if (!screen_[HumiditySetpoint.title].enabled) return report_.Plain("Reheat Mode is not available.");
  report_.Plain(screen_.Caption(ReheatFrame));
  for (const Field& field : {HumiditySetpoint, HumidityDeadband})
    if (!Text(field).isEmpty()) report_.Row(screen_.Caption(field.title) + ": ", Text(field));
  Lines(ReheatByFreshAir);
}

void Transcript::WriteVentilation() {
  if (screen_.Caption(DamperTravel.upper).isEmpty()) return report_.Plain("Not available.");
  const auto sourced = [this](const char* cell) { return Text({cell}) + '(' + Source({cell}) + ')'; };
  for (const auto& [title, upper, lower] : {DamperTravel, DamperSignal, DamperInCold, DamperInHeat}) {
    const QString label = screen_.Caption(title) + ':';
    if (Text({lower}).isEmpty()) {
      report_.Line({label, AtColumn(40), Text({upper})});
    } else {
      report_.Line({label, AtColumn(40), sourced(upper), AtColumn(100), sourced(lower)});
    }
  }
}

void Transcript::WriteExhaustFan() {
  KindOfControl(ExhaustFrame, ExhaustCaption);
  RowAt(70, "Mode: ", ExhaustMode);
  RowAt(70, "Enable: ", ExhaustEnable);
  for (int stage = 0; stage < 2 && screen_[ExhaustSetpoints[stage].title].visible; ++stage) {
    RowAt(70, QString("Setpoint %1: ").arg(stage + 1), ExhaustSetpoints[stage]);
    RowAt(70, QString("Deadband %1: ").arg(stage + 1), ExhaustDeadbands[stage]);
  }
}

void Transcript::WriteFreshAirTempering() {
  if (IsFrom(setup_.unit, FirstWith::Blocks0To9)) {
    WriteFreshAirSetpoint("Fresh Air Heating", HeatsFreshAir(setup_), FreshAirHeatingSetpoint);
    WriteFreshAirSetpoint("Fresh Air Cooling", CoolsFreshAir(setup_), FreshAirCoolingSetpoint);
  } else if (HeatsFreshAir(setup_)) {
    report_.Plain("FAT is enabled");
    RowAt(50, "FAT Setpoint: ", FreshAirSetpoint);
    RowAt(50, "FAT Deadband: ", FreshAirDeadband);
    RowAt(50, "FAT Min. Cycle Time: ", FreshAirCycle);
  } else {
    report_.Plain("FAT is disabled");
  }
}

void Transcript::WriteFreshAirSetpoint(const QString& what, bool on, OrvaNumber number) {
  if (!on) return report_.Plain(what + " is disabled");
  QString value = setup_.Temperature(number);
  if (!report_.OnPaper() && value != NoValue)
    value = Number(setup_.Degrees(number).toInt()).text + TemperatureUnitText();
  report_.Line({what + " Setpoint: ", AtColumn(40), value, AtColumn(50), Reference(number)});
}

void Transcript::WriteAirDelivery() {
  if (Text({AirColumns[0].upper}).isEmpty()) return report_.Plain("Not available");
  KindOfControl(AirDeliveryFrame, AirDeliveryCaption);
  const auto row = [this](const char* heading, const char* Column::*cell) {
    QList<PrintPiece> pieces = {heading};
    int place = report_.OnPaper() ? 5 : 0;  // behind the margin, "Mode" would pass the first column
    for (const Column& column : AirColumns)
      if (screen_[column.title].visible) pieces << AtColumn(place += 15) << screen_.Caption(column.*cell);
    report_.Line(pieces);
  };
  row("", &Column::title);
  report_.Plain(QString(screen_[AirColumns[FirstStageColumn].title].visible ? 189 : 86, '-'));
  row("Mode", &Column::upper);
  row(report_.OnPaper() ? "SP" : "Setpoint", &Column::lower);
}

}  // namespace

PrintDocument EquipmentReport(ReportFor reader, Address unit) { return Transcript(reader, unit).Document(); }
