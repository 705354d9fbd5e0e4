// The network view: its rows, the search behind it, new alarms, and the way to a device.
#include "network_view/network_view.h"

#include <QLineEdit>
#include <map>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "bus/polling/poll_list.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "network_view/found_units.h"
#include "platform/files/text_file.h"
#include "platform/registry/settings.h"
#include "platform/timer.h"
#include "tests/support/full_disk.h"
#include "tests/support/network.h"
#include "tests/support/support.h"

TEST(AlarmRing, NewPlacesAreTheNewestFirstAlsoPastTheEndOfTheRing) {
  EXPECT_EQ(NewAlarmPlaces(247, 246), QList<int>{0});
  EXPECT_EQ(NewAlarmPlaces(200, 195), (QList<int>{51, 50, 49, 48, 47}));
  EXPECT_EQ(NewAlarmPlaces(165, 246), (QList<int>{0, 83, 82}));
  EXPECT_EQ(NewAlarmPlaces(200, 200), QList<int>{});
}

TEST(AlarmRing, ItsPointerHasTwoNamesForTheFirstPlace) {
  for (const auto& [reported, pointer] : {std::pair(164, 164), {247, 247}, {163, 247}})
    EXPECT_EQ(ReadAlarmPointer(reported), pointer);
  for (const int mistaken : {0, 162, 248}) EXPECT_EQ(ReadAlarmPointer(mistaken), std::nullopt);
}

namespace {

// The view on a simulated site, from the connection on.
class NetworkViewTest : public ToolTest {
 protected:
  void Open(const QString& description) {
    network = std::make_unique<SimulatedNetwork>(description);
    ASSERT_EQ(network->Error(), "");
    PutOnTheLine(*network);
    NetworkName = "Roof";
    QObject::connect(&OnBus(), &BusEvents::DiscoveryComplete, [this] { view.Open().Present(); });
    ConnectionChoice choice;
    choice.networkName = NetworkName;
    choice.checkForNewControllers = true;
    Connect(choice);
    for (int second = 0; second < 600 && !view.Get(); ++second) Elapse(1000);
    ASSERT_TRUE(view.Get());
  }
  Grid& TheGrid() { return Find<Grid>("frmZVNetwork", "GridCtl"); }
  int RowOf(const QString& address) {
    for (int row = 0; row < TheGrid().RowCount(); ++row) {
      if (TheGrid().Text(row, 0) == address) return row;
    }
    return -1;
  }
  // How many of the unit's alarms came while the view was watching.
  static int AlarmsSeen(Address unit) {
    const auto& stamps = AlarmTimeStamps[unit];
    return std::count_if(stamps.begin(), stamps.end(), [](const QString& seen) { return !seen.isEmpty(); });
  }
  // By a click below the last row, which opens no device.
  bool RowsOpen() {
    const qsizetype messages = dialogs.asked.size();
    emit TheGrid().CellClicked(TheGrid().RowCount(), 0);
    return dialogs.asked.size() == messages;
  }
  QString StatusOf(const QString& address) { return TheGrid().Text(RowOf(address), 12); }

  std::unique_ptr<SimulatedNetwork> network;
  WindowSlot<NetworkView> view;
};

}  // namespace

