#include "tests/bus/router_support.h"

#include "bus/line/line.h"
#include "bus/line/send.h"

namespace {

// A line on which nobody answers.
class DeafLink : public Link {
 public:
  explicit DeafLink(FrameParser& sent) : sent_(sent) {}
  void Open() override { open_ = true; }
  void Close() override { open_ = false; }
  void Write(const QByteArray& bytes) override { sent_.Append(bytes); }
  State CurrentState() const override { return open_ ? State::Open : State::Closed; }

 private:
  FrameParser& sent_;
  bool open_ = false;
};

}  // namespace

RouterTest::RouterTest() {
  UseLinkForTests([this](const ConnectionChoice&) { return std::make_unique<DeafLink>(sent_); });
  OpenLine({}, {[] {}, [](int, const QString&) {}});
  OwnDeviceIDSet = true;
  SetPump(true);
}

QStringList RouterTest::Asked() {
  Elapse(3000);
  QStringList asked;
  while (const auto frame = sent_.Next()) {
    asked.append(QString("%1 %2/%3 %4")
                     .arg(frame->receiver)
                     .arg(frame->group, 0, 16)
                     .arg(frame->command, 0, 16)
                     .arg(QString(frame->data.toHex()))
                     .trimmed());
  }
  return asked;
}
