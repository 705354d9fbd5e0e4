#include "bus/polling/search.h"

#include "bus/bus_events.h"
#include "bus/line/connect.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "bus/zone_commands.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/message_box.h"
#include "platform/timer.h"

namespace {

constexpr int Places = UnitsInBlock;
constexpr int Period = 750;
constexpr int TimeForStatus = 10'000;

struct Plan {
  void (*ask)(int place);  // from 1
  bool (*takeFound)();     // true when somebody has answered; then the search is over
  const char* nobodyText;
  const char* nobodyTitle;
  int lastPause;  // for the answer of the last one
};

void AskUnit(int place) {
  SendIdentifyRequest(place);
  emit OnBus().ConnectProgress(qRound(place * 100.0 / Places));
}

bool TakeFoundUnit() {
  for (Address unit = FirstUnit; unit <= Places; ++unit) {
    if (GetDeviceType(unit) == 0) continue;
    SingleUnitSearchPending = false;
    PollOnly(unit);
    return true;
  }
  return false;
}

// It is filed under the unit with its zone's number.
ZoneContact LoneSensor(int zone) { return SensorInSlot(zone, zone - 1); }

void AskSensor(int place) { SendFrame(High, ParametersQuestion(LoneSensor(place))); }

void GiveUp(const char* text, const char* title) {
  Disconnect();
  ShowMessage(text, title);
  emit OnBus().NoUnitFound();
}

void OnStatusOverdue();
Timer statusPatience(TimeForStatus, &OnStatusOverdue);

void OnStatusOverdue() {
  statusPatience.SetEnabled(false);
  if (!ZonePolled[SingleSensorZone])
    GiveUp("The Comfort Sensor has not sent its status. Please check your connection.", "ZV");
}

// The answer to the second question is what opens the sensor's window.
bool TakeFoundSensor() {
  if (!SingleSensorFound) return false;
  const ZoneContact sensor = LoneSensor(SingleSensorZone);
  SendFrame(High, FrameFor(sensor, GroupStatusRequest, StatusRequest::AskVersion));
  SendFrame(High, StatusQuestion(sensor));
  statusPatience.Restart();
  return true;
}

constexpr Plan UnitPlan{&AskUnit, &TakeFoundUnit,
                        "No unit found. Please check your connection and try again.", "ZV", Period};
constexpr Plan SensorPlan{&AskSensor, &TakeFoundSensor,
                          "No Comfort Sensor Found. Please check your connection.", "No Comfort Sensor Found",
                          1000};

const Plan* plan = nullptr;
int asked = 0;

void OnTick();
Timer nextStep(Period, &OnTick);

void OnTick() {
  nextStep.SetEnabled(false);
  if (plan->takeFound()) return;
  if (asked == Places) return GiveUp(plan->nobodyText, plan->nobodyTitle);
  plan->ask(++asked);
  nextStep.SetInterval(asked == Places ? plan->lastPause : Period);
  nextStep.SetEnabled(true);
}

void Begin(const Plan& wanted) {
  plan = &wanted;
  asked = 0;
  nextStep.SetInterval(Period);
  nextStep.SetEnabled(true);
}

}  // namespace

void SearchSingleUnit() {
  if (!nextStep.Enabled()) Begin(UnitPlan);
}

void SearchSingleSensor() {
  SingleSensorFound = false;
  Begin(SensorPlan);
}

void StopSearching() {
  SingleUnitSearchPending = false;
  nextStep.SetEnabled(false);
  statusPatience.SetEnabled(false);
}
