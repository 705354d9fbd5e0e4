#include "bus/download.h"

#include <QPointer>

#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "bus/questions.h"
#include "core/unit_tables.h"

namespace {

constexpr int TimeToAnswer = 10'000;
constexpr int WatchPeriod = 100;
constexpr int PauseAfterAnswer = 500;

}  // namespace

Download::Download(QObject* parent)
    : QObject(parent), patience_(WatchPeriod, [this] { WatchForAnswer(); }), pause_(PauseAfterAnswer, [this] {
        pause_.SetEnabled(false);
        if (!IsRunning()) return;
        DropHighQuestions();
        Ask();
      }) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, &Download::OnFrame);
  // Until then nobody knew how the unit counts its blocks, so that they were no answer.
  connect(&OnBus(), &BusEvents::UnitIdentified, this, [this](Address unit, Identified news) {
    if (news == Identified::FirstTime && patience_.Enabled() && questions_.first().receiver == unit) Ask();
  });
}

Download::~Download() = default;

void Download::Start(const QList<Frame>& questions) {
  Stop();
  hasAnswered_ = false;
  timeOuts_ = 0;
  questions_ = questions;
  if (IsRunning()) Ask();
}

void Download::Append(const Frame& question) {
  questions_.append(question);
  if (questions_.size() == 1 && !pause_.Enabled()) Ask();
}

void Download::Repeat() {
  if (IsRunning() && !pause_.Enabled()) Ask();
}

void Download::Skip() {
  if (!IsRunning() || pause_.Enabled()) return;
  questions_.removeFirst();
  patience_.SetEnabled(false);
  if (IsRunning()) Ask();
}

void Download::Stop() {
  // Else somebody who clicks through ten units waits for the answers of nine.
  if (IsRunning()) Withdraw(High, questions_.first());
  questions_.clear();
  patience_.SetEnabled(false);
  pause_.SetEnabled(false);
}

bool Download::IsHopeless() const {
  const Frame& question = questions_.first();
  const bool tellsNothing = !hasAnswered_ && timeOuts_ > 2;
  return tellsNothing || HasFallenSilent(question.receiver) || IsWaiting(High, question);
}

void Download::Ask() {
  SendFrame(High, questions_.first());
  askedAt_ = lastWaitedAt_ = Clock::Milliseconds();
  patience_.Restart();
}

// A device isn't late with its answer while the question waits: for the bus, or because the device starts.
void Download::WatchForAnswer() {
  const qint64 now = Clock::Milliseconds();
  const bool waits = IsWaiting(High, questions_.first());
  if (waits) lastWaitedAt_ = now;
  if (waits ? now - askedAt_ < LongestWaitForBus : now - lastWaitedAt_ < TimeToAnswer) return;
  patience_.SetEnabled(false);
  ++timeOuts_;
  emit TimedOut(Frame(questions_.first()));  // a copy: whoever listens may stop the download
}

void Download::OnFrame(const Frame& frame) {
  if (!IsRunning() || pause_.Enabled()) return;
  const Frame question = questions_.first();
  if (IsRefusalBy(question.receiver, frame) && !IsWaiting(High, question)) {
    hasAnswered_ = true;
    return emit Refused(question);
  }
  if (!IsAnswer(question, frame)) return;
  hasAnswered_ = true;
  questions_.removeFirst();
  const bool last = !IsRunning();
  patience_.SetEnabled(false);
  pause_.SetEnabled(true);
  const QPointer<Download> alive = this;
  emit Answered(question, frame);
  if (alive && last && !IsRunning()) emit Finished();
}
