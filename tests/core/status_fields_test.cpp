// How the bytes that units sent are stored, and read field by field.
#include "core/bc_accessors.h"
#include "core/board_accessors.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "tests/support/expect.h"

namespace {

constexpr Address Unit = 12;

void SetStatus(int byte, int value) { UnitStatusTable[Unit][byte] = static_cast<quint8>(value); }

QByteArray Filled(int count, char value) { return QByteArray(count, value); }

}  // namespace

TEST(StatusReply, ClimbsFromTypeToVersionToStatus) {
  StoreStatusReply(Unit, "\x30");
  EXPECT_EQ(GetDeviceType(Unit), 48);
  EXPECT_EQ(GetVersionText(Unit), " ");
  EXPECT_EQ(GetStoredVersionText(Unit), "    ");
  StoreStatusReply(Unit, "5.02");
  EXPECT_EQ(GetVersionText(Unit), "5.02");
  EXPECT_EQ(GetDeviceType(Unit), 48);
  StoreStatusReply(Unit, Filled(30, 8));
  EXPECT_EQ(GetDataLevel(Unit), 30);
  StoreStatusReply(Unit, Filled(72, 9));
  StoreStatusReply(Unit, Filled(30, 7));
  EXPECT_EQ(GetDataLevel(Unit), 72);
  EXPECT_EQ(GetUnitByte(Unit, 29), 7);
  EXPECT_EQ(GetUnitByte(Unit, 30), 9) << "a short status leaves the rest of the long one";
  StoreStatusReply(Unit, "");
  EXPECT_EQ(GetDeviceType(Unit), 0);
  EXPECT_EQ(GetVersionText(Unit), " ");
}

TEST(StatusReply, IsNotStoredWhenItSaysSo) {
  StoreStatusReply(Unit, Filled(72, 1));
  UnitStatusTable[Unit][NoResponseRow] = 3;
  StoreStatusReply(Unit, Filled(72, char(0x80)));
  EXPECT_EQ(GetUnitByte(Unit, 0), 1);
  EXPECT_EQ(GetNoResponseCount(Unit), 0);
}

TEST(StatusReply, FromAnyAddressDoesNoHarm) {
  for (Address stray : {-1, 0, 94, 124, 125, 255}) {
    StoreStatusReply(stray, Filled(72, 1));
    StoreStatusReply(stray, Filled(201, 1));
    StoreExpansionBoardReply(stray, Filled(201, 1));
    EXPECT_EQ(GetDataLevel(stray), 0) << stray;
    EXPECT_FALSE(IsCompressor1On(stray)) << stray;
    EXPECT_TRUE(IsRos2Open(stray)) << stray;
    EXPECT_DOUBLE_EQ(GetReturnAirTemp(stray), 164.45) << stray;
  }
}

TEST(StatusReply, CheckedBytesNeedTheirLevel) {
  StoreStatusReply(Unit, Filled(72, 8));
  EXPECT_EQ(GetStatusByteChecked(Unit, 29), 8);
  EXPECT_EQ(GetStatusByteChecked(Unit, 30), 0);
  EXPECT_EQ(GetStatusBitChecked(Unit, 0, 3), 8);
  EXPECT_EQ(GetStatusBitChecked(Unit, 0, 2), 0);
}

TEST(UnitTable, ForgetsWhoTheUnitsAreButNotTheirStatus) {
  StoreStatusReply(Unit, Filled(72, 8));
  UnitStatusTable[Unit][NoResponseRow] = 5;
  ClearUnitIdentity(Unit);
  EXPECT_EQ(GetNoResponseCount(Unit), 5);
  ClearUnitTable();
  EXPECT_EQ(GetNoResponseCount(Unit), 0);
  EXPECT_EQ(GetDataLevel(Unit), 0);
  EXPECT_EQ(GetUnitByte(Unit, 0), 8);
}

TEST(UnitTable, OfAWindowIsForgottenWithIt) {
  const auto tables = ToldTable::All();
  { const ToldByUnits<int> ofWindow; }
  EXPECT_EQ(ToldTable::All(), tables);
}

