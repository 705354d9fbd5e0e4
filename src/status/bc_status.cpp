#include "core/bc_accessors.h"
#include "core/text_helpers.h"
#include "status/start_state.h"
#include "status/states.h"
#include "status/status_fields.h"
#include "status/unit_status.h"

using namespace StatusTab;

namespace {

const SwitchCell Switches[] = {
    {BCOutputs[0].value, nullptr, IsBCOutput1On, On, Off},
    {BCOutputs[1].value, nullptr, IsBCOutput2On, On, Off},
    {BCOutputs[2].value, nullptr, IsBCOutput3On, On, Off},
    {BCOutputs[3].value, nullptr, IsBCOutput4On, On, Off},
    {BCOutputs[4].value, nullptr, IsBCOutput5On, On, Off},
    {BCOutputs[5].value, nullptr, IsBCOutput6On, On, Off},
    {BCOutputs[6].value, nullptr, IsBCOutput7On, On, Off},
    {BCOutputs[7].value, nullptr, IsBCOutput8On, On, Off},
    {BCDigitalInputs[0].value, nullptr, IsBCDigitalInput1On, On, Off},
    {BCDigitalInputs[1].value, nullptr, IsBCDigitalInput2On, On, Off},
    {BCDigitalInputs[2].value, nullptr, IsBCDigitalInput3On, On, Off},
    {BCDigitalInputs[3].value, nullptr, IsBCDigitalInput4On, On, Off},
};

// The highest reading stands for a missing sensor.
QString BCTemperatureText(int fahrenheit) { return fahrenheit > 204 ? NoValue : TemperatureText(fahrenheit); }

}  // namespace

Screen BCStatus(Address unit) {
  Screen screen = StartOfBCStatus();
  ShowSwitches(screen, Switches, unit);
  screen.Say(BCAnalogInputs[0].value, GetBCAnalogInput1(unit) + " V");
  screen.Say(BCAnalogInputs[1].value, GetBCAnalogInput2(unit) + " V");
  screen.Say(BCAnalogInputs[2].value, GetBCAnalogInput3(unit) + " V");
  screen.Say(BCTemperatures[0].value, BCTemperatureText(GetBCTemperatureInput1(unit)));
  screen.Say(BCTemperatures[1].value, BCTemperatureText(GetBCTemperatureInput2(unit)));
  screen.Say(BCTemperatures[2].value, BCTemperatureText(GetBCTemperatureInput3(unit)));
  screen.Say(BCTemperatures[3].value, BCTemperatureText(GetBCTemperatureInput4(unit)));
  screen.Say(BCLightSensor.value, IsBCLightSensorDark(unit) ? "Dark" : "Light");
  return screen;
}
