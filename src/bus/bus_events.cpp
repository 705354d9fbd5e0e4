#include "bus/bus_events.h"

BusEvents& OnBus() {
  static BusEvents events;
  return events;
}
