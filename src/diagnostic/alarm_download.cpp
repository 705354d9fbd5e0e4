#include "diagnostic/alarm_download.h"

#include "core/alarm_history.h"
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"

namespace {

// Older rooftop controllers tell their pointer only when they are asked for it.
bool TellsPointerInStatus(Address unit) {
  const int type = GetDeviceType(unit);
  return type == NTCType || type == BCType || GetVersionText(unit) >= "3.03";
}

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
  if (TellsPointerInStatus(unit)) {
    AskForPages(GetAlarmPointer(unit));
  } else {
    download_.Start({Ask(unit, StatusRequest::AskAlarmPointer)});
  }
}

void AlarmDownload::AskForPages(int reportedPointer) {
  constexpr int BeforeRing = 163, LastOfRing = 247;  // two names of one place
  const int pointer = reportedPointer == BeforeRing ? LastOfRing : reportedPointer;
  if (!IsAlarmPointer(pointer)) {
    Stop();
    emit Failed();
    return;
  }
  pointer_ = pointer;
  QList<Frame> pages;
  for (const int page : {2, 1, 0}) pages.append(Ask(unit_, StatusRequest::AskAlarmPage0 + page));
  download_.Start(pages);
}
