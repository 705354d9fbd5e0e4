#include "phone_book/phone_book_report.h"

PrintDocument PhoneBookReport(const PhoneBookEntries& entries, ReportFor reader) {
  const int indent = reader == ReportFor::Printer ? 10 : 0;
  PrintDocument report = BeginReport(reader, "NETWORK PHONE BOOK created by Zelvo", indent);
  const auto line = [&](const QString& text) { report.Line({Blanks(indent), text}); };
  for (const PhoneBookEntry& entry : entries) {
    report.Bold(true);
    line(entry.name);
    report.Bold(false);
    line("Contact Name: " + entry.contact);
    line("Modem Number: " + entry.modemNumber);
    line("Voice Number: " + entry.voiceNumber);
    line("Address: " + entry.street + ' ' + entry.cityLine);
    line("Connect Using: " + entry.connectUsing);
    if (entry.connectUsing == TcpConnection) {
      line("Host Address: " + entry.Host());
      line("Port Number: " + entry.TcpPort());
    }
    line("Temp. Unit: " + entry.temperatureUnit);
    line("Outside Digit: " + entry.outsideLine);
    line("Disable Call Waiting Digits: " + entry.callWaiting);
    line(QString(94, '-'));
    report.Line();
  }
  return report;
}
