// The parameters of a comfort sensor, as its windows, its defaults and its report know them.
#pragma once

#include "zone_devices/form/setting.h"

struct SensorKind {
  bool zoning = false;  // a CSZ
  bool alone = false;   // on a line of its own; some captions differ there
};

// The indexes of fraDZSDisplay.
enum SensorFrame {
  DisplayFrame,
  SetpointFrame,
  FanFrame,
  DamperFrame,
  CoolingFrame,
  HeatingFrame,
  HeatTypeFrame
};
constexpr bool IsForZoning(int frame) { return frame >= FanFrame; }

// In the order of the report. A sensor without zoning has the bytes of all of them too.
QList<Section> SensorSections(SensorKind kind);

Setting DisplayOptions(SensorKind kind);
inline constexpr int OverrideButtonBit = 7;

// Of one half of the backlight's byte: 0 the lower, 1 the upper.
Setting BacklightLevel(int half, int title, const QString& caption);
QString BacklightNote(const QString& always);
