// The tree of controllers and zones.
#include <QApplication>
#include <QScrollBar>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_contact.h"
#include "platform/controls/tree.h"
#include "platform/program/program_font.h"
#include "tests/support/diagnostic_support.h"

namespace {

constexpr int ConfigByte = 59, ModeByte = 27;

// A unit that has reported its status, with these bytes.
void PutUnit(Address unit, int type, int config = 0, int mode = 0) {
  UnitPresent[unit] = true;
  StoreStatusReply(unit, QByteArray(1, char(type)));
  StoreStatusReply(unit, "5.01");
  QByteArray status(72, '\0');
  status[ConfigByte] = char(config);
  status[ModeByte] = char(mode);
  StoreStatusReply(unit, status);
}

// "parent > node: text", without the network's own node.
QStringList Nodes() {
  QStringList nodes;
  for (const TreeNode& node : ControllerTree().mid(1))
    nodes.append(KeyOf(node.parent) + " > " + KeyOf(node.device) + ": " + node.text);
  return nodes;
}

}  // namespace

class ControllerTreeTest : public ToolTest {};

TEST_F(ControllerTreeTest, AUnitShowsTheZonesThatItHas) {
  PutUnit(3, BCType);
  PutUnit(7, 0x3F);
  PutUnit(40, NTCType, 0x40);
  ZoneStatusTable[40][8][0] = 1;  // its sensor's place repeats every 31 units
  PutUnit(12, 0x4F, 0x21);
  ZoneLinkPresent[12] = true;
  ZonePresent[12][0] = ZonePresent[12][2] = true;
  ZoneStatusTable[12][2][0] = 1;
  PutUnit(13, 0x4F);
  ZoneLinkPresent[13] = true;
  ZoneReplyValues[13] = 12;  // it shares the zone link of unit 12
  PutUnit(14, 20);           // nobody knows what it is
  EXPECT_EQ(Nodes(), (QStringList{"Network > Controller3: 03 BC  v5.01",
                                  "Network > Controller7: 07 VRX v5.01", "Controller7 > 7Zone1: ZON 1",
                                  "Network > ZL12: ZL 12", "ZL12 > Controller12: 12 VRX v5.01",
                                  "Controller12 > 12Zone1: CS 1", "Controller12 > 12Zone3: CSZ 3",
                                  "ZL12 > Controller13: 13 VRX v5.01", "Controller13 > 13Zone1: ZON 1",
                                  "Network > Controller40: 40 NTC v5.01", "Controller40 > 40Zone1: CSZ 1"}));
  EXPECT_EQ(LiveNodeText({12, 3}), "CSZ 3 - Satisfied");
  EXPECT_EQ(LiveNodeText({12, 1}), "CS 1 - Idle");
  EXPECT_EQ(LiveNodeText({3, 0}), "03 BC v5.01 - Online");
}

TEST_F(ControllerTreeTest, BehindANetworkControllerTheModeTellsWhoseTheZonesAre) {
  NetworkControllerMaster = true;
  for (const Address unit : {5, 6}) {
    PutUnit(unit, 0x3F, 0, unit == 5 ? 129 : 0);
    ZoneLinkPresent[unit] = true;
    ZonePresent[unit][1] = true;
  }
  EXPECT_EQ(Nodes(), (QStringList{"Network > ZL5: ZL 5", "ZL5 > Controller5: 05 VRX v5.01",
                                  "Controller5 > 5Zone2: CS 2", "Network > Controller6: 06 VRX v5.01",
                                  "Controller6 > 6Zone1: ZON 1"}));
  PutUnit(5, 0x3F, 0x40, 209);
  EXPECT_EQ(LiveNodeText({5, 2}), "CS 2 - Standby") << "a zone stays one while its unit does something else";
  EXPECT_EQ(SensorSlotOf({5, 2}), 1) << "and isn't taken for the unit's own sensor";
  PutUnit(37, 0x3F, 0x40);
  ZoneLinkPresent[37] = true;
  EXPECT_EQ(SensorSlotOf({37, 1}), 5) << "the sixth of its block of addresses";
}

TEST_F(ControllerTreeTest, EveryKeyNamesItsNode) {
  for (const Selection node : {Selection{}, {9, 0}, {9, 12}, {10, 3}, {93, 31}, {12, -1}})
    EXPECT_EQ(SelectionOf(KeyOf(node)), node) << KeyOf(node).toStdString();
}

class LettersTest : public DiagnosticTest, public ::testing::WithParamInterface<double> {};
INSTANTIATE_TEST_SUITE_P(Sizes, LettersTest, ::testing::Values(1, 1.4));

TEST_P(LettersTest, TheTreeShowsItsLongestNodeWithoutScrolling) {
  UseProgramFont();
  QFont letters = QApplication::font();
  letters.setPointSizeF(letters.pointSizeF() * GetParam());
  QApplication::setFont(letters);
  ConnectTo("1 TGx 5.01 zones=1-31\n2 BC 2.00\n" + [] {
    QString more;
    for (int unit = 3; unit <= 31; ++unit) more += QString("%1 TCx 4.01\n").arg(unit);
    return more;
  }());
  OpenOn(1, 31);
  auto& tree = Find<Tree>(Diagnostic, "tvwControllers");
  ASSERT_EQ(tree.SelectedKey(), "1Zone31");
  tree.currentItem()->setText(0, "CSZ 31 - Heating Wait");
  tree.FindNode("Controller2")->setText(0, "02 BC  v2.00 - Offline");
  tree.resizeColumnToContents(0);
  EXPECT_LE(window.Get()->minimumSizeHint().width(), 1366) << "it stays on a notebook's screen";
  EXPECT_TRUE(tree.verticalScrollBar()->isVisible());
  EXPECT_FALSE(tree.horizontalScrollBar()->isVisible());
}
