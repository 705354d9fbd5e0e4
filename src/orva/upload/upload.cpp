#include "orva/upload/upload.h"

#include "bus/bus_events.h"
#include "bus/line/line.h"
#include "bus/line/send.h"
#include "bus/zone_commands.h"
#include "orva/upload/upload_targets.h"

namespace {

constexpr int TickPeriod = 100;
constexpr int UsualTimeInQueue = 500;  // is part of a step's pause; a longer one is not
constexpr int LongestTimeInQueue = 60'000;

// A unit that is still loading its defaults takes no block either.
bool IsRefusal(const Frame& reply) {
  return IsParameterError(reply) || (IsAboutBlocks(reply) && reply.command == OrvaBlock::NotReady);
}

constexpr struct {
  UploadResult::Failure failure;
  const char* text;
} FailureTexts[] = {{UploadResult::Offline, "Offline"},
                    {UploadResult::Replaced, "Replaced by another device"},
                    {UploadResult::NotSent, "Could not be sent"},
                    {UploadResult::LinkLost, "The connection was lost"},
                    {UploadResult::Stopped, "The upload was cut short"}};

QString NamesOf(const QList<UploadResult::Target>& targets, UploadResult::Failure failure) {
  QStringList names;
  for (const UploadResult::Target& target : targets)
    if (target.failure == failure) names << target.name;
  return names.join(", ");
}

}  // namespace

bool UploadResult::Succeeded() const {
  return std::ranges::all_of(targets, [](const Target& target) { return target.failure == None; });
}

QString UploadResult::RefusalText() const {
  const QString names = NamesOf(targets, Refused);
  return names.isEmpty() ? QString() : "Refused by the device: " + names;
}

QString UploadResult::FailureText() const {
  QStringList lines;
  for (const auto& row : FailureTexts) {
    const QString names = NamesOf(targets, row.failure);
    if (!names.isEmpty()) lines << row.text + (": " + names);
  }
  return lines.join('\n');
}

Upload::Upload(QObject* parent) : QObject(parent), tick_(TickPeriod, [this] { OnTick(); }) {
  connect(&OnBus(), &BusEvents::FrameHeard, this, &Upload::OnFrameHeard);
}

void Upload::Start(const UploadPlan& plan) {
  if (IsRunning()) return;
  plan_ = plan;
  result_ = {};
  for (const UploadTarget& target : plan.targets) result_.targets.append({target.name});
  begun_ = 0;
  receipt_.reset();
  nextStepAt_ = 0;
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
  if (call_) EndCall();
  if (now < nextStepAt_) return;
  begun_ < plan_.steps.size() ? BeginStep() : Finish();
}

void Upload::BeginStep() {
  const UploadStep step = plan_.steps[begun_++];
  if (!result_.targets[step.target].IsServed()) return;
  stepBeganAt_ = Clock::Milliseconds();
  nextStepAt_ = stepBeganAt_ + step.pause;
  if (step.calls) Call(plan_.targets[step.target].device);
  if (step.frame) receipt_ = SendFrame(High, *step.frame);
  emit StepBegan(step, static_cast<int>(100 * (begun_ - 1) / plan_.steps.size()));
}

// Notes what became of the frame when it waits no longer.
bool Upload::FrameStillWaits() {
  if (!receipt_ || receipt_->Waits()) return receipt_.has_value();
  const UploadStep& step = plan_.steps[begun_ - 1];
  if (const std::optional<qint64> leftAt = receipt_->LeftAt()) {
    result_.targets[step.target].gotFrame = true;
    nextStepAt_ = std::max(nextStepAt_, *leftAt + step.pause - UsualTimeInQueue);
  } else {
    Note(step.target, UploadResult::NotSent);
  }
  receipt_.reset();
  return false;
}

// Several targets can lie behind one unit. It means the one whose frame it got last.
void Upload::OnFrameHeard(const Frame& frame) {
  if (!IsRunning() || IsOtherMaster(frame.receiver) || !IsRefusal(Unwrapped(frame))) return;
  for (qsizetype i = begun_ - (FrameStillWaits() ? 2 : 1); i >= 0; --i) {
    const UploadStep& step = plan_.steps[i];
    if (step.frame && step.frame->receiver == frame.sender) return Note(step.target, UploadResult::Refused);
  }
}

// Who takes parameters also tells them; not every zone device tells its status.
void Upload::Call(const OrvaDevice& target) {
  call_.emplace();
  if (target.kind == OrvaDevice::Sensor) {
    call_->Start(ParametersQuestion(SensorInSlot(target.unit, target.zoneSlot)));
  } else if (target.kind == OrvaDevice::ZoneLink) {
    call_->Start(FrameFor(ZoneLinkOf(target.unit), GroupNetworkService, NetworkService::AskZoneLink));
  } else {
    call_->AskWhoItIs(target.unit);
  }
}

void Upload::EndCall() {
  const int target = plan_.steps[begun_ - 1].target;
  if (call_->Result() == RollCall::Silent) Note(target, UploadResult::Offline);
  if (IsReplaced(plan_.targets[target].device)) Note(target, UploadResult::Replaced);
  call_.reset();
}

void Upload::Note(int target, UploadResult::Failure failure) {
  UploadResult::Target& noted = result_.targets[target];
  if (noted.IsServed()) noted.failure = std::max(noted.failure, failure);
  if (!noted.IsServed() && receipt_ && plan_.steps[begun_ - 1].target == target) Withdraw(*receipt_);
}

// The target whose turn it is fails too: its refusal wouldn't be heard any more.
void Upload::Abandon(UploadResult::Failure failure) {
  FrameStillWaits();
  for (qsizetype i = std::max<qsizetype>(begun_ - 1, 0); i < plan_.steps.size(); ++i)
    Note(plan_.steps[i].target, failure);
  Finish();
}

void Upload::Finish() {
  tick_.SetEnabled(false);
  call_.reset();
  emit Finished(UploadResult(result_));  // a copy: whoever listens may start the next one
}
