#include "simulator/building_controller.h"

#include "core/bc_accessors.h"
#include "core/byte_tables.h"
#include "core/device_types.h"
#include "platform/clock.h"
#include "simulator/day.h"
#include "simulator/parameter_defaults.h"
#include "simulator/room.h"

namespace {

constexpr int TestOutputs = 0x01;
constexpr StatusBit Outputs[] = {IsBCOutput1On, IsBCOutput2On, IsBCOutput3On, IsBCOutput4On,
                                 IsBCOutput5On, IsBCOutput6On, IsBCOutput7On, IsBCOutput8On};

constexpr int DegreesAsByte(double fahrenheit) { return static_cast<int>(fahrenheit + 50.5); }

}  // namespace

BuildingController::BuildingController(const DeviceDescription& description)
    : Controller(description, BCType) {
  SetBlocks(DefaultBCBlocks(address_));
}

void BuildingController::CatchUp() {
  const double hour = HourOfDay(), outdoor = OutdoorTemperature(hour);
  const bool dark = hour < 6.5 || hour >= 19.5, open = hour >= 7 && hour < 18;
  status.Set(IsBCDigitalInput1On, open);
  status.Set(IsBCDigitalInput2On, dark);
  status.Set(IsBCLightSensorDark, dark);
  status.Put(GetBCAnalogInput1.byte, 102);  // 4 V
  status.Put(GetBCAnalogInput2.byte, open ? 178 : 40);
  status.Put(GetBCAnalogInput3.byte, 5);
  status.Put(GetBCTemperatureInput1.byte, DegreesAsByte(outdoor));
  status.Put(GetBCTemperatureInput2.byte, DegreesAsByte(38));  // a cold store
  status.Put(GetBCTemperatureInput3.byte, DegreesAsByte(-4));
  status.Put(GetBCTemperatureInput4.byte, DegreesAsByte(71));
  // Light outside while it is dark, inside while the building is open, and what a test or a program forces.
  const int wanted = (dark ? 0x03 : 0) | (open ? 0x1C : 0);
  const int byProgram = description_.Has("own-overrides") ? 1 << Clock::Milliseconds() / 60'000 % 4 : 0;
  const int forcedOn = ByteAt(overrides_, 1) | byProgram, forcedOff = ByteAt(overrides_, 2);
  status.Set(GetBCStatusByte39, ByteAt(overrides_, 0));
  status.Set(GetBCStatusByte40, forcedOn);
  status.Set(GetBCStatusByte41, forcedOff);
  for (int i = 0; i < 8; ++i) status.Set(Outputs[i], ((wanted | forcedOn) & ~forcedOff) >> i & 1);
}

std::optional<Message> BuildingController::AnswerBlock(int number) {
  return Block(OrvaBlock::BlockOfBC, number, number + OldBlockNumbers);
}

std::optional<Message> BuildingController::AnswerMore(const Message& message) {
  if (message.group == GroupBCTest && message.command == TestOutputs) {
    Overwrite(overrides_, message.data);
    CatchUp();
  }
  return {};
}
