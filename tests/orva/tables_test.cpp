// Which tables describe a device, and what is read of its stored blocks by them.
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "orva/node_device.h"
#include "orva/values/orva_tables.h"
#include "orva/values/stored_parameters.h"
#include "orva/working_set.h"
#include "tests/support/support.h"

namespace {

constexpr int Gas = 48, Electric = 64;

OrvaDevice Rooftop(const QString& version) { return {OrvaDevice::Rooftop, Gas, version}; }

QString Record(const QString& number, const QString& code = "0") {
  return '"' + number + R"(","Name",1,2,3.5,4,-0.5,")" + code + R"(",6,7,"deg.F","This, and that")" + '\n';
}

class OrvaTablesTest : public ToolTest {
 protected:
  void PutTable(const QString& name, const QString& text) { PutFile("ORVADatabase/" + name + ".dat", text); }

  static void Know(Address unit, int type, const QByteArray& version) {
    UnitStatusTable[unit][DataLevelRow] = VersionKnown;
    UnitStatusTable[unit][DeviceTypeRow] = type;
    for (int i = 0; i < version.size(); ++i) UnitStatusTable[unit][VersionRow + i] = version[i];
  }

  static void Receive(Address unit, OrvaSlot slot, int value, int mark = 1) {
    StoreBytes(OrvaDeviceBlock[unit][slot], QByteArray(ParametersInBlock, char(value)) + char(mark));
    OrvaBlockReceived[unit][slot] = true;
  }
};

}  // namespace

TEST(OrvaVersions, FallIntoGroups) {
  const std::pair<const char*, const char*> cases[] = {
      {"1.02", "v1_0"}, {"1.03", "v1_1"}, {"2.99", "v1_1"}, {"3.03", "v3_0"}, {"3.05", "v3_1"}, {"3.06", ""},
      {"4.00", "v4"},   {"4.09", "v4_0"}, {"6.12", "v6_1"}, {" ", ""},        {"5./1", ""},     {"x.00", ""}};
  for (const auto& [version, key] : cases) EXPECT_EQ(Rooftop(version).ControllerVersionKey(), key) << version;
  EXPECT_EQ((OrvaDevice{OrvaDevice::Thermostat, NTCType, "2.13"}.ControllerVersionKey()), "v2_1");

  EXPECT_TRUE(Rooftop("5.21").FitsVersion("5.29") && Rooftop("3.06").FitsVersion("3.06"));
  EXPECT_FALSE(Rooftop("5.21").FitsVersion("5.19") || Rooftop("3.06").FitsVersion("3.07"));
  EXPECT_FALSE(Rooftop(" ").FitsVersion(" ")) << "two units that haven't told their versions";
}

TEST_F(OrvaTablesTest, ARowDescribesTheByteAtItsPlace) {
  PutTable("ORVA_Block6_v9_0", Record("6.01") + Record("") + Record("6.09", "X"));
  const OrvaTables tables(Rooftop("9.00"));
  EXPECT_FALSE(tables.Row({6, 2}).IsUsed() || tables.Row({6, 4}).IsUsed() || tables.Row({4, 1}).IsUsed());
  const OrvaRow& row = tables.Row({6, 3});
  EXPECT_EQ(row.place, (OrvaNumber{6, 3}));
  EXPECT_EQ((QStringList{row.ParamNumber, row.ParamName, row.TypeCode, row.Units, row.Description}.join('|')),
            "6.09|Name|X|deg.F|This, and that");
  EXPECT_EQ((std::vector{row.MinValue, row.DefaultValue, row.MaxValue, row.Factor1, row.Factor2, row.MinCount,
                         row.MaxCount}),
            (std::vector<double>{1, 2, 3.5, 4, -0.5, 6, 7}));
}

TEST_F(OrvaTablesTest, ADamagedFileLeavesItsRowsUnused) {
  PutTable("ORVA_Block6_v9_0", Record("6.01").repeated(30));
  PutTable("ORVA_Block4_v9_0", Record("4.01") + Record("4.02").remove(",6") + Record("4.03"));
  PutTable("ORVA_Block5_v9_0", Record("5.01") + Record("5.02").left(20));
  const OrvaTables tables(Rooftop("9.00"));
  EXPECT_EQ(tables.Rows(6).size(), ParametersInBlock);
  EXPECT_TRUE(tables.Row({6, 27}).IsUsed());
  EXPECT_FALSE(tables.Row({4, 1}).IsUsed() || tables.Row({5, 1}).IsUsed());
}

TEST_F(OrvaTablesTest, AVersionWithoutFilesHasNoneUntilTheyAreBrought) {
  PutTable("ORVA_Block4_v9_1", Record("4.01"));
  EXPECT_FALSE(OrvaTables(Rooftop("9.10")).Exist());
  EXPECT_FALSE(OrvaTables(Rooftop("9.10")).Row({4, 1}).IsUsed());
  PutTable("ORVA_Block6_v9_1", "");
  EXPECT_TRUE(OrvaTables(Rooftop("9.10")).Row({4, 1}).IsUsed());
  EXPECT_FALSE(OrvaTables(Rooftop("3.06")).Exist()) << "not those of the device before";
}

