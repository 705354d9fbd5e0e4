// Goes through both programs without a display, on the network of ./run, and leaves a picture of each window:
//   zv_tour FOLDER [LEG]
#include <QApplication>
#include <cstdio>

#include "platform/clock.h"
#include "platform/program/program_end.h"
#include "simulator/simulated_pc.h"
#include "tools/tour/legs.h"
#include "tools/tour/stage.h"
#include "zv/start.h"

namespace {

// Where a leg begins. The launcher's comes before the tool, which has windows of the same names.
enum class From { Desktop, ConnectionWindow, NetworkView };

struct Leg {
  const char* name;
  void (*walk)(Tour&);
  From from = From::NetworkView;
};

constexpr Leg Legs[] = {
    {"launcher", &LauncherLeg, From::Desktop},
    {"lone_sensor", &LoneSensorLeg, From::ConnectionWindow},
    {"connection", &ConnectionLeg, From::ConnectionWindow},
    {"network_view", &NetworkViewLeg},
    {"logging", &LoggingLeg},
    {"status", &StatusLeg},
    {"alarms", &AlarmsLeg},
    {"economizer", &EconomizerLeg},
    {"boards", &BoardsLeg},
    {"bc_setup", &BCSetupLeg},
    {"comfort_sensor", &ComfortSensorLeg},
    {"zone_link", &ZoneLinkLeg},
    {"equipment", &EquipmentLeg},
    {"staging", &StagingLeg},
    {"orva", &OrvaLeg},
    {"tests", &TestsLeg},
    {"small_windows", &SmallWindowsLeg},
};

int SayUsage() {
  std::fprintf(stderr, "usage: zv_tour FOLDER [LEG]\nlegs:");
  for (const Leg& leg : Legs) std::fprintf(stderr, " %s", leg.name);
  std::fprintf(stderr, "\n");
  return 2;
}

void Walk(Tour& tour, const Leg& leg) {
  tour.BeginLeg(leg.name);
  if (leg.from == From::NetworkView) {
    tour.Connect();
    tour.AwaitSearch();
  }
  leg.walk(tour);
  tour.EndLeg();
}

}  // namespace

int main(int argc, char** argv) {
  std::vector<Leg> legs(std::begin(Legs), std::end(Legs));
  if (argc == 3) std::erase_if(legs, [&](const Leg& leg) { return qstrcmp(leg.name, argv[2]) != 0; });
  if (argc < 2 || argc > 3 || argv[1][0] == '-' || legs.empty()) return SayUsage();
  const QString folder = QString::fromLocal8Bit(argv[1]);
  QDir().mkpath(folder);

  SimulatedPC pc;
  UseNotebookScreen(pc.home);
  QApplication application(argc, argv);
  Clock::Simulate();
  const auto network = SetUpDemoNetwork();
  Tour tour(folder, *network);
  OnCriticalMessage([&](const QString& text) { tour.Fail(text); });
  bool walked = false;
  AtProgramEnd([&] {
    if (!walked) tour.Fail("The program ends before the tour does");
    pc.home.remove();
    std::fflush(nullptr);
    if (tour.Failed()) std::_Exit(EXIT_FAILURE);
  });

  for (const Leg& leg : legs)
    if (leg.from == From::Desktop) Walk(tour, leg);
  if (!StartTool()) return EXIT_FAILURE;
  for (const Leg& leg : legs)
    if (leg.from != From::Desktop) Walk(tour, leg);
  tour.Connect();
  tour.AwaitSearch();
  walked = true;
  tour.Close(NetworkViewName);  // and with it the program
  tour.Fail("The program doesn't end");
  return EXIT_FAILURE;
}
