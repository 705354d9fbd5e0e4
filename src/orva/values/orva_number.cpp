#include "orva/values/orva_number.h"

#include "core/orva_blocks.h"
#include "core/text_helpers.h"

static_assert(OrvaBlockSlot(3) == HeatingBlock && OrvaBlockSlot(BlockA1) == HeatingBlock &&
              OrvaBlockSlot(BlockA3) == InputsBlock);

QString OrvaBlockText(int block) {
  if (IsZoneDeviceBlock(block)) return {};
  return IsThermostatBlock(block) ? "A" + QString::number(block - BlockA1 + 1) : QString::number(block);
}

QString OrvaNumberText(OrvaNumber number) {
  const QString index = FormatNumber(number.index, number.block == TimeClockBlock ? "000" : "00");
  return IsZoneDeviceBlock(number.block) ? index : OrvaBlockText(number.block) + '.' + index;
}

QString OrvaBlockSubject(int block) {
  constexpr CodeText subjects[] = {{0, "VAV"},
                                   {HeatingBlock, "Heating"},
                                   {4, "Cooling"},
                                   {5, "Miscellaneous"},
                                   {6, "System 1"},
                                   {7, "System 2"},
                                   {8, "System 3"},
                                   {9, "GP"},
                                   {SensorBlock, "Comfort Sensor"},
                                   {ZoneLinkBlock, "Zone Link"},
                                   {TimeClockBlock, "Time Clock"}};
  return TextOfCode(subjects, OrvaBlockSlot(block), "");
}
