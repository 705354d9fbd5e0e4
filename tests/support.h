// What every test of a behaviour starts from: a user's folder of its own, a clock that the test moves, and
// message boxes that are answered beforehand.
#pragma once

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <functional>

#include "platform/clock.h"
#include "platform/message_box.h"

class ToolTest : public ::testing::Test {
 protected:
  ToolTest();

  // A file of the user's, by its name below the user's folder.
  void PutFile(const QString& name, const QString& text);
  QString FileText(const QString& name);  // the empty text when there is none

  QTemporaryDir home;
  ScriptedDialogs dialogs;
};

// Call before what must end the program. The check runs when it ends, and the test is over then.
void ExpectProgramEnd(std::function<void()> check = [] {});

// Lets the event loop work for so much simulated time.
inline void Elapse(int milliseconds) { Clock::Run(milliseconds); }
