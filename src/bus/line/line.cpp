#include "bus/line/line.h"

#include "bus/line/receive.h"
#include "platform/links/modem_link.h"
#include "platform/links/serial_link.h"
#include "platform/links/serial_ports.h"
#include "platform/links/tcp_link.h"
#include "platform/program/program_end.h"

namespace {

using LinkMaker = std::function<std::unique_ptr<Link>(const ConnectionChoice&)>;

std::unique_ptr<Link> MakeLink(const ConnectionChoice& choice) {
  switch (choice.road) {
    case ConnectionChoice::Road::Serial:
      return std::make_unique<SerialLink>(SerialDeviceOf(choice.device));
    case ConnectionChoice::Road::Modem:
      return std::make_unique<ModemLink>(ModemDeviceOf(choice.device), choice.dialString);
    case ConnectionChoice::Road::Tcp:
      break;
  }
  return std::make_unique<TcpLink>(choice.host, choice.port);
}

LinkMaker makeLink = &MakeLink;
Link* line = nullptr;
bool wasOpen = false;

}  // namespace

void UseLinkForTests(LinkMaker maker) { makeLink = std::move(maker); }

void OpenLine(const ConnectionChoice& choice, const LineEvents& events) {
  CloseLine();
  [[maybe_unused]] static const bool once = (AtProgramEnd(&CloseLine), true);
  line = makeLink(choice).release();
  QObject::connect(line, &Link::BytesArrived, &ReceiveBytes);
  QObject::connect(line, &Link::Failed, [failed = events.failed](int number, const QString& description) {
    if (!wasOpen) failed(number, description);  // else it is a lost line, which the pump will find
  });
  QObject::connect(line, &Link::Opened, [opened = events.opened] {
    wasOpen = true;
    opened();
  });
  line->Open();
}

void CloseLine() {
  wasOpen = false;
  ForgetReceivedBytes();
  if (!line) return;
  Link* closing = std::exchange(line, nullptr);
  closing->disconnect();
  closing->Close();
  closing->deleteLater();  // it may be telling something just now
}

bool LineIsOpen() { return line && line->IsOpen(); }

void WriteToLine(const QByteArray& bytes) {
  if (LineIsOpen()) line->Write(bytes);
}

void FlushLine() {
  ForgetReceivedBytes();
  if (line) line->Flush();
}

QString LineStatusText() { return line ? line->StatusText() : QString(); }

bool LineWasLost() { return wasOpen && !LineIsOpen(); }
