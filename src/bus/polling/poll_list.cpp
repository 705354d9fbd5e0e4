#include "bus/polling/poll_list.h"

#include "core/network_files.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"

namespace {

// A whole number, or nothing.
std::optional<int> ReadNumber(RecordReader& reader) {
  if (reader.AtEnd()) return std::nullopt;
  bool sound = false;
  const int number = reader.Next().toInt(&sound);
  return sound ? std::optional(number) : std::nullopt;
}

}  // namespace

bool HasOwnPollList(const QString& network) {
  return !network.isEmpty() && !FileToRead(PollListFile(network)).isEmpty();
}

std::optional<QList<Address>> ReadPollList(const QString& network, bool useDefault) {
  const bool own = !useDefault && HasOwnPollList(network);
  const std::optional<QString> text = ReadTextFile(FileToRead(PollListFile(own ? network : QString())));
  if (!text) return std::nullopt;

  RecordReader reader(*text);
  const std::optional<int> count = ReadNumber(reader);
  if (!count || *count < 0 || *count > LastUnit) return std::nullopt;
  QList<Address> units;
  for (int i = 0; i < *count; ++i) {
    const std::optional<int> unit = ReadNumber(reader);
    if (!unit) return std::nullopt;
    units.append(*unit);
  }
  return units;  // their descriptions follow in the file, which polling doesn't need
}
