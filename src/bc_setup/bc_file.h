// The file of a building controller's configuration: for each block one line in quotes, with its bytes in
// hexadecimal. It doesn't tell which controller it came from.
#pragma once

#include "bc_setup/bc_config.h"

QString BCFileText(const BCConfig& config);

// Nothing unless all of it is sound and in range.
std::optional<BCConfig> ReadBCFile(const QString& text);
