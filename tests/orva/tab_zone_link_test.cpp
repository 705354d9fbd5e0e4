// What the tab itself offers of a zone link whose window can't open, because its first set hasn't come.
#include <QAction>
#include <QPushButton>

#include "core/shared_state.h"
#include "platform/controls/scroll_bar.h"
#include "tests/orva/tab_support.h"

using OrvaZoneLinkTest = OrvaTabTest;

TEST_F(OrvaZoneLinkTest, TheSetThatCameIsListedAndNothingIsSent) {
  ConnectTo("3 THx 6.01 zones=1-4\n");
  OpenOn(3);
  ClickNode("ZL3");
  auto& link = dynamic_cast<ZoneLink&>(*network->At<RooftopUnit>(3)->zoneDevices.at(NetworkController));
  link.parameters.clear();
  EnterAgain();
  ASSERT_FALSE(ZoneDataFlags.ZL[3]);
  ASSERT_TRUE(ZoneDataFlags.ZLTC[3]);
  for (const char* question : {"b0c0c0", "b0c042", "b0c043"})
    EXPECT_TRUE(network->Heard().contains(Frame{3, 0xC0, 0x70, 161, Hex(question)})) << question;

  Click(Diagnostic, "cmdORVA(16)");
  EXPECT_TRUE(IsBold(&Find(Diagnostic, "cmdORVA(16)")));
  EXPECT_EQ(List().Line(0), "001\t70\tdeg.F\tZone 1 Occupied Heat");
  Find<ScrollBar>(Diagnostic, "vscroll").SetValue(72);
  Click(Diagnostic, "cmdORVA(8)");
  EXPECT_EQ(Value(0), "72");
  Click(Diagnostic, "cmdORVA(4)");
  EXPECT_EQ(LastMessage(), "These parameters have not been read from the device: Zone Link.");
  EXPECT_FALSE(Find<QAction>(Diagnostic, LoadDefaults).isEnabled());

  Click(Diagnostic, "cmdORVA(15)");
  EXPECT_EQ(List().count(), 0);
  EXPECT_EQ(Commands(3), QStringList());
}
