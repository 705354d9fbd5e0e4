// Shows the lines of a list, whose fields are parted by tabs, in columns.
#pragma once

#include <QListWidget>

// Where a field stands: behind the room that this text takes in the list's font. A number may end there.
struct TabStop {
  QString behind;
  bool endsThere = false;
};

void SetTabStops(QListWidget* list, const QList<TabStop>& stops);
