// Reports of the phone book and of the network view.
#include "core/shared_state.h"
#include "network_view/unit_status_report.h"
#include "phone_book/phone_book_report.h"
#include "tests/support/support.h"

using ReportsTest = ToolTest;

TEST_F(ReportsTest, ThePhoneBookNamesHostAndPortOnlyForTcp) {
  PhoneBookEntry store;
  store.name = "Store 12";
  store.street = "12 Main St";
  store.cityLine = "Springfield, IL 62701";
  store.connectUsing = TcpConnection;
  store.linkType = "conv1&3001";
  PhoneBookEntry lab;
  lab.name = "Lab";
  lab.connectUsing = "COM1";
  lab.linkType = "Direct";

  const QStringList saved = PhoneBookReport({store, lab}, ReportFor::File).Text();
  ASSERT_EQ(saved.size(), 4 + 13 + 11);
  EXPECT_EQ(saved[0], "NETWORK PHONE BOOK created by Zelvo");
  EXPECT_EQ(saved[8], "Address: 12 Main St Springfield, IL 62701");
  EXPECT_EQ(saved[10], "Host Address: conv1");
  EXPECT_EQ(saved[17], "Lab");
  EXPECT_FALSE(saved.mid(17).join('\n').contains("Host"));

  const QStringList printed = PhoneBookReport({lab}, ReportFor::Printer).Text(true);
  EXPECT_EQ(printed[1], "          Printed on 07/01/2026, at 08:00:00 AM");
  EXPECT_TRUE(printed[3].contains("*Lab*"));
}

TEST_F(ReportsTest, TheGridStandsInColumnsAndALongCellMovesTheNextToANewLine) {
  NetworkName = "Store 12";
  const QList<QStringList> rows = {
      {"AD", "Type", "Description"}, {"05", "Gas/Electric RTU", "Kitchen"}, {"fifteen letters", "VRX"}};
  const QStringList saved = UnitStatusReport(rows, ReportFor::File).Text();
  EXPECT_EQ(saved[0], "REPORT FOR STATUS (Store 12) created by Zelvo");
  EXPECT_EQ(saved[4], "STATUS");
  EXPECT_EQ(saved[6], "AD            Type                          Description");
  EXPECT_EQ(saved[8], "05            Gas/Electric RTU              Kitchen");
  EXPECT_EQ(saved.mid(9), (QStringList{"fifteen letters", "              VRX"}));
  EXPECT_EQ(UnitStatusReport(rows, ReportFor::Printer).Text()[4], "     " + QString(221, '-'));
}
