// What the tab itself offers of a zone link whose window can't open, because only one of its sets has come.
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
  QObject::connect(network.get(), &SimulatedNetwork::Said, [this](const QByteArray& bytes) {
    if (bytes.contains(Hex("c044"))) network->Unplug(3);  // with the general set
  });
  EnterAgain();
  ASSERT_TRUE(ZoneDataFlags.ZL[3]);
  ASSERT_FALSE(ZoneDataFlags.ZLTC[3]);
  for (const char* question : {"b0c0c0", "b0c042", "b0c043"})
    EXPECT_TRUE(network->Heard().contains(Frame{3, 0xC0, 0x70, 161, Hex(question)})) << question;
  EXPECT_TRUE(IsBold(&Find(Diagnostic, "cmdORVA(15)")));

  Click(Diagnostic, "cmdORVA(15)");
  EXPECT_EQ(List().Line(0), "01\t1\tvotes\tZone 1 Weight");
  Find<ScrollBar>(Diagnostic, "vscroll").SetValue(4);
  Click(Diagnostic, "cmdORVA(8)");
  EXPECT_EQ(Value(0), "4");
  Click(Diagnostic, "cmdORVA(4)");
  EXPECT_EQ(LastMessage(), "These parameters have not been read from the device: Time Clock.");
  EXPECT_FALSE(Find<QAction>(Diagnostic, LoadDefaults).isEnabled());

  Click(Diagnostic, "cmdORVA(16)");
  EXPECT_EQ(List().count(), 0);
  EXPECT_EQ(Commands(3), QStringList());
}
