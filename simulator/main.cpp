// A network to talk to without a bus: on a TCP port of this machine, or on a pseudo-terminal.
#include <QCommandLineParser>
#include <QCoreApplication>
#include <QFile>
#include <QTextStream>

#include "simulator/day.h"
#include "simulator/shipped_networks.h"
#include "simulator/simulated_network.h"
#include "simulator/tcp_end.h"
#include "simulator/terminal_end.h"

namespace {

int Refuse(const QString& reason) {
  QTextStream(stderr) << "zv-simulator: " << reason << Qt::endl;
  return 1;
}

void Say(const QString& line) { QTextStream(stdout) << line << Qt::endl; }

}  // namespace

int main(int count, char* arguments[]) {
  QCoreApplication program(count, arguments);
  QCommandLineParser options;
  options.setApplicationDescription("Plays a controls network for the service tool.");
  options.addHelpOption();
  options.addOptions({
      {"network", "The description of the network.", "file", ShippedNetworkFile("small")},
      {"port", "The TCP port on this machine.", "port", "3001"},
      {"pty", "A pseudo-terminal instead; its name is printed."},
      {"at", "The time of day in the network, such as 08:30: units heat in the morning and cool at noon.",
       "time"},
      {"log", "Prints what the tool sends and what it gets."},
  });
  options.process(program);
  if (const QStringList others = options.positionalArguments(); !others.isEmpty())
    return Refuse("\"" + others.first() + "\" is no option: see --help");
  bool isPort = false;
  const quint16 port = options.value("port").toUShort(&isPort);
  if (!isPort) return Refuse("\"" + options.value("port") + "\" is no port");

  QFile file(options.value("network"));
  if (!file.open(QIODevice::ReadOnly)) return Refuse(file.fileName() + ": " + file.errorString());
  if (options.isSet("at")) {
    const QTime time = QTime::fromString(options.value("at"), "hh:mm");
    if (!time.isValid()) return Refuse("\"" + options.value("at") + "\" is no time such as 08:30");
    StartDayAt(time);
  }
  SimulatedNetwork network(QString::fromUtf8(file.readAll()));
  if (!network.Error().isEmpty()) return Refuse(file.fileName() + ": " + network.Error());

  TcpEnd tcp(port);
  TerminalEnd terminal;
  const bool usesTerminal = options.isSet("pty");
  Link& link = usesTerminal ? static_cast<Link&>(terminal) : tcp;
  QObject::connect(&link, &Link::Opened, &network, &SimulatedNetwork::ToolConnected);
  QObject::connect(&link, &Link::ClosedByPeer, &network, &SimulatedNetwork::ToolLeft);
  QObject::connect(&link, &Link::BytesArrived, &network, &SimulatedNetwork::Hear);
  QObject::connect(&network, &SimulatedNetwork::Said, &link, &Link::Write);
  if (options.isSet("log")) {
    QObject::connect(&link, &Link::BytesArrived,
                     [](const QByteArray& bytes) { Say("> " + bytes.toHex(' ')); });
    QObject::connect(&network, &SimulatedNetwork::Said,
                     [](const QByteArray& bytes) { Say("< " + bytes.toHex(' ')); });
  }
  QString failure;
  QObject::connect(&link, &Link::Failed, [&](int, const QString& description) { failure = description; });
  link.Open();
  if (!failure.isEmpty()) return Refuse(failure);
  Say(usesTerminal ? terminal.ToolsDevice() : QString("127.0.0.1:%1").arg(tcp.Port()));
  return program.exec();
}
