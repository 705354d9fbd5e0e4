// What a setting reads in a set of parameters, and what a technician's move writes there. No move changes a
// byte but its own, save that a deadband pushes its set point.
#pragma once

#include "orva/working_set.h"
#include "zone_devices/form/setting.h"

// Nothing for a setting that lies beyond the set's end.
std::optional<int> RawOf(const WorkingSet& set, const Setting& setting);
void PutRaw(WorkingSet& set, const Setting& setting, int raw);

bool IsSwitchedOff(const WorkingSet& set, const Setting& setting);
QString ValueText(const WorkingSet& set, const Setting& bar, int raw);  // "1.5 deg.F"
bool IsScaleAssumed(const WorkingSet& set, const Setting& setting);     // the device's table says so

struct BarEnds {
  int low, high;
};
BarEnds EndsOf(const WorkingSet& set, const Setting& bar);
int PositionOf(const WorkingSet& set, const Setting& bar, int raw);  // it may lie beyond the ends
std::optional<int> RawAt(const WorkingSet& set, const Setting& bar, int position);

// Raises the settings among these whose floor is the one that was moved.
void KeepAboveFloor(WorkingSet& set, const Setting& moved, const QList<Setting>& others);

// Of two flags that exclude each other only the stronger one is shown.
int ShownFlags(const Setting& flags, int raw);
bool MayChangeFlag(const Setting& flags, int raw, int bit);
int WithFlag(const Setting& flags, int raw, int bit, bool on);

WorkingSet WithDefaults(WorkingSet set, const QList<Section>& sections);

// With as many digits as it needs, seven at most.
QString PlainNumber(double value);
