// Which units a network has, from the file that ships with the program or the network's own one.
#pragma once

#include <QList>
#include <optional>

#include "core/address.h"

bool HasOwnPollList(const QString& network);

// Nothing when the list is damaged or missing. A list names at most 93 units.
std::optional<QList<Address>> ReadPollList(const QString& network, bool useDefault = false);
