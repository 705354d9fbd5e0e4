#include "platform/links/modem_link.h"

#include "platform/registry/settings.h"

namespace {

constexpr int LongestCall = 60000;  // until somebody answers

struct Refusal {
  const char* answer;
  const char* status;
};
constexpr Refusal Refusals[] = {
    {"BUSY", "Busy"},
    {"NO CARRIER", "No Carrier"},
    {"NO DIALTONE", "No Dial Tone"},
    {"NO DIAL TONE", "No Dial Tone"},
    {"NO ANSWER", "No Answer"},
    {"ERROR", "The modem refuses the number"},
};

// Nothing but what can be dialled: another character could be a command to the modem.
QByteArray Dialled(const QString& number) {
  QByteArray dialled;
  for (const QChar character : number) {
    if (QStringLiteral("0123456789*#ABCDabcd,!@WwPpTt-() ").contains(character)) {
      dialled += character.toLatin1();
    }
  }
  return dialled;
}

}  // namespace

QStringList GetModemNames() {
  const auto settings = OpenSettings();
  settings->beginGroup("Modems");
  return settings->childKeys();
}

QString ModemDeviceOf(const QString& name) { return ReadSetting("Modems/" + name).toString(); }

ModemLink::ModemLink(const QString& device, const QString& number)
    : SerialLink(device), number_(number), patience_(LongestCall, [this] { GiveUp("No Answer"); }) {}

void ModemLink::Open() {
  if (!OpenPort()) {
    emit Failed(0, status_);
    return;
  }
  patience_.SetEnabled(true);
  SerialLink::Write("ATDT" + Dialled(number_) + "\r");
}

void ModemLink::Close() {
  patience_.SetEnabled(false);
  connected_ = false;
  SerialLink::Close();  // which lets go of the line
}

void ModemLink::Write(const QByteArray& bytes) {
  if (connected_) SerialLink::Write(bytes);
}

Link::State ModemLink::CurrentState() const {
  const State port = SerialLink::CurrentState();
  return port == State::Open && !connected_ ? State::Opening : port;
}

void ModemLink::OnBytes(const QByteArray& bytes) {
  answer_ += bytes;
  if (connected_) {
    const bool hungUp = answer_.contains("NO CARRIER");
    answer_ = answer_.right(16);  // the modem's words may come in two pieces
    emit BytesArrived(bytes);
    if (hungUp) {
      Close();
      emit ClosedByPeer();
    }
    return;
  }
  for (qsizetype end = answer_.indexOf('\n'); end >= 0 && !connected_; end = answer_.indexOf('\n')) {
    const QByteArray line = answer_.left(end).trimmed();
    answer_.remove(0, end + 1);
    OnLine(line);
  }
}

void ModemLink::OnLine(const QByteArray& line) {
  if (line.startsWith("CONNECT")) {
    patience_.SetEnabled(false);
    connected_ = true;
    status_ = "Connected";
    emit Opened();
    if (!answer_.isEmpty()) emit BytesArrived(std::exchange(answer_, {}));
    return;
  }
  for (const Refusal& refusal : Refusals) {
    if (line.startsWith(refusal.answer)) return GiveUp(refusal.status);
  }
}

void ModemLink::GiveUp(const QString& status) {
  status_ = status;
  Close();
  emit Failed(0, status_);
}
