#include "bus/download.h"

#include <QPointer>

#include "bus/bus_events.h"
#include "bus/line/send.h"

namespace {

constexpr int Patience = 10000;
constexpr int PauseAfterAnswer = 500;

}  // namespace

Download::Download(QObject* parent)
    : QObject(parent),
      patience_(Patience,
                [this] {
                  patience_.SetEnabled(false);
                  emit TimedOut(questions_.first());
                }),
      pause_(PauseAfterAnswer, [this] {
        pause_.SetEnabled(false);
        if (!IsRunning()) return;
        DropHighQuestions();
        Ask();
      }) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, &Download::OnFrame);
  connect(&OnBus(), &BusEvents::OtherMasterHeard, this, &Download::OnOtherMaster);
}

Download::~Download() = default;

void Download::Start(const QList<Frame>& questions) {
  Stop();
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

void Download::Ask() {
  SendFrame(High, questions_.first());
  askedAt_ = Clock::Milliseconds();
  patience_.Restart();
}

// A device isn't late with its answer while another master keeps the question from it.
void Download::OnOtherMaster() {
  if (!patience_.Enabled() || !IsWaiting(High, questions_.first())) return;
  if (Clock::Milliseconds() - askedAt_ < LongestWaitForBus) patience_.Restart();
}

void Download::OnFrame(const Frame& frame) {
  if (!IsRunning() || pause_.Enabled() || !IsAnswer(questions_.first(), frame)) return;
  const Frame question = questions_.takeFirst();
  const bool last = !IsRunning();
  patience_.SetEnabled(false);
  pause_.SetEnabled(true);
  const QPointer<Download> alive = this;
  emit Answered(question, frame);
  if (alive && last && !IsRunning()) emit Finished();
}
