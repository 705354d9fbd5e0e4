#include "alarms/alarm_download.h"

#include <utility>

#include "core/alarm_history.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"

namespace {

constexpr int MostTries = 3;  // of one question

Frame Ask(Address unit, int command) { return Question(unit, GroupStatusRequest, command); }

Frame AskPointer(Address unit) {
  return Ask(unit, HasShortStatus(unit) ? StatusRequest::AskAlarmPointer : StatusRequest::AskStatus);
}

}  // namespace

AlarmDownload::AlarmDownload() {
  connect(&download_, &Download::Answered, this, [this](const Frame& question, const Frame& answer) {
    unanswered_ = 0;
    if (question.command == StatusRequest::AskAlarmPointer) OnPointer(ByteAt(answer.data, 0));
    if (question.command == StatusRequest::AskStatus) OnPointer(GetAlarmPointer(unit_));
    if (question.command == StatusRequest::AskAlarmPage0) emit Complete(unit_, pointer_);
  });
  connect(&download_, &Download::TimedOut, this, [this] {
    if (++unanswered_ < MostTries) return download_.Repeat();
    Stop();
    emit Unanswered();
  });
}

void AlarmDownload::Start(Address unit) {
  unit_ = unit;
  pointer_ = unanswered_ = 0;
  download_.Start({AskPointer(unit)});
}

// An alarm that comes between the pointer and its page would stand as the oldest. So the pointer is asked for
// once more behind the pages, and if it has moved they are read again. Only once: a unit may raise alarms
// faster than they can be read.
void AlarmDownload::OnPointer(int reportedPointer) {
  const std::optional<int> pointer = ReadAlarmPointer(reportedPointer);
  if (!pointer) {
    Stop();
    emit Failed();
    return;
  }
  const int earlier = std::exchange(pointer_, *pointer);
  if (earlier == pointer_) return;
  QList<Frame> questions;
  for (const int page : {2, 1, 0}) questions.append(Ask(unit_, StatusRequest::AskAlarmPage0 + page));
  if (!earlier) questions.append(AskPointer(unit_));
  download_.Start(questions);
}
