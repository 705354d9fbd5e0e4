#include "boards/unit_conversions.h"

#include <algorithm>

#include "core/shared_state.h"

UnitConversions::UnitConversions(Address unit) : unit_(unit), boards_(BoardsOf(unit)) {
  for (const quint8 byte : GPBoardReply[unit]) stored_ += static_cast<char>(byte);
  for (int board = 0; board < boards_.size(); ++board) {
    first_ << boards_[board]->defaults;
    if (!ShowsStored(board)) continue;
    for (int channel = 0; channel < Channels; ++channel)
      first_[board][channel] = ReadConversion(Record(board, channel));
  }
}

QByteArray UnitConversions::Record(int board, int channel) const {
  return stored_.mid((board * Channels + channel) * ChannelRecordSize, ChannelRecordSize);
}

bool UnitConversions::ShowsStored(int board) const {
  for (int channel = 0; channel < Channels; ++channel)
    if (!HasSpan(Record(board, channel))) return false;
  return true;
}

std::optional<QString> UnitConversions::WhyRefused(int board, int channel, ConversionField field,
                                                   const QString& text) const {
  return text == first_[board][channel][field] ? std::nullopt : ::WhyRefused(field, text);
}

// What nobody changed goes back as it came. But a channel without a span goes as it is shown, or it would
// bring the defaults back and hide the change in its neighbour.
QByteArray UnitConversions::RecordWith(int board, int channel, const Conversion& now) const {
  const Conversion& first = first_[board][channel];
  QByteArray record = Record(board, channel);
  const bool whole = !HasSpan(record) || (now != first && !ShowsStored(board));
  for (const ConversionField field : ConversionFields)
    if (whole || now[field] != first[field]) WriteField(record, field, now[field]);
  return record;
}

UnitConversions::Changes UnitConversions::ChangesIn(const BoxTexts& texts) const {
  Changes changes{.data = QByteArray(2, '\0')};
  bool changed = false;
  for (int board = 0; board < boards_.size(); ++board) {
    for (int channel = 0; channel < Channels; ++channel) {
      const Conversion &first = first_[board][channel], &typed = texts[board][channel];
      const bool refused = std::ranges::any_of(ConversionFields, [&](ConversionField field) {
        return WhyRefused(board, channel, field, typed[field]).has_value();
      });
      changes.refused |= refused;
      changed |= !refused && typed != first;
      changes.data += RecordWith(board, channel, refused ? first : typed);
    }
  }
  if (!changed) changes.data.clear();
  return changes;
}
