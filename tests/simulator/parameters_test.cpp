// The parameters of the simulated devices, held against the tables that ship; and blocks that are refused.
#include "core/device_types.h"
#include "core/versions.h"
#include "orva/values/orva_tables.h"
#include "orva/values/orva_value.h"
#include "simulator/rooftop_unit.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

using SimulatedParametersTest = ToolTest;

namespace {

const Address Unit = 5;

// A simulated unit as the tool reads it.
struct Parameters {
  Parameters(const QString& kind, const QString& version, const QString& options)
      : network(QString("%1 %2 %3 %4").arg(Unit).arg(kind, version, options)),
        device{kind == "NTC" ? OrvaDevice::Thermostat : OrvaDevice::Rooftop,
               AskDevice(network, Unit, GroupBusControl, BusControl::AskIdentity)->command, version, Unit},
        tables(device) {}

  double operator()(int block, int index) const {
    const QByteArray bytes = network.At<RooftopUnit>(Unit)->blocks.value(OrvaBlockOnBus(block));
    return OrvaValue(tables.Row({block, index}), device.version, ByteAt(bytes, index - 1));
  }

  SimulatedNetwork network;
  OrvaDevice device;
  OrvaTables tables;
};

void ExpectRising(const QList<double>& values) {
  EXPECT_TRUE(std::ranges::is_sorted(values)) << testing::PrintToString(values);
}

void ExpectWithinLimits(const Parameters& value) {
  ASSERT_TRUE(value.tables.Exist());
  for (const int block : value.device.Blocks()) {
    if (!value.device.Shows(block)) continue;
    for (int index = 1; index <= 27; ++index) {
      const OrvaRow& row = value.tables.Row({block, index});
      SCOPED_TRACE(qPrintable(OrvaNumberText(row.place)));
      ASSERT_TRUE(row.IsUsed());
      ExpectRising({row.MinValue, value(block, index), row.MaxValue});
    }
  }
}

void ExpectLinkedRooftopRules(const Parameters& value) {
  if (!IsFrom(value.device.version, "3.03")) return ExpectRising({value(4, 7), value(4, 8)});
  ExpectRising({value(4, 6), value(4, 7)});
  ExpectRising({value(4, 8), value(4, 9), value(4, 10), value(4, 11), 80});
  ExpectRising(
      {value(6, 7) + value(6, 8), value(6, 15), value(6, 4) - value(6, 2), value(6, 5) - value(6, 3)});
  ExpectRising({0.25, value(6, 9), value(6, 11), value(6, 24), value(6, 25)});
  ExpectRising({0.25, value(6, 10), value(6, 12), value(6, 13), value(6, 14)});
  ExpectRising({value(5, 19), value(5, 20), value(5, 21), value(5, 22)});
  if (!IsTHxType(value.device.type)) return;
  ExpectRising({value(1, 6), value(1, 7)});
  ExpectRising({value(1, 8), value(1, 9)});
  ExpectRising({value(6, 10), value(1, 18), value(1, 19)});
}

}  // namespace

TEST_F(SimulatedParametersTest, RooftopControllersKeepTheTablesLimitsAndTheLinkedRules) {
  for (const char* kind : {"TGx", "TCx", "THx"})
    for (const char* version :
         {"1.00", "2.99", "3.03", "3.05", "4.00", "4.01", "4.10", "5.00", "5.21", "6.99"})
      for (const char* options : {"", "mode=0 four-stage", "zones=1 vav gp mgv siccavel"}) {
        SCOPED_TRACE(testing::Message() << kind << ' ' << version << ' ' << options);
        const Parameters value(kind, version, options);
        ExpectWithinLimits(value);
        ExpectLinkedRooftopRules(value);
      }
}

TEST_F(SimulatedParametersTest, ThermostatControlsKeepTheTablesLimitsAndTheLinkedRules) {
  for (const char* version : {"1.05", "1.10", "2.99"}) {
    SCOPED_TRACE(version);
    const Parameters value("NTC", version, "");
    ExpectWithinLimits(value);
    ExpectRising({0.25, value(BlockA1, 2), value(BlockA1, 3)});
    ExpectRising({0.25, value(BlockA2, 2), value(BlockA2, 3), value(BlockA2, 4)});
    ExpectRising(
        {value(BlockA1, 4) + value(BlockA2, 5), value(BlockA4, 3), value(BlockA2, 1) - value(BlockA1, 1)});
  }
}

TEST_F(SimulatedParametersTest, TheStatusShowsWhatTheParametersSay) {
  for (const char* version : {"4.10", "5.21"}) {
    Parameters value("TGx", version, "siccavel");
    AskDevice(value.network, Unit, GroupStatusRequest, StatusRequest::AskStatus);
    const ReportedBytes& status = value.network.At<RooftopUnit>(Unit)->status;
    const int unoccupied = status.Is(IsOccupied) ? 0 : 1;
    EXPECT_EQ(value(6, 2 + unoccupied), 100 - status.At(GetHeatingSetpoint.byte) / 4.0);
    EXPECT_EQ(value(6, 4 + unoccupied), 100 - status.At(GetCoolingSetpoint.byte) / 4.0);
    EXPECT_NEAR(value(4, 25), status.At(GetRHSetpoint.byte) / 2.55, 0.5);
    EXPECT_EQ(value(5, 16), status.At(GetEconMaxDamperSetting.byte));
  }
}

TEST_F(SimulatedParametersTest, ARefusedBlockIsNeitherGivenNorTaken) {
  SimulatedNetwork network("5 TGx 5.21 refuses=4 withholds=6");
  RooftopUnit& unit = *network.At<RooftopUnit>(Unit);
  unit.refusedReads[5] = OrvaBlock::BlockNotFound;
  unit.refusedWrites[8] = OrvaBlock::OutOfRange;
  const auto read = [&](int block) {
    return AskDevice(network, Unit, GroupOrvaBlock, OrvaBlock::AskBlock + block);
  };
  const auto write = [&](int block) {
    const QByteArray zeros = QByteArray(27, '\0') + '\1';
    return AskDevice(network, Unit, GroupOrvaBlock, OrvaBlock::WriteServiceBlock + block, zeros);
  };
  const auto before = unit.blocks;

  EXPECT_FALSE(read(6));
  EXPECT_EQ(read(5).value().command, OrvaBlock::BlockNotFound);
  EXPECT_EQ(read(4).value().command, OrvaBlock::BlockOfTGx);
  EXPECT_EQ(write(4).value().command, OrvaBlock::ReadWriteError);
  EXPECT_EQ(write(8).value().data.toHex(), "1601") << "service block 8, parameter 1";
  EXPECT_EQ(unit.blocks, before);
  EXPECT_FALSE(write(5));
  EXPECT_NE(unit.blocks, before);
}
