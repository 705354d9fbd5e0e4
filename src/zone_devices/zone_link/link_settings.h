// The parameters of a zone link and of its time clock, as its window, its defaults and its report know them.
#pragma once

#include "zone_devices/form/setting.h"

// The indexes of fraZLORVA.
enum LinkFrame {
  ZonesFrame,
  SeasonsFrame,
  RelaysFrame,
  CO2Frame,
  RHFrame,
  InputsFrame,
  ResetFrame,
  MiscFrame
};

QList<Section> LinkSections();  // in that order
