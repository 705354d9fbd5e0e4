#include "bus/economizer_loop.h"

#include "bus/download.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "platform/timer.h"

namespace {

constexpr int PauseAfterAnswer = 500;
constexpr int Patience = 5500;  // then a frame was lost, and the loop is started again

Address loopUnit = 0;
Frame nextQuestion;

Frame DetailQuestion(int group) {
  static_assert(int{BusControl::EconomizerAfterShortStatus} == int{StatusRequest::AskEconomizerDetail});
  return Question(loopUnit, group, StatusRequest::AskEconomizerDetail, "\xBE");
}

void Ask();
Timer askTimer(Patience, &Ask);

void AskIn(int milliseconds, const Frame& question) {
  nextQuestion = question;
  askTimer.SetInterval(milliseconds);
  askTimer.Restart();
}

// In place of the questions that still wait.
void Ask() {
  DropHighQuestions();
  if (!IsWaiting(High, nextQuestion)) SendFrame(High, nextQuestion);
  AskIn(Patience, DetailQuestion(GroupStatusRequest));
}

bool IsInLoop(Address sender) { return loopUnit != 0 && sender == loopUnit; }

}  // namespace

void BeginEconomizerLoop(Address unit) {
  EndEconomizerLoop();
  loopUnit = unit;
  EconomizerDetailReply[unit] = {};
  DropLowQuestions();
  BusBusy.Hold();
  nextQuestion = DetailQuestion(GroupStatusRequest);
  SendFrame(High, nextQuestion);
  AskIn(Patience, nextQuestion);
}

void EndEconomizerLoop() {
  if (!std::exchange(loopUnit, 0)) return;
  askTimer.SetEnabled(false);
  DropHighQuestions();
  BusBusy.Release();
}

void AskEconomizerAfterStatus(Address sender, int group) {
  if (IsInLoop(sender)) AskIn(PauseAfterAnswer, DetailQuestion(group));
}

void AskStatusAfterEconomizer(Address sender) {
  if (!IsInLoop(sender)) return;
  const int command = HasShortStatus(sender) ? StatusRequest::AskShortStatus : StatusRequest::AskStatus;
  AskIn(PauseAfterAnswer, Question(sender, GroupStatusRequest, command));
}
