// A technician at work with the whole program on a simulated site. tools/compare plays these sessions on two
// versions. They are compiled with both, so they use as little of the program as they can: controls by their
// names, and what tests/support and the simulator offer.
#pragma once

#include "tests/sessions/record.h"

inline const QString DeviceWindow = "frmZVDiagnostic", NetworkWindow = "frmZVNetwork";

struct Site {
  const char* name;
  const char* devices;  // as in a network file
};
inline void PrintTo(const Site& site, std::ostream* out) { *out << site.name; }
inline std::string NameOf(const testing::TestParamInfo<Site>& site) { return site.param.name; }

class SessionTest : public RecordedTest {
 protected:
  SessionTest();
  void TearDown() override;  // ends the program as a user does

  // From the first window until the search has ended. The site is the text of a network file.
  enum Target { Network, SingleUnit, SingleSensor };
  void Connect(const QString& site, Target target = Network);
  void OpenDevice(Address unit);  // by its row in the network view

  // In the window that the user works in.
  Window& Front() const;
  QStringList Tabs() const;
  void ChooseTab(const QString& caption);
  QStringList Nodes() const;  // of the tree beside the tabs
  void ChooseNode(const QString& key);
  // A button or command that isn't there, or is greyed, is passed over: not every device has it.
  bool Press(const QString& button);
  void Command(const QString& action);
  void PressEach(const QString& step);  // every button, with a short step for each
  void ChangeEach();                    // every bar, box and list of choices, by one
  void PrintAndSave();                  // every report

  // Lets the time run, for a minute at least, and writes down what has come of it. It ends at a full minute:
  // where a wait takes a little longer in one version, all that comes later has the same time in both.
  void Step(const QString& name, int minutes = 1);
  void ShortStep(const QString& name, int seconds = 1);
};
