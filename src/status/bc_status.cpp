#include "core/bc_accessors.h"
#include "status/start_state.h"
#include "status/states.h"
#include "status/unit_status.h"

namespace {

const SwitchCell Switches[] = {
    {"lblOutputs(0)", nullptr, IsBCOutput1On, On, Off},
    {"lblOutputs(1)", nullptr, IsBCOutput2On, On, Off},
    {"lblOutputs(2)", nullptr, IsBCOutput3On, On, Off},
    {"lblOutputs(3)", nullptr, IsBCOutput4On, On, Off},
    {"lblOutputs(4)", nullptr, IsBCOutput5On, On, Off},
    {"lblOutputs(5)", nullptr, IsBCOutput6On, On, Off},
    {"lblOutputs(6)", nullptr, IsBCOutput7On, On, Off},
    {"lblOutputs(7)", nullptr, IsBCOutput8On, On, Off},
    {"lblDigitalInputs(0)", nullptr, IsBCDigitalInput1On, On, Off},
    {"lblDigitalInputs(1)", nullptr, IsBCDigitalInput2On, On, Off},
    {"lblDigitalInputs(2)", nullptr, IsBCDigitalInput3On, On, Off},
    {"lblDigitalInputs(3)", nullptr, IsBCDigitalInput4On, On, Off},
};

// The highest reading stands for a missing sensor.
QString BCTemperatureText(int fahrenheit) {
  return fahrenheit > 204 ? QStringLiteral("---") : TemperatureText(fahrenheit);
}

}  // namespace

Screen BCStatus(Address unit) {
  Screen screen = StartOfBCStatus();
  ShowSwitches(screen, Switches, unit);
  screen.Say("lblAnalogInputs(0)", GetBCAnalogInput1(unit) + " V");
  screen.Say("lblAnalogInputs(1)", GetBCAnalogInput2(unit) + " V");
  screen.Say("lblAnalogInputs(2)", GetBCAnalogInput3(unit) + " V");
  screen.Say("lblTemperatures(0)", BCTemperatureText(GetBCTemperatureInput1(unit)));
  screen.Say("lblTemperatures(1)", BCTemperatureText(GetBCTemperatureInput2(unit)));
  screen.Say("lblTemperatures(2)", BCTemperatureText(GetBCTemperatureInput3(unit)));
  screen.Say("lblTemperatures(3)", BCTemperatureText(GetBCTemperatureInput4(unit)));
  screen.Say("lblLightSensor(1)", IsBCLightSensorDark(unit) ? "Dark" : "Light");
  return screen;
}
