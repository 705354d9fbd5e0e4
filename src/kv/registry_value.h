// The launcher's one way into the registry. It only reads.
#pragma once

#include "platform/registry/registry.h"

namespace kv {

// A text, bytes or a number; otherwise when there is none, or one that is too long to be meant.
// Another type is refused with a message.
QVariant ReadRegistryValue(RootKey root, const QString& key, const QString& name, RegistryType type,
                           const QVariant& otherwise);

}  // namespace kv