TEST(StatusFields, AreReadByMaskAndScale) {
  SetStatus(24, 0x27);
  EXPECT_TRUE(IsOutdoorAirSuitable(Unit));
  EXPECT_TRUE(IsEconStateMinDamper(Unit));
  EXPECT_FALSE(IsEconStateOff(Unit));
  SetStatus(24, 0x06);
  for (const StatusBit& state : {IsEconStateOff, IsEconStateInput, IsEconStateIAQ, IsEconStateDirectControl,
                                 IsEconStateOverride, IsEconStateFreeCooling, IsEconStateMinDamper})
    EXPECT_FALSE(state(Unit)) << state.wanted;

  const struct {
    StatusValue field;
    int raw;
    double value;
  } cases[] = {
      {GetReturnAirTemp, 100, 96.53},    {GetDischargeAirTemp, 255, -8.746},
      {GetOutdoorAirTemp, 100, 67.96},   {GetCO2Level, 255, 1999.965},
      {GetHeatingSetpoint, 255, 36.25},  {GetEconDamperPosition, 255, 100},
      {GetRHSetpoint, 51, 20},           {GetOACVoltage, 255, 10},
      {GetEnthalpySetpoint, 100, 8.032}, {GetZoneSensorTemperature, 100, 75},
  };
  for (const auto& [field, raw, value] : cases) {
    SetStatus(field.byte, raw);
    EXPECT_NEAR(field(Unit), value, 1e-6) << "byte " << field.byte;
  }
}

// The records of the fitted boards follow each other; what isn't fitted takes no room.
TEST(ExpansionBoards, AreFoundBehindEachOther) {
  QByteArray reply(77, 0);
  reply[0] = 12;
  reply[12] = 10;
  reply[4] = 1;
  reply[8] = char(125);
  reply[9] = char(125);
  reply[12 + 3] = char(0xA6);
  reply[12 + 4] = char(128);
  reply[22 + 3] = char(0x80);
  reply[22 + 9] = char(135);
  StoreExpansionBoardReply(Unit, reply);

  EXPECT_EQ(GetVAVAnalogInput1(Unit), 0) << "not fitted";
  VAVBoardPresent[Unit] = true;
  EXPECT_EQ(GetVAVAnalogInput1(Unit), 0.04);
  GPBoardPresent[Unit] = true;
  EXPECT_EQ(GetVAVAnalogInput1(Unit), 5.02);
  EXPECT_TRUE(IsVAVRelayOutputOn(Unit));
  EXPECT_FALSE(IsVAVAnalogCh2PidEnabled(Unit));
  EXPECT_TRUE(IsVAVDigitalInput1On(Unit));
  EXPECT_EQ(GetGPAnalogOutput2(Unit), 12.5);
  MGVBoardPresent[Unit] = true;
  EXPECT_TRUE(IsMGVRelayOutputOn(Unit));
  EXPECT_EQ(GetMGVAnalogOutput2(Unit), 14) << "whole volts, 13.5 to the even neighbour";

  UnitExpandedTable[Unit][0] = 255;
  EXPECT_EQ(GetMGVAnalogOutput1(Unit), 0) << "a length that leads out of the reply";
}

TEST(BuildingController, ReadsItsOwnLayout) {
  SetStatus(1, 0x81);
  EXPECT_TRUE(IsBCDigitalInput1On(Unit) && IsBCLightSensorDark(Unit));
  EXPECT_FALSE(IsBCDigitalInput2On(Unit));
  SetStatus(2, 255);
  SetStatus(3, 13);
  EXPECT_EQ(GetBCAnalogInput1(Unit), "10.0");
  EXPECT_EQ(GetBCAnalogInput2(Unit), "0.5");
  SetStatus(5, 122);
  EXPECT_EQ(GetBCTemperatureInput1(Unit), 72);
  EXPECT_EQ(GetBCTemperatureInput2(Unit), -50);
  SetStatus(12, 0xFE);
  EXPECT_FALSE(IsBCOutput4On(Unit));
}
