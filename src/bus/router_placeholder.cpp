#include "bus/router.h"

__attribute__((weak)) void RouteFrame(const Frame&) {}
