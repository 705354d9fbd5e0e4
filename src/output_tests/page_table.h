// A test page as a table, and the controls made from it. A control's name tells its kind: cmd is a button,
// mnu a drop-down button, opt an option, hsc and vsc a scroll bar, anything else a label.
#pragma once

#include "ui/frame_table.h"

class QWidget;

struct PageTable {
  struct Section {
    StartCell frame;  // without a name it has no border either
    FrameColumns columns;
  };
  const char* name;
  QList<StartCell> head;  // the banner, and what stands beside it
  QList<Section> sections;
  QList<StartCell> notes = {};
};

inline constexpr auto Banner = "lblTestBanner";

QWidget* MakePage(const PageTable& table);
Screen StartOf(const PageTable& table);

// For a unit whose first status has not come: its zeros would read as outputs that are off.
void ClearStates(Screen& screen, const PageTable& table);
