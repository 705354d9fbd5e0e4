#include "simulator/simulated_pc.h"

#include <QFile>
#include <cstdio>

#include "core/serial_ports.h"
#include "platform/printer.h"

namespace {

// Without a screen no window can be raised or moved, and Qt says so each time.
void SayUnlessAboutNoScreen(QtMsgType, const QMessageLogContext&, const QString& text) {
  if (!text.startsWith("This plugin does not support")) std::fprintf(stderr, "%s\n", qPrintable(text));
}

}  // namespace

SimulatedPC::SimulatedPC() {
  for (const char* folder : {"XDG_CONFIG_HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR", "TMPDIR"})
    qputenv(folder, QFile::encodeName(home.path()));
  FindSerialPorts = [] { return QList<SerialPortInfo>(); };
  FindPrinters = [] { return Printers(); };
  qInstallMessageHandler(&SayUnlessAboutNoScreen);
}
