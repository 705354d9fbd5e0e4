// What air balancing makes of all dampers behind a zone link, and how that is said on the bus.
#pragma once

#include "bus/line/frame.h"
#include "bus/line/receipt.h"
#include "core/shared_state.h"
#include "core/zone_contact.h"

enum class DamperMode { Normal, Minimum, Maximum };

// What the zones are told for it, and then report: normal, air balance, purge.
constexpr int ZoneModeFor(DamperMode mode) {
  constexpr int codes[] = {1, 18, 17};
  return codes[static_cast<int>(mode)];
}

// By their slots. A zone that has been dead since the connect isn't among them.
QList<int> ZonesThatReport(Address unit);
DamperMode ReportedMode(Address unit, int slot);  // a purge is a Maximum too

// A Normal can be lost: it is repeated for whoever reports to be held in spite of it. Who does so right after
// the command may not have got to it yet.
inline constexpr int MostRepeats = 2;
bool HadTimeToObey(const Receipt& command);

Frame StateQuestion(const ZoneContact& link);
void AskState(const ZoneContact& link);  // unless that is about to be asked

// Nothing when the byte has no meaning here.
inline std::optional<DamperMode> DamperModeIn(const ZoneLinkState& state) {
  if (state[0] > static_cast<int>(DamperMode::Maximum)) return {};
  return static_cast<DamperMode>(state[0]);
}

// A zone link is told, and sets its test modes by the same command: they go back as they came. A network
// controller isn't told, but all zones are.
Frame DamperCommand(const ZoneContact& link, DamperMode mode, const ZoneLinkState& state);
