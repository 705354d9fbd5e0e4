// What every test of a behaviour starts from: a user's folder of its own, a clock that the test moves, and
// message boxes that are answered beforehand.
#pragma once

#include <QTemporaryDir>
#include <functional>
#include <stdexcept>

#include "platform/clock.h"
#include "platform/message_box.h"
#include "platform/printer.h"
#include "platform/program/open_document.h"
#include "platform/window.h"
#include "tests/support/expect.h"
#include "tests/support/program_end.h"

class ToolTest : public ::testing::Test {
 protected:
  ToolTest();

  // A file of the user's, by its name below the user's folder.
  void PutFile(const QString& name, const QString& text);
  QString FileText(const QString& name);  // the empty text when there is none

  QTemporaryDir home;
  ScriptedDialogs dialogs;
  RecordedPrinter printer;
  RecordedDocuments documents;
};

inline QByteArray Hex(const char* digits) { return QByteArray::fromHex(digits); }

// Lets the event loop work for so much simulated time.
inline void Elapse(int milliseconds) { Clock::Run(milliseconds); }

// Else GCC 14 takes a reference that a function returns for a part of the temporary text that it was given.
#if __has_cpp_attribute(gnu::no_dangling)
#define NO_PART_OF_ARGUMENTS [[gnu::no_dangling]]
#else
#define NO_PART_OF_ARGUMENTS
#endif

// The control with that name in the loaded window with that name. The test fails when there is none.
template <class Control = QWidget>
NO_PART_OF_ARGUMENTS Control& Find(const QString& window, const QString& name) {
  QWidget* found = FindWindow(window);
  Control* control = found ? found->findChild<Control*>(name) : nullptr;
  if (!control) throw std::runtime_error(("There is no " + window + " with " + name).toStdString());
  return *control;
}

// A click with the mouse in the middle of a control, or at a place in it. The test fails when a user could
// not click there.
void Click(QWidget& control, QPoint place = {});
inline void Click(const QString& window, const QString& name) { Click(Find(window, name)); }

// A click on a command of a menu or of a drop-down button.
void Choose(const QString& window, const QString& action);

// Moves the focus there and types.
void Type(QWidget& control, const QString& text);
