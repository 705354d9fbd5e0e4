// The page for each kind of device. Making that of a rooftop or thermostat controller begins its test; the
// others change nothing before the first click.
#pragma once

#include <memory>

#include "core/zone_contact.h"
#include "output_tests/test_page.h"

std::unique_ptr<TestPage> MakeRooftopPage(DevicePanel& panel, Address unit);
std::unique_ptr<TestPage> MakeNTCPage(DevicePanel& panel, Address unit);
std::unique_ptr<TestPage> MakeBCPage(DevicePanel& panel, Address unit);
std::unique_ptr<TestPage> MakeSensorPage(DevicePanel& panel, const ZoneContact& sensor);
std::unique_ptr<TestPage> MakeZoneLinkPage(DevicePanel& panel, const ZoneContact& link);
