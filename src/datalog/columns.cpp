#include "datalog/columns.h"

#include <cmath>

#include "core/bc_accessors.h"
#include "core/board_accessors.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/versions.h"

namespace {

using enum DataGroup;
using Test = LogColumn::Test;
using Value = std::function<double(Address)>;

constexpr int Whole = 0, Tenths = 1, Hundredths = 2;
constexpr double NoSetpoint = 100;
constexpr int RHSensorError = 1;  // and 0 is no sensor

Test Works(StatusByte sensor) {
  return [sensor](Address unit) { return sensor(unit) != 0 && sensor(unit) != 255; };
}
Test IsSet(StatusValue setpoint) {
  return [setpoint](Address unit) { return setpoint(unit) != NoSetpoint; };
}
Test Has(const PerUnit<bool>& board) {
  return [&board](Address unit) { return board[unit]; };
}
bool RHSensorWorks(Address unit) { return GetIndoorRHRaw(unit) > RHSensorError; }
bool HasEconomizer(Address unit) { return GetDeviceType(unit) & EconomizerBoard; }
bool HasSecondExhaustStage(Address unit) { return HasEconomizer(unit) && IsExhaustFanStage2Fitted(unit); }
bool TellsItsSettings(Address unit) { return IsFrom(unit, FirstWith::LongStatus); }
bool HasCompressors(Address unit) { return GetDeviceType(unit) != NTCType; }
bool HasTwoHeatStages(Address unit) { return !HasFourStageThermostat(unit); }

// A thermostat control has one column, that of its highest cooling stage.
Test CoolsInStages(int stages) {
  return [stages](Address unit) {
    const int fitted = (GetStatusBitChecked(unit, 0, 2) | GetStatusBitChecked(unit, 0, 3)) >> 2;
    return GetDeviceType(unit) == NTCType && fitted == stages;
  };
}

Value HeatInput(StatusBit ofFSBoard, StatusBit ofMainBoard) {
  return [=](Address unit) { return IsFSBoardPresent(unit) ? ofFSBoard(unit) : ofMainBoard(unit); };
}
Value RoundedDown(StatusValue value, double afterAdding = 0) {
  return [=](Address unit) { return std::floor(value(unit) + afterAdding); };
}
Value Volts(BCAnalogInput input) {
  return [input](Address unit) { return input(unit).toDouble(); };
}
bool TempersWithHeat(Address unit) { return IsW1InputOn(unit) && IsFreshAirHeating(unit); }

// "Output 1", "Output 2" ...
QList<LogColumn> Numbered(const QString& name, const QList<Value>& values, int decimals = Whole,
                          const Test& fitted = {}) {
  QList<LogColumn> columns;
  for (const Value& value : values)
    columns.append({name + QString::number(columns.size() + 1), value, decimals, fitted});
  return columns;
}

QList<LogColumn> FromLongStatus(QList<LogColumn> columns) {
  for (LogColumn& column : columns) column.source = StoredReply::LongStatus;
  return columns;
}

QList<LogColumn> EconomizerReading(const QString& name, const Value& value, int decimals) {
  return FromLongStatus({{name, value, decimals, HasEconomizer, TellsItsSettings}});
}

Test HasRecord(ExpansionBoard board) { return std::bind_front(&HasBoardReported, board); }

QList<LogColumn> FromRecordOf(ExpansionBoard board, QList<LogColumn> columns) {
  for (LogColumn& column : columns) {
    column.known = HasRecord(board);
    column.source = StoredReply::BoardRecords;
  }
  return columns;
}

QList<LogColumn> Board(const QString& name, const PerUnit<bool>& present, BoardBit relay,
                       const QList<Value>& pids, const QList<Value>& digitalInputs,
                       const QList<Value>& analogInputs, const QList<Value>& analogOutputs) {
  const Test fitted = Has(present);
  return FromRecordOf(relay.board, QList<LogColumn>{{name + " Relay Output", relay, Whole, fitted}} +
                                       Numbered(name + " APID", pids, Whole, fitted) +
                                       Numbered(name + " DIN", digitalInputs, Whole, fitted) +
                                       Numbered(name + " AIN", analogInputs, Hundredths, fitted) +
                                       Numbered(name + " AOUT", analogOutputs, Hundredths, fitted));
}

const Test Always;
const Test HasSiccavel = Has(SiccavelBoardPresent);

// clang-format off
const DataItem Catalogue[] = {
    {Zone, 0, "Zone Temp.",
        FromLongStatus({{"Zone Temp.", GetZoneSensorTemperature, Tenths, Always, Works(GetZoneSensorRaw)}})},
    {Zone, 1, "Cooling Setpoint",
        {{"Cooling Setpoint", GetCoolingSetpoint, Tenths, Always, IsSet(GetCoolingSetpoint)}}},
    {Zone, 2, "Heating Setpoint",
        {{"Heating Setpoint", GetHeatingSetpoint, Tenths, Always, IsSet(GetHeatingSetpoint)}}},
    {Controller, 0, "Return Air Temp.",
        {{"Return Air Temp.", GetReturnAirTemp, Tenths, Works(GetReturnAirTempRaw)}}},
    {Controller, 1, "Discharge Air Temp.",
        {{"Discharge Air Temp.", GetDischargeAirTemp, Tenths, Works(GetDischargeAirTempRaw)}}},
    {Controller, 2, "Outdoor Air Temp",
        {{"Outdoor Air Temp.", GetOutdoorAirTemp, Tenths, Works(GetOutdoorAirTempRaw)}}},
    {Zone, 3, "Indoor CO2", {{"CO2", RoundedDown(GetCO2Level)}}},
    {Zone, 4, "Indoor RH",
        FromLongStatus({{"Indoor RH", RoundedDown(GetIndoorRH, 0.5), Whole, HasSiccavel, RHSensorWorks}})},
    {Controller, 3, "RH Setpoint",
        FromLongStatus({{"RH Setpoint", RoundedDown(GetRHSetpoint, 0.5), Whole, HasSiccavel}})},
    {Controller, 4, "Reheat Valves",
        FromLongStatus({{"Reheat Valve1", IsReheatValve1On, Whole, HasSiccavel},
                        {"Reheat Valve2", IsReheatValve2On, Whole, HasSiccavel, Always, "Reheat Valve 2"}})},
    {Controller, 5, "Cooling Stages",
        {{"Y1", IsCompressor1On, Whole, CoolsInStages(1)},
         {"Y2", IsCompressor2On, Whole, CoolsInStages(2)},
         {"Y3", IsCompressor3On, Whole, CoolsInStages(3)},
         {"Compressor1", IsCompressor1On, Whole, HasCompressors},
         {"Compressor2", IsCompressor2On, Whole, HasCompressors},
         {"Compressor3", IsCompressor3On, Whole, HasCompressors},
         {"Compressor4", IsCompressor4On, Whole, HasCompressors}}},
    {Controller, 6, "Heating Stages",
        FromLongStatus({{"W1", HeatInput(IsFSBoardW1InputOn, IsW1InputOn), Whole, HasFourStageThermostat},
                        {"W2", HeatInput(IsFSBoardW2InputOn, IsW2InputOn), Whole, HasFourStageThermostat},
                        {"W3", IsW3InputOn, Whole, HasFourStageThermostat},
                        {"W4", IsW4InputOn, Whole, HasFourStageThermostat}}) +
            QList<LogColumn>{{"W1", IsHeatStage1On, Whole, HasTwoHeatStages},
                             {"W2", IsHeatStage2On, Whole, HasTwoHeatStages}}},
    {Controller, 7, "FAT Heat", FromLongStatus({{"FAT Heat", TempersWithHeat}})},
    {Controller, 8, "FAT Cool", FromLongStatus({{"FAT Cool", IsFreshAirCooling}})},
    {Zone, 5, "Occupied", {{"Occupied", IsOccupied}}},
    {Controller, 9, "Econ OAS", {{"Econ OAS", IsOutdoorAirSuitable, Whole, HasEconomizer}}},
    {Controller, 10, "Exhaust Fan",
        {{"Exhaust Fan Stg1", IsExhaustFanStage1On, Whole, HasEconomizer},
         {"Exhaust Fan Stg2", IsVAVRelayOutputOn, Whole, HasSecondExhaustStage, HasRecord(ExpansionBoard::VAV),
          {}, StoredReply::BoardRecords}}},
    {Zone, 6, "Damper Pos.", {{"Damper Position", GetEconDamperPosition, Tenths, HasEconomizer}}},
    {Controller, 11, "Min. Damper Pos.",
        EconomizerReading("Min. Damper Position", GetEconMinDamperSetting, Tenths)},
    {Controller, 12, "Enthalpy Setpoint",
        EconomizerReading("Enthalpy Setpoint", GetEnthalpySetpoint, Hundredths)},
    {Controller, 13, "Outdoor Enthalpy",
        EconomizerReading("Outdoor Enthalpy", GetOutdoorEnthalpy, Hundredths)},
    {Controller, 14, "Indoor Enthalpy",
        EconomizerReading("Indoor Enthalpy", GetIndoorEnthalpy, Hundredths)},
    {Controller, 15, "GP I/O",
        Board("GP", GPBoardPresent, IsGPRelayOutputOn, {IsGPAnalogCh1PidEnabled, IsGPAnalogCh2PidEnabled},
              {IsGPDigitalInput1On, IsGPDigitalInput2On},
              {GetGPAnalogInput1, GetGPAnalogInput2, GetGPAnalogInput3, GetGPAnalogInput4},
              {GetGPAnalogOutput1, GetGPAnalogOutput2})},
    {Controller, 16, "VAV I/O",
        Board("VAV", VAVBoardPresent, IsVAVRelayOutputOn, {IsVAVAnalogCh1PidEnabled, IsVAVAnalogCh2PidEnabled},
              {IsVAVDigitalInput1On, IsVAVDigitalInput2On},
              {GetVAVAnalogInput1, GetVAVAnalogInput2, GetVAVAnalogInput3, GetVAVAnalogInput4},
              {GetVAVAnalogOutput1, GetVAVAnalogOutput2})},
    {Controller, 17, "MGV I/O",
        Board("MGV", MGVBoardPresent, IsMGVRelayOutputOn, {IsMGVAnalogCh1PidEnabled, IsMGVAnalogCh2PidEnabled},
              {IsMGVDigitalInput1On, IsMGVDigitalInput2On},
              {GetMGVAnalogInput1, GetMGVAnalogInput2, GetMGVAnalogInput3, GetMGVAnalogInput4},
              {GetMGVAnalogOutput1, GetMGVAnalogOutput2})},

    {BC, 0, "Outputs",
        Numbered("Output ", {IsBCOutput1On, IsBCOutput2On, IsBCOutput3On, IsBCOutput4On,
                             IsBCOutput5On, IsBCOutput6On, IsBCOutput7On, IsBCOutput8On})},
    {BC, 1, "Digital Inputs",
        Numbered("Digital Input ",
                 {IsBCDigitalInput1On, IsBCDigitalInput2On, IsBCDigitalInput3On, IsBCDigitalInput4On})},
    {BC, 2, "Analog Inputs",
        Numbered("Analog Input ",
                 {Volts(GetBCAnalogInput1), Volts(GetBCAnalogInput2), Volts(GetBCAnalogInput3)}, Tenths)},
    {BC, 3, "Temperature Inputs",
        Numbered("Temperature Input ", {GetBCTemperatureInput1, GetBCTemperatureInput2,
                                        GetBCTemperatureInput3, GetBCTemperatureInput4})},
    {BC, 4, "Light Sensor", {{"Light Sensor (1-Dark/0-Light)", IsBCLightSensorDark}}},
};
// clang-format on

bool Passes(const Test& test, Address unit) { return !test || test(unit); }

}  // namespace

DataItems AllDataItems() {
  DataItems items;
  for (const DataItem& item : Catalogue) items.append(&item);
  return items;
}

QList<LogColumn> ColumnsOf(Address unit, const DataItems& chosen) {
  const bool isBC = GetDeviceType(unit) == BCType;
  QList<LogColumn> columns;
  for (const DataItem& item : Catalogue) {
    if (!chosen.contains(&item) || (item.group == BC) != isBC) continue;
    const bool behindOthers = !columns.isEmpty();
    for (LogColumn column : item.columns) {
      if (behindOthers && !column.nameBehindOthers.isEmpty()) column.name = column.nameBehindOthers;
      if (Passes(column.fitted, unit)) columns.append(column);
    }
  }
  return columns;
}

QByteArray FieldOf(const LogColumn& column, Address unit) {
  if (!Passes(column.fitted, unit) || !Passes(column.known, unit)) return {};
  const double value = RoundHalfEven(column.value(unit), column.decimals);
  return column.decimals == Whole ? QByteArray::number(qRound(value))
                                  : QByteArray::number(value, 'f', column.decimals);
}
