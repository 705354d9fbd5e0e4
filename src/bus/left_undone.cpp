#include "bus/left_undone.h"

#include <QStringList>
#include <utility>

#include "bus/line/line.h"
#include "platform/clock.h"
#include "platform/message_box.h"
#include "platform/program/program_end.h"

namespace {

QStringList unsaid;
QList<QString (*)()> toAsk;
bool nobodyIsThere = false;
bool lastBoxIsOpen = false;

// Else the windows are about to be dismissed, and an open box with them.
bool WorkGoesOn() { return LineIsOpen() && !ProgramIsEnding(); }

}  // namespace

void SayLeftUndone(const QString& text, const QString& title) {
  unsaid << text;
  Clock::After(0, [text, title] {
    if (WorkGoesOn()) ShowMessage(text, title, MessageIcon::Error);
    if (WorkGoesOn()) unsaid.removeOne(text);
  });
}

void AskAtEnd(QString (*whatIsLeft)()) {
  if (!toAsk.contains(whatIsLeft)) toAsk << whatIsLeft;
}

bool MayAskDevices() { return LineIsOpen() && !nobodyIsThere; }

QString ControllerNames(const QList<Address>& units) {
  QStringList names;
  for (const Address unit : units) names << QString("Controller %1").arg(unit);
  return names.join(", ");
}

void CollectLeftUndone() {
  for (const auto whatIsLeft : std::exchange(toAsk, {})) {
    if (const QString text = whatIsLeft(); !text.isEmpty()) unsaid << text;
  }
}

void ShowLeftUndone() {
  if (unsaid.isEmpty() || nobodyIsThere) return;
  lastBoxIsOpen = true;
  ShowLastWarning(std::exchange(unsaid, {}).join("\n\n"), "Left Undone");
  lastBoxIsOpen = false;
}

void LeaveAllUnsaid() {
  nobodyIsThere = true;
  if (lastBoxIsOpen) EndProgram();
}
