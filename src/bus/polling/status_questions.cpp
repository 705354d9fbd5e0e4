#include "bus/polling/status_questions.h"

#include "bus/messages.h"
#include "core/shared_state.h"

QList<Frame> StatusQuestions(Address unit) {
  QList<Frame> questions{{unit, GroupStatusRequest, StatusRequest::AskStatus}};
  if (VAVBoardPresent[unit] || GPBoardPresent[unit] || MGVBoardPresent[unit]) {
    questions.append({unit, GroupStatusRequest, StatusRequest::AskBoardRecords});
  }
  return questions;
}
