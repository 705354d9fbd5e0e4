#include "kv/registry_value.h"

#include "platform/message_box.h"
#include "platform/registry/registry_key.h"

namespace kv {
namespace {

constexpr int LongestText = 1023;
constexpr int MostBytes = 4096;

}  // namespace

QVariant ReadRegistryValue(RootKey root, const QString& key, const QString& name, RegistryType type,
                           const QVariant& otherwise) {
  if (!RegistryKey(root, key).Exists()) return otherwise;
  const QVariant value = QueryRegistryValue(root, key, name, type, otherwise);
  switch (type) {
    case RegistryText:
      return value.toString().size() <= LongestText ? value : otherwise;
    case RegistryBinary:
      return value.toByteArray().size() <= MostBytes ? value : otherwise;
    case RegistryNumber:
      return value;
    default:
      ShowMessage("Unsupported value type", "KV");
      return otherwise;
  }
}

}  // namespace kv
