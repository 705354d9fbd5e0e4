#include "tests/sessions/record.h"

#include <QApplication>
#include <QRegularExpression>
#include <algorithm>
#include <iostream>

#include "platform/controls/control.h"

namespace {

// What is sent again and again: for readings, and for the bus when another master has it.
constexpr std::pair<int, int> Polls[] = {
    {GroupUnitTest, UnitTest::AskOutputTest},
    {GroupBusControl, BusControl::RequestBus},
    {GroupBusControl, BusControl::AskIdentity},
    {GroupBusControl, BusControl::EconomizerAfterShortStatus},
    {GroupOrvaBlock, OrvaBlock::AskDefaultsState},
    {GroupStatusRequest, StatusRequest::AskShortStatus},
    {GroupStatusRequest, StatusRequest::AskEconomizerDetail},
    {GroupStatusRequest, StatusRequest::AskStatus},
    {GroupStatusRequest, StatusRequest::AskBlowerData},
    {GroupStatusRequest, StatusRequest::AskBoardRecords},
    {GroupStatusRequest, StatusRequest::AskAlarmPointer},
    {GroupStatusRequest, StatusRequest::AskVersion},
    {GroupNetworkService, NetworkService::AskZoneStatus},
    {GroupNetworkService, NetworkService::AskZoneLinkData},
    {GroupZoneDevice, ZoneDevice::AskStatus},
};

bool IsPoll(const Frame& frame) {
  std::pair asked(frame.group, frame.command);
  // A relayed one stands in the data, behind its receiver.
  if (asked == std::pair<int, int>(GroupNetworkService, NetworkService::CmdForward) && frame.data.size() > 2)
    asked = {static_cast<quint8>(frame.data[1]), static_cast<quint8>(frame.data[2])};
  return std::ranges::find(Polls, asked) != std::end(Polls);
}

QString TextOf(const Frame& frame) {
  const QString text = QString::asprintf("%d: %02x/%02x ", frame.receiver, frame.group, frame.command);
  return (text + frame.data.toHex(' ')).trimmed();
}

// Notes what a window's message line says, also when it stands for a moment only.
class MessageLines : public QObject {
 public:
  explicit MessageLines(QStringList& lines) : lines_(lines) { qApp->installEventFilter(this); }

  bool eventFilter(QObject* control, QEvent* event) override {
    if (event->type() != QEvent::Paint || control->objectName() != "lblmsg") return false;
    const QString text = Caption(static_cast<QWidget*>(control));
    if (std::exchange(last_, text) != text) lines_ << text;
    return false;
  }

 private:
  QStringList& lines_;
  QString last_;
};

}  // namespace

RecordedTest::RecordedTest() : messageWatch_(std::make_unique<MessageLines>(messageLines_)) {}

void RecordedTest::WriteStep(const QString& name) {
  Write("=== " + name);
  WriteEvents();
  WriteScreen();
  WriteKept();
  std::cout << std::flush;
}

void RecordedTest::WriteEnd() {
  Write("=== The program has ended");
  WriteEvents();
  WriteQuestions();
  WriteCounts("polled", polls_);
  WriteKept();
}

// Without what another run, folder or machine would change. A step may end some seconds late.
void RecordedTest::Write(QString text) const {
  static const QRegularExpression seconds("(\\d\\d:\\d\\d):\\d\\d"), disk("(Free disk space:) .*");
  text.replace(seconds, "\\1").replace(disk, "\\1");
  text.replace(home.path(), "HOME").replace(QCoreApplication::applicationDirPath(), "PROGRAM");
  std::cout << text.replace('\n', "\n    ").toStdString() << '\n';
}

void RecordedTest::WriteEvents() {
  for (const QString& line : std::exchange(messageLines_, {})) Write("message line: " + line);
  for (const AskedQuestion& box : std::exchange(dialogs.asked, {}))
    Write("box: " + box.title + ": " + box.text);
  for (const PrintDocument& document : std::exchange(printer.documents, {}))
    Write("printed:\n" + document.Text(true).join('\n'));
  for (const QString& document : std::exchange(documents.opened, {})) Write("opened: " + document);
  if (!network) return;
  for (const Frame& frame : network->Heard()) {
    if (IsPoll(frame)) {
      ++polls_[TextOf(frame)];
    } else if (IsQuestion(frame)) {
      ++questions_[TextOf(frame)];
    } else {
      Write("told " + TextOf(frame));
    }
  }
  network->ForgetHeard();
}

void RecordedTest::WriteScreen() {
  const Texts now = WindowTexts();
  // A closed window is named, its controls aren't.
  screen_.removeIf([&](const auto& text) {
    return text.key().contains(' ') && !now.contains(text.key().section(' ', 0, 0));
  });
  WriteChanges(screen_, now);
}

void RecordedTest::WriteKept() {
  Texts now = FileTexts(home.path());
  if (network) now.insert(DeviceTexts(*network));
  WriteChanges(kept_, now);
}

void RecordedTest::WriteChanges(Texts& before, const Texts& now) const {
  for (auto text = now.cbegin(); text != now.cend(); ++text)
    if (!before.contains(text.key()) || before[text.key()] != *text) Write(text.key() + ": " + *text);
  for (const QString& name : before.keys())
    if (!now.contains(name)) Write(name + " is gone");
  before = now;
}

void RecordedTest::WriteCounts(const QString& what, Counts& counts) const {
  for (auto count = counts.cbegin(); count != counts.cend(); ++count)
    Write(QString("%1 %2 x%3").arg(what, count.key()).arg(*count));
  counts.clear();
}
