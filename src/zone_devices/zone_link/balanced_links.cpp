#include "zone_devices/zone_link/balanced_links.h"

#include <QMap>
#include <algorithm>

#include "bus/bus_events.h"
#include "bus/left_undone.h"
#include "bus/questions.h"
#include "bus/zone_commands.h"

namespace {

struct Link {
  ZoneContact contact = {};
  Receipt told = {};                        // the last command
  bool ends = false;                        // by that one, or by somebody else's
  std::optional<DamperMode> reported = {};  // since then
  int repeats = 0;                          // of Normal

  bool IsHeld() const { return reported.value_or(DamperMode::Normal) != DamperMode::Normal; }
};
QMap<Address, Link> links;  // by their units

// Units can share a zone link: the Normal of one would end the balancing of another.
bool MayRepeat(const Link& link) {
  return link.repeats <= MostRepeats && std::ranges::all_of(links, &Link::ends);
}

void Hear(Link& link, DamperMode mode, const ZoneLinkState& state) {
  const bool isHeld = mode != DamperMode::Normal, hadTime = HadTimeToObey(link.told);
  if (link.told.Waits() || (link.ends && isHeld && !hadTime)) return;
  link.reported = mode;
  link.ends |= !isHeld && hadTime;
  if (!link.ends) return;
  if (!isHeld) {
    links.remove(link.contact.unit);
  } else if (MayRepeat(link) && ++link.repeats <= MostRepeats) {
    link.told = SendFrame(High, DamperCommand(link.contact, DamperMode::Normal, state));
    link.reported.reset();
  }
}

void OnFrame(const Frame& heard) {
  const auto link = links.find(heard.sender);
  if (link == links.end() || !IsAnswer(StateQuestion(link->contact), heard)) return;
  ZoneLinkState state;
  StoreBytes(state, Unwrapped(heard).data);
  if (const auto mode = DamperModeIn(state)) Hear(*link, *mode, state);
}

// Its zone link is to say so itself, which nobody asks once the window has closed.
void OnZoneStatus(Address unit, int zone) {
  const auto link = links.constFind(unit);
  if (link == links.constEnd() || ReportedMode(unit, zone - 1) == DamperMode::Normal) return;
  if (link->ends && HadTimeToObey(link->told) && MayRepeat(*link)) AskState(link->contact);
}

bool IsInDoubt(const Link& link) {
  if (!link.ends) return !link.IsHeld();
  return !link.reported || MayRepeat(link);
}

}  // namespace

void NoteLinkTold(const ZoneContact& contact, DamperMode mode, const Receipt& command) {
  [[maybe_unused]] static const bool once = [] {
    QObject::connect(&OnBus(), &BusEvents::FrameHeard, &OnFrame);
    QObject::connect(&OnBus(), &BusEvents::ZoneStatusArrived, &OnZoneStatus);
    return true;
  }();
  const bool ends = mode == DamperMode::Normal;
  if (ends && !links.contains(contact.unit)) return;
  links[contact.unit] = {.contact = contact, .told = command, .ends = ends};
}

QList<Address> UnitsWithHeldLinks() {
  for (Link& link : links)
    if (!link.ends) link.reported.reset();  // it may have been ended since, by another unit of the same link
  if (MayAskDevices()) {
    KeepAsking([](int) {
      QList<Frame> questions;
      for (const Link& link : links)
        if (IsInDoubt(link)) questions << StateQuestion(link.contact);
      return questions;
    });
  }
  return std::exchange(links, {}).keys();
}