TEST_F(OrvaTablesTest, EachUnitIsReadByItsOwnBlocksAndTables) {
  PutTable("ORVA_Block6_v9_0", Record("6.01", "A"));
  PutTable("ORVA_Block6_v9_1", Record("6.01", "B"));
  PutTable("ORVA_Block6_v1_1", Record("6.01", "c"));
  Know(1, Gas, "9.00");
  Know(2, Electric, "9.10");
  Know(3, Gas, "2.99");
  for (const Address unit : {1, 2, 3}) Receive(unit, 6, 10 * unit);
  Receive(2, HeatingSlot, 7);
  Receive(2, 4, 7, 0);

  EXPECT_EQ(StoredOrvaValue(1, {6, 1}), 20);
  EXPECT_EQ(StoredOrvaValue(2, {6, 1}), 80);
  EXPECT_FALSE(StoredOrvaValue(3, {6, 1})) << "its block 6 has no table";
  EXPECT_EQ(StoredOrvaRaw(2, {2, 27}), 7);
  EXPECT_FALSE(StoredOrvaRaw(2, {3, 1})) << "the heating block of another family";
  EXPECT_FALSE(StoredOrvaRaw(2, {4, 1})) << "it didn't come whole";
  ForgetOrvaBlocks(2);
  EXPECT_FALSE(StoredOrvaRaw(2, {6, 1}));
  EXPECT_EQ(StoredOrvaRaw(1, {6, 1}), 10);
}

// Else the window of the sensor never opens, and its unit's parameters stand in its place.
TEST_F(OrvaTablesTest, ASensorIsSetUpUnlessItsUnitIsTooOld) {
  const struct {
    int type;
    const char* version;
    OrvaDevice::Kind kind;
  } cases[] = {{Gas, "4.99", OrvaDevice::Rooftop},
               {Gas, "5.00", OrvaDevice::Sensor},
               {NTCType, "1.09", OrvaDevice::Thermostat},
               {NTCType, "1.10", OrvaDevice::Sensor}};
  UnitStatusTable[1][GetZoneDeviceConfig.byte] = OwnSensorBit;
  UnitStatusTable[1][StatusStoredRow] = 1;
  for (const auto& [type, version, kind] : cases) {
    Know(1, type, version);
    EXPECT_EQ(OrvaDeviceOf({1, 1}).kind, kind) << version;
  }
}

TEST_F(OrvaTablesTest, AWorkingSetKeepsItsEditsWhileBlocksArrive) {
  Know(1, NTCType, "1.10");
  Receive(1, HeatingSlot, 1);
  Receive(1, 4, 4);
  WorkingSet set = WorkingSet::Stored(OrvaDevice::Controller(1));
  EXPECT_EQ(OrvaBlockNames(set.Missing()), "Block A3-Miscellaneous, Block A4-System 1");
  EXPECT_TRUE(set.SetRaw({BlockA2, 27}, 200));
  EXPECT_FALSE(set.SetRaw({BlockA3, 1}, 200) || set.SetRaw({BlockA2, 28}, 200));
  EXPECT_FALSE(set.SetBlock(4, QByteArray(27, 0)) || set.SetBlock(BlockA3, QByteArray(26, 0)));

  for (const int slot : {4, 5, 6}) Receive(1, slot, 9);
  set.FillMissing();
  EXPECT_TRUE(set.IsComplete());
  EXPECT_EQ(set.Block(BlockA2), QByteArray(26, 4) + char(200));
  EXPECT_EQ(StoredOrvaRaw(1, {BlockA2, 27}), 9);
}

TEST_F(OrvaTablesTest, NobodyMissesBlock6OfAnEarlyController) {
  EXPECT_EQ(WorkingSet(Rooftop("2.99")).Missing(), (QList<int>{3, 4, 5}));
  EXPECT_EQ(WorkingSet(Rooftop("3.00")).Missing(), (QList<int>{3, 4, 5, 6}));
  EXPECT_FALSE(WorkingSet().IsComplete());
}

TEST_F(OrvaTablesTest, AZoneLinkHasTwoBlocksOfItsOwnLengths) {
  PutTable("ZL_v1_0", Record("01").repeated(180));
  PutTable("ZLTC_v1_0", Record("001"));
  StoreZLOrva(4, QByteArray(120, 3));
  const WorkingSet set = WorkingSet::Stored(OrvaDevice::ZoneLinkOf(4));
  EXPECT_EQ(set.Block(ZoneLinkBlock), QByteArray(120, 3));
  EXPECT_EQ(set.Missing(), QList<int>{TimeClockBlock});
  EXPECT_TRUE(OrvaTables(set.Owner()).Row({ZoneLinkBlock, 176}).IsUsed());
  EXPECT_EQ(OrvaTables(set.Owner()).Row({TimeClockBlock, 1}).ParamNumber, "001");
}
