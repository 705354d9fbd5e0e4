#include "core/bc_accessors.h"

#include "core/text_helpers.h"

QString BCAnalogInput::operator()(Address unit) const {
  return FormatNumber(StatusByte{byte}(unit)*10 / 255.0, "#0.0");
}

int BCTemperatureInput::operator()(Address unit) const { return StatusByte{byte}(unit)-50; }
