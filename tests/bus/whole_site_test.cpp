// The tool on a whole site, for as long as a technician leaves it running.
#include "bus/bus_events.h"
#include "bus/line/bus_control.h"
#include "bus/line/connect.h"
#include "bus/polling/polling.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "platform/timer.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

namespace {

constexpr int Minute = 60000, Hour = 60 * Minute;

}  // namespace

class SiteTest : public ToolTest {
 protected:
  SiteTest() {
    UseLinkForTests([this](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(*network); });
  }

  void ConnectTo(const QString& description) {
    network = std::make_unique<SimulatedNetwork>(description);
    ASSERT_EQ(network->Error(), "");
    Connect({});
    ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 10 * Minute));
    Elapse(5 * Minute);
  }

  // Units of the site that aren't known, or whose news have stopped to come.
  QList<Address> Missing() const {
    QList<Address> missing;
    for (const Address unit : network->Addresses()) {
      if (!IsUnitAddress(unit)) continue;
      if (!UnitPresent[unit] || GetDataLevel(unit) < ShortStatusKnown || GetNoResponseCount(unit) > 3)
        missing.append(unit);
    }
    return missing;
  }

  std::unique_ptr<SimulatedNetwork> network;
};

TEST_F(SiteTest, AUnitThatAnswersIsNeverTakenForOffline) {
  network = std::make_unique<SimulatedNetwork>(
      "1 TGx 4.01\n2 TCx 2.99 mode=0\n3 THx 6.01 zones=1-12\n4 NTC 1.05\n5 BC 2.00\n6 TGx 4.01 sensor\n"
      "7 TGx 5.01 relay\n8 TCx 5.01 relayed-sensor\n");
  Connect({});
  for (int waited = 0; waited < 5 * Minute; waited += 100) {
    Elapse(100);
    for (Address unit = 1; unit <= 8; ++unit)
      ASSERT_FALSE(HasFallenSilent(unit)) << unit << " after " << waited << " ms";
  }
}

TEST_F(SiteTest, FindsEveryDeviceOfAFullSiteAndKeepsThemForHours) {
  ConnectTo(ShippedNetwork("full").remove("offline=900"));
  EXPECT_EQ(Missing(), QList<Address>());
  Elapse(3 * Hour);
  EXPECT_EQ(Missing(), QList<Address>());
  EXPECT_TRUE(ZonePolled[5]);
  EXPECT_TRUE(MGVBoardPresent[1]);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}

TEST_F(SiteTest, ASiteWithANetworkController) {
  ConnectTo("176 Master 1.02\n 1 TGx 5.01 zones=1-4 mode=128\n 2 TCx 4.01 sensor\n 4 NTC 1.05");
  EXPECT_EQ(Missing(), QList<Address>());
  Elapse(Hour);
  EXPECT_EQ(Missing(), QList<Address>());
  EXPECT_TRUE(ZonePolled[1]);
  EXPECT_TRUE(ZonePolled[2]);
  GiveBusBack();
  EXPECT_EQ(network->Heard().last().command, BusControl::ReleaseBus);
}

TEST_F(SiteTest, NobodyHoldsUpTheSearchBehindANetworkController) {
  network = std::make_unique<SimulatedNetwork>("176 Master 1.02\n 1 TGx 5.01\n 2 THx 2.99\n 3 TCx 5.01");
  network->faults.swallowed = 1;  // the list of the units
  Connect({});
  ASSERT_TRUE(WaitUntil([] { return UnitPresent[3]; }, Minute));
  network->Unplug(3);
  EXPECT_TRUE(WaitUntil([] { return NetworkEstablished; }, Minute))
      << "one is too old for zones, one has left";
}

TEST_F(SiteTest, AUnitThatHibernatedAtTheConnectGetsItsZonesBackFromTheNetworkController) {
  const auto tell = [this](Address unit, int group, int command) {
    network->Hear(Frame{unit, group, command, 130}.Bytes());
    Elapse(Minute);
  };
  network = std::make_unique<SimulatedNetwork>("176 Master 1.02\n 5 TGx 5.01 zones=1-3\n 6 TGx 5.01 mode=0");
  tell(5, GroupUnitCommand, UnitCommand::Hibernate);
  Connect({});
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, 10 * Minute));
  EXPECT_EQ(PresentSlots(5), QList<int>());
  network->ForgetHeard();
  tell(5, GroupUnitCommand, UnitCommand::EndHibernation);
  EXPECT_EQ(PresentSlots(5), (QList<int>{0, 1, 2}));

  tell(5, GroupUnitCommand, UnitCommand::Hibernate);
  tell(5, GroupUnitCommand, UnitCommand::EndHibernation);
  for (const int mode : {RemoteStandby, RemoteDemand}) tell(6, GroupSystemMode, mode);  // a thermostat's test
  const Frame question{NetworkController, GroupNetworkService, NetworkService::AskZonePresence, OwnAddress,
                       "\5"};
  EXPECT_EQ(network->Heard().count(question), 1);
  EXPECT_FALSE(network->Heard().contains(
      Frame{NetworkController, GroupNetworkService, NetworkService::AskZonePresence, OwnAddress, "\6"}));
}

TEST_F(SiteTest, TheSearchForASingleUnitGoesOnBehindANetworkController) {
  network = std::make_unique<SimulatedNetwork>("176 Master 1.02\n 20 TGx 5.01\n 25 TGx 5.01");
  ConnectionChoice choice;
  choice.target = ConnectionChoice::Target::SingleUnit;
  Connect(choice);
  // It may name its units at any time, for another master as well.
  Timer lists(4000, [this] { network->Hear(Frame{176, 0xC0, 0xC8, 130}.Bytes()); });
  lists.SetEnabled(true);
  ASSERT_TRUE(WaitUntil([] { return NetworkEstablished; }, Minute));
  Elapse(Minute);
  for (Address unit = 1; unit < 20; ++unit) EXPECT_EQ(network->HeardBy(unit).size(), 1) << unit;
  EXPECT_TRUE(UnitPresent[20]);
  EXPECT_FALSE(UnitPresent[25]);
}

TEST_F(SiteTest, ASingleUnitThatNeverSendsItsStatusEndsTheSearchAllTheSame) {
  network = std::make_unique<SimulatedNetwork>("1 TGx 5.01 ignores=134");
  ConnectionChoice choice;
  choice.target = ConnectionChoice::Target::SingleUnit;
  Connect(choice);
  EXPECT_TRUE(WaitUntil([] { return NetworkEstablished; }, Minute));
}

TEST_F(SiteTest, AnotherMasterLendsTheBusAgainAndAgain) {
  ConnectTo("130 Master 1.02\n 1 TGx 5.01 zones=1-4\n 2 TCx 4.01 sensor\n 3 BC 2.00");
  Elapse(Hour);
  EXPECT_EQ(Missing(), QList<Address>());
  EXPECT_TRUE(ZonePolled[1]);
}

TEST_F(SiteTest, LosesNobodyOnABadLineWithAnotherMaster) {
  ConnectTo(ShippedNetwork("full").remove("offline=900") + "\n 130 Master 1.02");
  for (int i = 0; i < 2000; ++i) {
    network->faults.damaged = i % 3;
    network->faults.swallowed = i % 2;
    network->faults.joined = i % 5 == 0;
    network->faults.extraDelay = i % 7 * 150;
    Elapse(7000);
  }
  network->faults = {};
  Elapse(5 * Minute);
  EXPECT_EQ(Missing(), QList<Address>());
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
}
