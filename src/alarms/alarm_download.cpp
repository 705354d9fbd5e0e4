#include "alarms/alarm_download.h"

#include <utility>

#include "core/alarm_history.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"

namespace {

Frame Ask(Address unit, int command) { return Question(unit, GroupStatusRequest, command); }

Frame AskPointer(Address unit) {
  return Ask(unit, HasShortStatus(unit) ? StatusRequest::AskAlarmPointer : StatusRequest::AskStatus);
}

}  // namespace

AlarmDownload::AlarmDownload() {
  connect(&download_, &Download::Answered, this, [this](const Frame& question, const Frame& answer) {
    if (question.command == StatusRequest::AskAlarmPointer) OnPointer(ByteAt(answer.data, 0));
    if (question.command == StatusRequest::AskStatus) OnPointer(GetAlarmPointer(unit_));
    if (question.command == StatusRequest::AskAlarmPage0) emit Complete(unit_, pointer_);
  });
}

void AlarmDownload::Start(Address unit) {
  unit_ = unit;
  pointer_ = 0;
  download_.Start({AskPointer(unit)});
}

// An alarm that comes between the pointer and its page would stand as the oldest. So the pointer is asked for
// once more behind the pages, and if it has moved they are read again.
void AlarmDownload::OnPointer(int reportedPointer) {
  const std::optional<int> pointer = ReadAlarmPointer(reportedPointer);
  if (!pointer) {
    Stop();
    emit Failed();
    return;
  }
  if (std::exchange(pointer_, *pointer) == *pointer) return;
  QList<Frame> questions;
  for (const int page : {2, 1, 0}) questions.append(Ask(unit_, StatusRequest::AskAlarmPage0 + page));
  download_.Start(questions << AskPointer(unit_));
}
