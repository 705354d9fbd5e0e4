// The tables that ship, as the tool loads and converts them.
#include "core/device_types.h"
#include "orva/values/orva_tables.h"
#include "orva/values/orva_value.h"
#include "orva/values/shown_value.h"
#include "simulator/zone_link.h"
#include "tests/support/support.h"

using ShippedTablesTest = ToolTest;

namespace {

// Each is shown as it was set.
void ExpectValuesCanBeStored(const OrvaDevice& device) {
  const OrvaTables tables(device);
  ASSERT_TRUE(tables.Exist()) << qPrintable(device.version);
  for (const int block : device.Blocks())
    for (const OrvaRow& row : tables.Rows(block)) {
      if (!row.IsUsed()) continue;
      // Older software takes no deadband of 0, and stores 1.
      const bool deadband = block == 6 && (row.place.index == 7 || row.place.index == 8);
      for (const double value : {row.MinValue, row.DefaultValue, row.MaxValue}) {
        SCOPED_TRACE(qPrintable(QString("%1 of %2: %3").arg(row.ParamNumber, device.version).arg(value)));
        const auto raw = OrvaRaw(row, device.version, value);
        ASSERT_TRUE(raw);
        EXPECT_NEAR(OrvaValue(row, device.version, *raw), value, deadband && value == 0 ? 1 : 0.5);
      }
      if (row.Units != "deg.F") continue;
      for (double degree = std::ceil(row.MinValue); degree <= row.MaxValue; ++degree) {
        const auto raw = OrvaRaw(row, device.version, degree);
        const double listed = ShowOrvaValue(row, device.version, raw.value_or(0), "F").value;
        EXPECT_NEAR(listed, degree, deadband && degree == 0 ? 1 : 0) << qPrintable(row.ParamNumber);
      }
    }
}

}  // namespace

TEST_F(ShippedTablesTest, EveryLimitDefaultAndWholeDegreeCanBeStored) {
  for (const char* version : {"1.00", "2.99", "3.03", "3.04", "4.00", "4.01", "4.99", "5.00", "5.21", "6.99"})
    for (const int type : {0x30, 0x40, 0x50}) ExpectValuesCanBeStored({OrvaDevice::Rooftop, type, version});
  for (const char* version : {"1.00", "1.10", "2.99"})
    ExpectValuesCanBeStored({OrvaDevice::Thermostat, NTCType, version});
  ExpectValuesCanBeStored({OrvaDevice::Sensor});
  ExpectValuesCanBeStored({OrvaDevice::ZoneLink});
}

TEST_F(ShippedTablesTest, TheValuesThatTurnSomethingOffCanBeReached) {
  const struct {
    const char* version;
    OrvaNumber number;
    int value, raw;
  } cases[] = {{"4.10", {5, 20}, -31, 255}, {"4.10", {5, 21}, 132, 0},  {"4.10", {6, 20}, 71, 138},
               {"5.21", {5, 20}, -31, 255}, {"5.21", {5, 21}, 132, 0},  {"5.21", {6, 20}, 71, 138},
               {"5.21", {7, 6}, 91, 108},   {"5.21", {4, 25}, 100, 100}};
  for (const auto& [version, number, value, raw] : cases) {
    const OrvaRow& row = OrvaTables({OrvaDevice::Rooftop, 0x30, version}).Row(number);
    SCOPED_TRACE(qPrintable(row.ParamNumber + " of " + version));
    EXPECT_TRUE(row.MinValue <= value && value <= row.MaxValue);
    EXPECT_EQ(OrvaRaw(row, version, value), raw);
    EXPECT_EQ(std::lround(OrvaValue(row, version, raw)), value);
  }
}

TEST_F(ShippedTablesTest, TheDefaultsOfZoneDevicesAreThoseThatTheyComeWith) {
  const auto expectDefaults = [](OrvaDevice::Kind kind, int block, const QByteArray& bytes) {
    const OrvaTables tables({kind});
    for (int byte = 0; byte < bytes.size(); ++byte) {
      const OrvaRow& row = tables.Row(OrvaNumber::OfByte(block, byte));
      EXPECT_EQ(OrvaRaw(row, {}, row.DefaultValue), ByteAt(bytes, byte)) << qPrintable(row.ParamName);
    }
  };
  const ZoneLink link(DeviceDescription{});
  expectDefaults(OrvaDevice::ZoneLink, ZoneLinkBlock, link.parameters);
  expectDefaults(OrvaDevice::ZoneLink, TimeClockBlock, link.clockParameters);
  expectDefaults(OrvaDevice::Sensor, SensorBlock,
                 QByteArray::fromHex(
                     "14 62 10 00 00 00 00 00 00 33 ff 99 80 c9 03 02 04 08 78 04 03 02 04 08 78 04 28"));
}
