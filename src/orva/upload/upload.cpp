#include "orva/upload/upload.h"

#include "bus/bus_events.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "core/unit_tables.h"

namespace {

constexpr int TickPeriod = 100;
constexpr int UsualTimeInQueue = 500;  // is part of a step's pause; a longer one is not
constexpr int LongestTimeInQueue = 60'000;
constexpr int TimeForErrorReply = 2000;

// A unit that is still loading its defaults takes no block either.
bool IsRefusal(const Frame& reply) {
  return IsParameterError(reply) || (IsAboutBlocks(reply) && reply.command == OrvaBlock::NotReady);
}

bool HasMissedPolls(Address unit) { return GetNoResponseCount(unit) > 1; }

constexpr struct {
  UploadResult::Failure failure;
  const char* text;
} FailureTexts[] = {{UploadResult::Refused, "Refused by the device"},
                    {UploadResult::Offline, "Offline"},
                    {UploadResult::NotSent, "Could not be sent"},
                    {UploadResult::LinkLost, "The connection was lost"},
                    {UploadResult::Stopped, "The upload was cut short"}};

}  // namespace

bool UploadResult::Succeeded() const {
  return std::ranges::all_of(targets, [](const Target& target) { return target.failure == None; });
}

QString UploadResult::FailureText() const {
  QStringList lines;
  for (const auto& row : FailureTexts) {
    QStringList names;
    for (const Target& target : targets)
      if (target.failure == row.failure) names << target.name;
    if (!names.isEmpty()) lines << row.text + (": " + names.join(", "));
  }
  return lines.join('\n');
}

Upload::Upload(QObject* parent) : QObject(parent), tick_(TickPeriod, [this] { OnTick(); }) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, &Upload::OnFrameHeard);
  connect(&OnBus(), &BusEvents::UnitIdentified, this, [this](Address unit, bool replaced) {
    if (replaced) Spare(unit);
  });
}

void Upload::Start(const UploadPlan& plan) {
  if (IsRunning()) return;
  plan_ = plan;
  result_ = {};
  for (const QString& name : plan.targets) result_.targets.append({name});
  begun_ = 0;
  receipt_.reset();
  nextStepAt_ = endAt_ = 0;
  tick_.Restart();
}

void Upload::Stop() {
  if (IsRunning()) Abandon(LineIsOpen() ? UploadResult::Stopped : UploadResult::LinkLost);
}

void Upload::OnTick() {
  if (!LineIsOpen()) return Abandon(UploadResult::LinkLost);
  const qint64 now = Clock::Milliseconds();
  if (FrameStillWaits()) {
    if (now - stepBeganAt_ >= LongestTimeInQueue) Abandon(UploadResult::NotSent);
    return;
  }
  if (call_ && call_->IsRunning()) return;
  if (call_ && call_->Result() == RollCall::NotAsked) return Abandon(UploadResult::NotSent);
  NoteSilence();
  if (plan_.endsAtFailure && !result_.Succeeded()) return Abandon(UploadResult::Stopped);
  if (now < nextStepAt_) return;
  if (begun_ < plan_.steps.size()) {
    BeginStep();
  } else if (now >= endAt_) {
    Finish();
  }
}

void Upload::BeginStep() {
  const UploadStep step = plan_.steps[begun_++];
  stepBeganAt_ = Clock::Milliseconds();
  nextStepAt_ = stepBeganAt_ + step.pause;
  if (step.Asks()) {
    const bool hasFailed = result_.targets[step.target].failure != UploadResult::None;
    if (!hasFailed && (!step.onlyInDoubt || HasMissedPolls(step.frame->receiver)))
      call_.emplace().Start(*step.frame);
  } else if (step.frame) {
    receipt_ = SendFrame(High, *step.frame);
  }
  emit StepBegan(step, static_cast<int>(100 * (begun_ - 1) / plan_.steps.size()));
}

// Notes what became of the frame when it waits no longer.
bool Upload::FrameStillWaits() {
  if (!receipt_ || receipt_->Waits()) return receipt_.has_value();
  const UploadStep& step = plan_.steps[begun_ - 1];
  if (const std::optional<qint64> leftAt = receipt_->LeftAt()) {
    result_.targets[step.target].gotFrame = true;
    nextStepAt_ = std::max(nextStepAt_, *leftAt + step.pause - UsualTimeInQueue);
    endAt_ = *leftAt + TimeForErrorReply;
  } else {
    Note(step.target, UploadResult::NotSent);
  }
  receipt_.reset();
  return false;
}

// Several targets can lie behind one unit. It means the one whose frame it got last.
void Upload::OnFrameHeard(const Frame& frame) {
  if (!IsRunning() || !IsRefusal(Unwrapped(frame))) return;
  for (qsizetype i = begun_ - (FrameStillWaits() ? 2 : 1); i >= 0; --i) {
    const UploadStep& step = plan_.steps[i];
    if (step.frame && !step.Asks() && step.frame->receiver == frame.sender)
      return Note(step.target, UploadResult::Refused);
  }
}

// An upload to a whole site takes half an hour. The blocks that are left mean something else to the new unit.
void Upload::Spare(Address unit) {
  for (qsizetype i = begun_; i < plan_.steps.size(); ++i) {
    UploadStep& step = plan_.steps[i];
    if (!step.frame || step.frame->receiver != unit || !IsAboutBlocks(*step.frame)) continue;
    step.frame.reset();
    Note(step.target, UploadResult::Offline);
  }
}

// The question finds a target that is gone; the polls find one that was gone for a part of its turn.
void Upload::NoteSilence() {
  if (begun_ == 0) return;
  const UploadStep& step = plan_.steps[begun_ - 1];
  const bool silent =
      call_ ? call_->Result() == RollCall::Silent : step.frame && IsOffline(step.frame->receiver);
  if (silent) Note(step.target, UploadResult::Offline);
  call_.reset();
}

void Upload::Note(int target, UploadResult::Failure failure) {
  UploadResult::Failure& noted = result_.targets[target].failure;
  if (noted == UploadResult::None) noted = failure;
  // The next frame may be in the queue already: a refusal can come late.
  if (plan_.endsAtFailure && receipt_ && failure != UploadResult::Stopped) Withdraw(*receipt_);
}

// The target whose turn it is fails too: its refusal wouldn't be heard any more.
void Upload::Abandon(UploadResult::Failure failure) {
  const bool mayStillLeave = FrameStillWaits() && LineIsOpen();
  if (mayStillLeave) result_.targets[plan_.steps[begun_ - 1].target].gotFrame = true;
  for (qsizetype i = std::max<qsizetype>(begun_ - 1, 0); i < plan_.steps.size(); ++i)
    Note(plan_.steps[i].target, failure);
  Finish();
}

void Upload::Finish() {
  tick_.SetEnabled(false);
  call_.reset();
  emit Finished(UploadResult(result_));  // a copy: whoever listens may start the next one
}
