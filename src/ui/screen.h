// What a whole screen says, control by control. It begins with a start state, so that a control of which a
// device says nothing shows nothing of another device or of an earlier moment. The window, the printed report
// and the saved report read the same screen.
#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/controls/cells.h"

// A colour only underlines what the text says already. Blue: the unit is busy with it, or waits.
inline constexpr Color DarkGrey = 0x202020;
inline Color StatusForeColor = Black;  // everything else

struct ScreenCell {
  std::string_view control;  // its object name, such as "lblDemand(3)"
  QString caption = {};
  QString toolTip = {};
  Color colour = Black;
  bool bold = false;  // someone should look at it
  bool enabled = true;
  bool visible = true;
};

struct StartCell {
  const char* control;
  const char* caption = "";
  bool enabled = true;
  bool visible = true;
  const char* toolTip = "";
};

class Screen {
 public:
  explicit Screen(const QList<StartCell>& start);

  // A name that isn't there gives a cell that nobody sees, and fails a test.
  ScreenCell& operator[](std::string_view control);
  const ScreenCell& operator[](std::string_view control) const;
  const QString& Caption(std::string_view control) const { return (*this)[control].caption; }

  void Say(std::string_view control, const QString& caption, const QString& toolTip = {},
           Color colour = Black);

  using Controls = std::initializer_list<std::string_view>;
  void Enable(Controls controls, bool enabled = true);  // else they are greyed
  void Hide(Controls controls);

  // What differs from an earlier screen with the same start; everything when there was none.
  Cells ChangesSince(const std::optional<Screen>& earlier) const;

 private:
  using Index = std::unordered_map<std::string_view, size_t>;
  std::vector<ScreenCell> cells_;
  std::shared_ptr<const Index> index_;  // shared by all screens with the same start
};

// Brings the controls in the panel from the screen that they show to the new one, and touches no other.
void ShowChanges(QWidget* panel, std::optional<Screen>& shown, const Screen& now);
