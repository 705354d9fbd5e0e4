// What parts of the tool cost the machine that it runs on. Build them as a release.
#include <benchmark/benchmark.h>

#include <QApplication>

#include "platform/message_box.h"
#include "simulator/simulated_pc.h"

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const SimulatedPC pc;
  QApplication application(argc, argv);
  const ScriptedDialogs nobodyIsAsked;
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 2;
  benchmark::RunSpecifiedBenchmarks();
}
