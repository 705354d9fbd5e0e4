// The tool finds every device of a simulated site.
#include "bus/bus_events.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

namespace {

struct SimulatorDiscoveryTest : ToolTest {
  void FindAll(SimulatedNetwork& network) {
    ASSERT_EQ(network.Error(), "");
    PutOnTheLine(network);
    bool complete = false;
    QObject::connect(&OnBus(), &BusEvents::DiscoveryComplete, [&] { complete = true; });
    ConnectionChoice choice;
    choice.checkForNewControllers = true;
    Connect(choice);
    ASSERT_TRUE(WaitUntil([&] { return complete; }, 600'000));
    Elapse(600'000);
  }

  // How many zones of the unit have told their temperature.
  int ZonesHeard(Address unit) {
    int count = 0;
    for (int zone = 0; zone < UnitsInBlock; ++zone) count += GetZoneTemperature(unit, zone) != 100;
    return count;
  }
};

}  // namespace

TEST_F(SimulatorDiscoveryTest, TheToolFindsAFullSite) {
  SimulatedNetwork network(ShippedNetwork("full"));
  FindAll(network);
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    const bool old = GetVersionText(unit) == "2.99";
    EXPECT_EQ(GetDataLevel(unit), old ? ShortStatusKnown : StatusKnown) << unit;
  }
  const std::map<Address, int> zones = {{4, 8}, {5, 9}, {9, 1}, {23, 0}, {24, 1}, {41, 1}, {84, 31}};
  for (const auto& [unit, count] : zones) EXPECT_EQ(ZonesHeard(unit), count) << unit;
}

TEST_F(SimulatorDiscoveryTest, TheToolFindsWhatANetworkControllerRuns) {
  SimulatedNetwork network(R"(
    1    TGx     5.01  sensor
    2    BC      2.00
    3    TCx     5.01  zones=5-7
    176  Master  1.02
  )");
  FindAll(network);
  for (Address unit : {1, 2, 3}) EXPECT_EQ(GetDataLevel(unit), StatusKnown) << unit;
  EXPECT_EQ(ZonesHeard(1), 1);
  EXPECT_EQ(ZonesHeard(3), 3);
}
