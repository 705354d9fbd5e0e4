// A user's hands and a camera. Each step lets the tool do what follows from it. A step that a user could not
// take fails the tour, which goes on all the same.
#pragma once

#include <QDir>

#include "core/address.h"
#include "platform/message_box.h"
#include "platform/program/open_document.h"
#include "platform/window.h"
#include "simulator/simulated_network.h"

inline const QString ConnectionWindowName = "frmStartUp";
inline const QString NetworkViewName = "frmZVNetwork";
inline const QString DiagnosticName = "frmZVDiagnostic";

class Tour {
 public:
  Tour(const QString& folder, SimulatedNetwork& network) : folder_(folder), network_(network) {}

  // Pictures are named for their leg. At its end the diagnostic window is closed.
  void BeginLeg(const QString& name);
  void EndLeg();

  void Connect();      // presses Connect
  void AwaitSearch();  // until the rows of the network view open

  void OpenDevice(Address unit);           // by its row in the network view
  void SelectNode(const QString& key);     // in the tree: "Controller3", "3Zone2", "ZL3"
  void ChooseTab(const QString& caption);  // of the diagnostic window
  void ChooseTab(const QString& window, const QString& strip, const QString& caption);
  // A command of a menu or of a drop-down button: "mnuExit", "mnuAction(1)".
  void Choose(const QString& window, const QString& action);
  void Click(const QString& window, const QString& button);
  void Close(const QString& window);
  void Wait(int seconds);

  // Before the step that asks. A question without an answer gets its first button, a dialog is cancelled.
  void WillAnswer(Answer answer) { dialogs_.WillAnswer(answer); }
  void WillEnter(const QString& textOrFile) { dialogs_.WillEnter(textOrFile); }

  // "standing-alarm", as the second picture of the leg "alarms", becomes alarms-02-standing-alarm.png.
  void Picture(const QString& window, const QString& shows);

  // For any other step: a control or an action. Nothing, and a failure, when a user can't get at it.
  template <class Control>
  Control* Reach(const QString& window, const QString& name) {
    const Window* opened = FindWindow(window);
    if (opened && opened->isVisible()) {
      for (Control* control : opened->findChildren<Control*>(name))
        if (control->isVisible() && control->isEnabled()) return control;
    }
    Fail(name + " of " + window + " is missing, hidden or disabled");
    return nullptr;
  }
  SimulatedNetwork& Network() { return network_; }

  void Fail(const QString& reason);
  bool Failed() const { return failed_; }

 private:
  QDir folder_;
  SimulatedNetwork& network_;
  ScriptedDialogs dialogs_;
  RecordedDocuments documents_;  // so that none opens on the desktop
  QString leg_;
  int pictures_ = 0;  // of this leg
  bool connected_ = false;
  bool failed_ = false;
};
