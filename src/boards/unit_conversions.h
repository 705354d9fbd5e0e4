// The conversions of one unit's boards as they were read, and what goes back when the user has changed some.
#pragma once

#include "boards/board_kinds.h"

using BoxTexts = QList<BoardConversions>;  // for each board

class UnitConversions {
 public:
  explicit UnitConversions(Address unit);  // from its last board data

  Address Unit() const { return unit_; }
  const QList<const BoardKind*>& Boards() const { return boards_; }

  // What the boxes begin with. One channel without a span gives all four of its board their defaults.
  const BoxTexts& FirstTexts() const { return first_; }

  // Only a changed text is checked: what the unit has stored is never refused.
  std::optional<QString> WhyRefused(int board, int channel, ConversionField field, const QString& text) const;

  struct Changes {
    QByteArray data;       // for the unit; empty when there is nothing to tell it
    bool refused = false;  // a channel with a refused text counts as unchanged
  };
  Changes ChangesIn(const BoxTexts& texts) const;

 private:
  QByteArray Record(int board, int channel) const;
  QByteArray RecordWith(int board, int channel, const Conversion& now) const;
  bool ShowsStored(int board) const;

  Address unit_;
  QList<const BoardKind*> boards_;
  QByteArray stored_;
  BoxTexts first_;
};
