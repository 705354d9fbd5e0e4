#include "alarms/alarm_download.h"

#include "core/alarm_history.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"

namespace {

Frame Ask(Address unit, int command) { return Question(unit, GroupStatusRequest, command); }

}  // namespace

AlarmDownload::AlarmDownload() {
  connect(&download_, &Download::Answered, this, [this](const Frame& question, const Frame& answer) {
    if (question.command == StatusRequest::AskAlarmPointer) AskForPages(ByteAt(answer.data, 0));
  });
  connect(&download_, &Download::Finished, this, [this] {
    if (pointer_) emit Complete(unit_, pointer_);
  });
}

void AlarmDownload::Start(Address unit) {
  unit_ = unit;
  pointer_ = 0;
  if (HasShortStatus(unit)) {
    download_.Start({Ask(unit, StatusRequest::AskAlarmPointer)});
  } else {
    AskForPages(GetAlarmPointer(unit));
  }
}

void AlarmDownload::AskForPages(int reportedPointer) {
  const std::optional<int> pointer = ReadAlarmPointer(reportedPointer);
  if (!pointer) {
    Stop();
    emit Failed();
    return;
  }
  pointer_ = *pointer;
  QList<Frame> pages;
  for (const int page : {2, 1, 0}) pages.append(Ask(unit_, StatusRequest::AskAlarmPage0 + page));
  download_.Start(pages);
}
