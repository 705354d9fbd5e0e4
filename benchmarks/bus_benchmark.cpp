// The parser and the router on what a full network says in an hour, and what that hour costs a connected
// tool.
#include <benchmark/benchmark.h>

#include <ctime>

#include "bus/line/connect.h"
#include "bus/line/frame_parser.h"
#include "bus/router/router.h"
#include "platform/clock.h"
#include "simulator/shipped_networks.h"
#include "simulator/simulated_link.h"

namespace {

constexpr int Hour = 3'600'000;

struct RecordedHour {
  QByteArray bytes;
  double processorSeconds;  // of the tool and of the simulated devices together
};

double ProcessorSeconds() { return static_cast<double>(std::clock()) / CLOCKS_PER_SEC; }

RecordedHour Record() {
  Clock::Simulate();
  SimulatedNetwork network(ShippedNetwork("full"));
  UseLinkForTests([&](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(network); });
  ConnectionChoice choice;
  choice.checkForNewControllers = true;
  Connect(choice);
  Clock::Run(Hour / 4);  // the search for devices

  RecordedHour hour;
  QObject::connect(&network, &SimulatedNetwork::Said, [&](const QByteArray& bytes) { hour.bytes += bytes; });
  const double start = ProcessorSeconds();
  Clock::Run(Hour);
  hour.processorSeconds = ProcessorSeconds() - start;
  Disconnect();
  return hour;
}

const RecordedHour& FullHour() {
  static const RecordedHour hour = Record();
  return hour;
}

void ParseAndRoute(benchmark::State& state) {
  const QByteArray& hour = FullHour().bytes;
  constexpr int Piece = 64;  // bytes that arrive at a time
  qint64 frames = 0;
  for (auto _ : state) {
    FrameParser parser;
    for (qsizetype at = 0; at < hour.size(); at += Piece) {
      parser.Append(hour.mid(at, Piece));
      while (const auto frame = parser.Next()) {
        RouteFrame(*frame);
        ++frames;
      }
    }
  }
  state.SetItemsProcessed(frames);
  state.SetBytesProcessed(state.iterations() * hour.size());
}

// Not timed: the hour has been recorded once. The share is that of one core.
void IdleConnectedTool(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(FullHour());
  state.counters["seconds of an hour"] = FullHour().processorSeconds;
  state.counters["percent of a core"] = FullHour().processorSeconds / 36;
}

BENCHMARK(ParseAndRoute)->Unit(benchmark::kMillisecond);
BENCHMARK(IdleConnectedTool)->Iterations(1);

}  // namespace
