// Which units a network has, from the file that ships with the program or the network's own one.
#pragma once

#include <QList>
#include <QStringList>
#include <optional>

#include "core/address.h"

struct PollList {
  bool ofNetwork = false;  // else the default list
  QList<Address> units;
  QStringList texts;  // one for each unit, as far as the file has them
};

// Nothing when the list is damaged or missing. A list names at most 93 units.
std::optional<PollList> ReadPollList(const QString& network, bool useDefault = false);
