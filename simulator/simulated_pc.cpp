#include "simulator/simulated_pc.h"

#include <QFile>
#include <cstdio>

#include "platform/links/serial_ports.h"
#include "platform/printer.h"

namespace {

std::function<void(const QString&)> onCritical;

void OnQtMessage(QtMsgType type, const QMessageLogContext&, const QString& text) {
  if (type == QtCriticalMsg && onCritical) return onCritical(text);
  // Without a screen no window can be raised or moved, and Qt says so each time.
  if (!text.startsWith("This plugin does not support")) std::fprintf(stderr, "%s\n", qPrintable(text));
}

}  // namespace

SimulatedPC::SimulatedPC() {
  for (const char* folder : {"XDG_CONFIG_HOME", "XDG_DATA_HOME", "XDG_RUNTIME_DIR", "TMPDIR"})
    qputenv(folder, QFile::encodeName(home.path()));
  qputenv("XDG_CONFIG_DIRS", QFile::encodeName(home.filePath("all users")));
  FindSerialPorts = [] { return QList<SerialPortInfo>(); };
  FindPrinters = [] { return Printers(); };
  qInstallMessageHandler(&OnQtMessage);
}

void OnCriticalMessage(std::function<void(const QString&)> fail) { onCritical = std::move(fail); }