TEST_F(NetworkViewTest, ANewAlarmShowsOnItsUnitAloneAndAnEventOnNone) {
  Open("1 TGx 5.01\n2 TGx 2.99\n3 NTC 1.05\n");
  Elapse(60'000);
  ASSERT_NE(StatusOf("02"), "Alarm");
  network->At<RooftopUnit>(2)->RaiseAlarm(45);
  Elapse(30'000);
  EXPECT_EQ(StatusOf("02"), "Alarm");
  EXPECT_NE(StatusOf("01"), "Alarm");
  EXPECT_NE(StatusOf("03"), "Alarm");
  EXPECT_EQ(AlarmsSeen(2), 1);

  for (const int event : {1, 40, 41, 80, 82, 95, 127}) network->At<RooftopUnit>(1)->RaiseAlarm(event);
  network->At<RooftopUnit>(1)->status.Set(GetCurrentErrorCode, 0);
  Elapse(30'000);
  EXPECT_EQ(AlarmsSeen(1), 7);
  EXPECT_NE(StatusOf("01"), "Alarm");
}

// Software before 3.00 doesn't tell whether an alarm stands: an event changes nothing there.
TEST_F(NetworkViewTest, AfterAnEventAMarkStandsWhereAnAlarmStands) {
  Open("1 TGx 5.01\n2 TGx 3.02\n3 THx 3.00\n4 TGx 2.99\n5 BC 2.00\n6 TGx 6.01\n7 NTC 1.05\n8 TCx 6.01");
  Elapse(60'000);
  const auto marksAfter = [this](int code, int standing) {
    QStringList marked;
    for (const Address unit : {1, 2, 3, 4}) {
      // Just behind its status, so that the next look comes before the next one.
      bool polled = false;
      const auto connection = QObject::connect(&OnBus(), &BusEvents::StatusArrived,
                                               [&](Address sender) { polled |= sender == unit; });
      EXPECT_TRUE(WaitUntil([&] { return polled; }, 60'000));
      QObject::disconnect(connection);
      network->At<RooftopUnit>(unit)->RaiseAlarm(code);
      network->At<RooftopUnit>(unit)->status.Set(GetCurrentErrorCode, standing);
      Elapse(30'000);
      if (StatusOf(QString("0%1").arg(unit)) == "Alarm") marked << QString::number(unit);
    }
    return marked.join(' ');
  };
  EXPECT_EQ(marksAfter(40, 45), "1 2 3") << "it came before the view did";
  EXPECT_EQ(marksAfter(45, 45), "1 2 3 4");
  EXPECT_EQ(marksAfter(40, 45), "1 2 3 4");
  EXPECT_EQ(marksAfter(40, 0), "4");
  for (const Address unit : {1, 2, 3, 4}) EXPECT_EQ(AlarmsSeen(unit), 4) << unit;
}

TEST_F(NetworkViewTest, ANewAlarmIsLookedUpOnItsPageAndStampedAtItsPlace) {
  Open("1 TGx 5.01\n");
  Elapse(60'000);
  Controller& unit = *network->At<Controller>(1);
  for (const auto& [pointer, place, pageQuestion] : {std::tuple(247, 0, 162),
                                                     {220, 27, 162},
                                                     {219, 28, 161},
                                                     {192, 55, 161},
                                                     {191, 56, 160},
                                                     {164, 83, 160}}) {
    while (unit.alarms.Pointer() != pointer) unit.RaiseAlarm(45);
    Elapse(30'000);
    AlarmTimeStamps[1] = {};
    network->ForgetHeard();
    unit.RaiseAlarm(13);
    Elapse(30'000);
    EXPECT_EQ(network->Heard().count(Frame{1, 6, pageQuestion}), 1) << pointer;
    EXPECT_EQ(AlarmCodes[1][place], 13) << pointer;
    EXPECT_NE(AlarmTimeStamps[1][place], "") << pointer;
    EXPECT_EQ(AlarmsSeen(1), 1) << pointer;
  }
}

TEST_F(NetworkViewTest, AnAlarmIsMarkedBeforeItsPageComesAndOnceOnly) {
  Open("1 TGx 5.01\n2 TGx 5.01\n");
  Elapse(60'000);
  const int pointer = GetAlarmPointer(1);
  network->At<RooftopUnit>(1)->RaiseAlarm(45);
  ASSERT_TRUE(WaitUntil([&] { return GetAlarmPointer(1) != pointer; }, 60'000));
  network->Unplug(1);
  network->At<RooftopUnit>(2)->RaiseAlarm(45);
  Elapse(20'000);
  EXPECT_EQ(StatusOf("02"), "Alarm");
  EXPECT_EQ(AlarmsSeen(1), 1);
  EXPECT_TRUE(DeviceAlarmFlag[1]);
  EXPECT_EQ(AlarmCodes[1][AlarmPlaceOf(pointer)], 0);

  DeviceAlarmFlag[1] = false;  // the user has seen it
  network->Plug(1);
  Elapse(20'000);
  EXPECT_EQ(AlarmCodes[1][AlarmPlaceOf(pointer)], 45);
  EXPECT_NE(StatusOf("01"), "Alarm");
}

TEST_F(NetworkViewTest, ClearedAlarmsAreNoNewOnes) {
  Open("1 TGx 5.01\n2 TGx 2.99\n");
  Elapse(60'000);
  for (const Address unit : {1, 2}) {
    SendBusMessage(High, unit, GroupStatusRequest, StatusRequest::ClearAlarms);
    Elapse(30'000);
    EXPECT_EQ(AlarmsSeen(unit), 0) << unit;
    network->At<RooftopUnit>(unit)->RaiseAlarm(45);
    Elapse(30'000);
    EXPECT_EQ(AlarmsSeen(unit), 1) << unit;
  }
}

// It tells its type, its status and its version one after the other, and a look can come in between.
TEST_F(NetworkViewTest, AlarmsOfAControllerThatHasTakenAnothersPlaceAreNoNewOnes) {
  Open("1 TGx 5.01\n2 TGx 2.99\n");
  for (int exchange = 0; exchange < 10; ++exchange) {
    Elapse(60'000);
    for (const Address unit : {1, 2}) network->Unplug(unit);
    Elapse(60'000 + 500 * exchange);
    network->Replace(exchange % 2 ? "1 TGx 5.01\n2 TGx 2.99" : "1 TCx 6.01 alarm=45\n2 TCx 2.98 alarm=45");
    for (const Address unit : {1, 2}) network->Plug(unit);
    Elapse(60'000);
    for (const Address unit : {1, 2}) {
      EXPECT_EQ(AlarmsSeen(unit), 0) << unit << ", exchange " << exchange;
      EXPECT_FALSE(DeviceAlarmFlag[unit]) << unit << ", exchange " << exchange;
    }
  }
}

// Each of them must be asked for its alarms, half a second apart.
TEST_F(NetworkViewTest, ManyOldUnitsHoldUpNeitherTheGridNorThePolls) {
  QString units;
  for (Address unit = 1; unit <= 40; ++unit) units += QString("%1 TGx 2.99\n").arg(unit);
  Open(units);
  Elapse(120'000);
  network->At<RooftopUnit>(40)->RaiseAlarm(45);
  int polls = 0;
  QObject::connect(&OnBus(), &BusEvents::StatusArrived, [&] { ++polls; });
  int second = 0, stale = 0;
  Timer everySecond(1000, [&] {
    stale = std::max(stale, second - TheGrid().Text(1, 2).toInt());
    ZoneDescriptions[1][0] = QString::number(++second);
  });
  everySecond.SetEnabled(true);
  Elapse(120'000);
  EXPECT_LE(stale, 12) << "seconds for which a row wasn't written";
  EXPECT_GT(polls, 50);
  EXPECT_EQ(StatusOf("40"), "Alarm");
}

TEST_F(NetworkViewTest, AClickOpensThatDeviceOnceTheUnitsHaveReported) {
  Open("1 TGx 5.01\n7 BC 2.00\n");
  emit TheGrid().CellClicked(0, 0);
  EXPECT_EQ(dialogs.AskedTexts().last(), "Please wait for the polling to finish before you view status.");
  EXPECT_FALSE(FindWindow("frmZVDiagnostic"));

  Elapse(60'000);
  emit TheGrid().CellClicked(RowOf("07"), 3);
  ASSERT_TRUE(FindWindow("frmZVDiagnostic"));
  EXPECT_EQ(Caption(&Find("frmZVDiagnostic", "lblunitinfo(1)")), "7 Building Controller - ");
  EXPECT_TRUE(view.Get()->isHidden());
  FindWindow("frmZVDiagnostic")->close();
  Elapse(3000);
  EXPECT_FALSE(view.Get()->isHidden());
}

namespace {

struct OddSite {
  const char* name;
  const char* devices;
  int seconds;  // from the end of the search until the rows open, at most
};
void PrintTo(const OddSite& site, std::ostream* out) { *out << site.name; }

const OddSite OddSites[] = {
    {"DeadSensorOnTheBus", "2 TGx 5.01 sensor dead-sensors", 30},
    {"DeadSensorBehindItsUnit", "2 TGx 5.01 relayed-sensor dead-sensors", 30},
    {"DeadSensorBehindANetworkController", "2 TGx 5.01 sensor dead-sensors\n176 Master 1.02", 30},
    {"RemoteDemandWithoutZones", "2 TGx 5.01 mode=128\n176 Master 1.02", 30},
    {"OldUnitsBehindANetworkController", "2 TGx 2.99\n176 Master 1.02", 5},
};

class OddSiteTest : public NetworkViewTest, public testing::WithParamInterface<OddSite> {};

}  // namespace

TEST_P(OddSiteTest, NoDeviceKeepsTheRowsShut) {
  Open(QString("1 TGx 2.99\n") + GetParam().devices);
  Elapse(GetParam().seconds * 1000);
  EXPECT_TRUE(RowsOpen());
}
INSTANTIATE_TEST_SUITE_P(FirstFill, OddSiteTest, testing::ValuesIn(OddSites));

TEST_F(NetworkViewTest, AMasterThatKeepsTheBusDoesNotKeepTheRowsShut) {
  Open("1 TGx 5.01\n2 THx 5.21 zones=1-2");
  Timer master(1000, [this] { network->Say({1, 6, 134, 130}); });
  master.SetEnabled(true);
  Elapse(45'000);
  EXPECT_FALSE(RowsOpen());
  Elapse(20'000);
  EXPECT_TRUE(RowsOpen());
}

TEST_F(NetworkViewTest, OnASoundSiteTheRowsOpenWhenTheLastZoneHasReported) {
  Open("1 TGx 5.01\n2 THx 5.21 zones=1-2,9\n3 TCx 4.01 relayed-sensor\n32 TGx 5.21 sensor");
  for (int tick = 0; tick < 60 && !RowsOpen(); ++tick) Elapse(500);
  ASSERT_TRUE(RowsOpen());
  ASSERT_EQ(TheGrid().RowCount(), 10);
  for (int row = 0; row < TheGrid().RowCount(); ++row) EXPECT_NE(TheGrid().Text(row, 4), "---") << row;
}

TEST_F(NetworkViewTest, ClosingEndsTheProgramAndKeepsTheListOfUnits) {
  Open("1 TGx 5.01\n7 BC 2.00\n");
  Elapse(60'000);
  ExpectProgramEnd(
      [this] { EXPECT_EQ(FileText("NetworkDatabase/Roof_Initial.dat"), "2\n1\n7\n\"\"\n\"\"\n"); });
  view.Get()->close();
  FAIL() << "the program goes on";
}

TEST_F(NetworkViewTest, AListOfUnitsThatIsNewAndFindsNoRoomIsSaid) {
  NetworkName = "Roof";
  UnitPresent[1] = true;
  StorePollList();
  WithRoomFor(0, StorePollList);
  EXPECT_EQ(dialogs.AskedTexts(), QStringList());
  UnitPresent[7] = true;
  WithRoomFor(0, StorePollList);
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("The list of the units of Roof could not be saved."));
  EXPECT_EQ(FileText("NetworkDatabase/Roof_Initial.dat"), "1\n1\n\"\"\n");
}

TEST_F(NetworkViewTest, AListOfUnitsIsReplacedUnlessItIsSoundAndLonger) {
  const QString file = "NetworkDatabase/Roof_Initial.dat", found = "2\n1\n93\n\"\"\n\"\"\n";
  NetworkName = "Roof";
  UnitPresent[1] = UnitPresent[93] = true;
  for (const auto& [stored, stays] : std::map<QString, bool>{{"3\n1\n2\n3\n", true},
                                                             {"1\n5\n", false},
                                                             {"2\n1\n2\n", false},
                                                             {"5,1,2\n", false},
                                                             {"500\n", false},
                                                             {"3,1,x,3\n", false}}) {
    PutFile(file, stored);
    StorePollList();
    EXPECT_EQ(FileText(file), stays ? stored : found) << stored.toStdString();
  }
  PutFile(file, found);
  EXPECT_EQ(ReadPollList("Roof"), (QList<Address>{1, 93}));
}

TEST_F(NetworkViewTest, ClosingEndsTheProgramAlsoWhileAUnitIsBeingAsked) {
  Open("1 TGx 2.99\n2 TGx 2.99\n");
  Elapse(60'000);
  ExpectProgramEnd();
  Timer closeInAWait(100, [this] {
    if (!IsOutermostEventLoop()) view.Get()->close();
  });
  closeInAWait.SetEnabled(true);
  Elapse(20'000);
  FAIL() << "the program goes on";
}

TEST_F(NetworkViewTest, TheNetworkGetsANameAndItsGridGoesToFilesAndPaper) {
  WriteSetting("SerialPorts/COM1", "/dev/null");
  Open("1 TGx 5.01\n7 BC 2.00\n");
  Elapse(60'000);
  const QString window = "frmZVNetwork", dialog = "frmKVSWAddNewNetworkX";
  Choose(window, "mnuAddNewNetwork");
  Find<QLineEdit>(dialog, "txtNetworkName").setText("Attic");
  Find<ComboBox>(dialog, "cboModemName").setCurrentIndex(0);
  Elapse(10'000);
  EXPECT_EQ(FindWindow(window)->windowTitle(), "Zelvo - Roof") << "the view goes on behind the dialog";
  Click(dialog, "cmdDone");
  EXPECT_EQ(FindWindow(window)->windowTitle(), "Zelvo - Attic");

  dialogs.WillEnter(home.path() + "/Attic.txt");
  Choose(window, "mnuSaveUnitStatusReport");
  const QString saved = ReadTextFile(home.path() + "/Attic.txt").value_or(QString());
  EXPECT_TRUE(saved.startsWith("REPORT FOR STATUS (Attic) created by Zelvo\n"));
  EXPECT_TRUE(saved.contains("\n07            BC -Building Controller"));
  Choose(window, "mnuPrintUnitStatus");
  EXPECT_EQ(printer.Lines().value(0), "     REPORT FOR CONTROLLER STATUS (Attic) created by Zelvo");
}

TEST_F(NetworkViewTest, ANetworkWithoutUnitsIsSaidOnce) {
  Open("");
  Elapse(60'000);
  EXPECT_EQ(dialogs.AskedTexts().size(), 1);
  EXPECT_TRUE(dialogs.AskedTexts().value(0).startsWith("No HVAC unit/controller found in the network."));
  EXPECT_EQ(Find<QLabel>("frmZVNetwork", "lblmsg").text(), dialogs.AskedTexts().value(0));
  EXPECT_EQ(TheGrid().RowCount(), 0);
}

TEST_F(NetworkViewTest, OnASmallScreenDescriptionsAndStatusStayInSight) {
  Open("1 TGx 5.01\n");
  const auto endOfStatus = [this] {
    return TheGrid().columnViewportPosition(12) + TheGrid().columnWidth(12);
  };
  const int description = QFontMetrics(TheGrid().font()).horizontalAdvance("Meeting room 12");
  for (const int width : {895, 950, 1024, 1366}) {
    view.Get()->resize(width, 600);
    EXPECT_LE(endOfStatus(), TheGrid().viewport()->width()) << width;
    EXPECT_GT(TheGrid().columnWidth(2), description) << width;
  }
}
