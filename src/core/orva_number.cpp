#include "core/orva_number.h"

#include "core/text_helpers.h"

QString OrvaBlockText(int block) {
  if (IsZoneDeviceBlock(block)) return {};
  return IsThermostatBlock(block) ? "A" + QString::number(block - BlockA1 + 1) : QString::number(block);
}

QString OrvaNumberText(OrvaNumber number) {
  const QString index = FormatNumber(number.index, number.block == TimeClockBlock ? "000" : "00");
  return IsZoneDeviceBlock(number.block) ? index : OrvaBlockText(number.block) + '.' + index;
}

QString OrvaBlockSubject(OrvaSlot slot) {
  constexpr CodeText subjects[] = {{0, "VAV"},
                                   {HeatingSlot.number, "Heating"},
                                   {4, "Cooling"},
                                   {5, "Miscellaneous"},
                                   {6, "System 1"},
                                   {7, "System 2"},
                                   {8, "System 3"},
                                   {9, "GP"},
                                   {SensorBlock, "Comfort Sensor"},
                                   {ZoneLinkBlock, "Zone Link"},
                                   {TimeClockBlock, "Time Clock"}};
  return TextOfCode(subjects, slot.number, "");
}
