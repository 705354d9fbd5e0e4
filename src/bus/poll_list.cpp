#include "bus/poll_list.h"

#include "core/network_files.h"
#include "platform/program_files.h"
#include "platform/text_file.h"

namespace {

// A whole number, or nothing.
std::optional<int> ReadNumber(RecordReader& reader) {
  if (reader.AtEnd()) return std::nullopt;
  bool sound = false;
  const int number = reader.Next().toInt(&sound);
  return sound ? std::optional(number) : std::nullopt;
}

}  // namespace

std::optional<PollList> ReadPollList(const QString& network, bool useDefault) {
  PollList list;
  const QString own = useDefault || network.isEmpty() ? QString() : FileToRead(PollListFile(network));
  list.ofNetwork = !own.isEmpty();
  const std::optional<QString> text = ReadTextFile(list.ofNetwork ? own : FileToRead(PollListFile({})));
  if (!text) return std::nullopt;

  RecordReader reader(*text);
  const std::optional<int> count = ReadNumber(reader);
  if (!count || *count < 0 || *count > LastUnit) return std::nullopt;
  for (int i = 0; i < *count; ++i) {
    const std::optional<int> unit = ReadNumber(reader);
    if (!unit) return std::nullopt;
    list.units.append(*unit);
  }
  for (int i = 0; i < *count && !reader.AtEnd(); ++i) list.texts.append(reader.Next());
  return list;
}
