// The economizer's and the boards' tabs are refreshed while the user works. Each refresh must cost less than
// a millisecond, also when the readings have changed.
#include <benchmark/benchmark.h>

#include "boards/boards_panel.h"
#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "equipment/economizer/economizer_panel.h"

static constexpr Address Unit = 5;

static void EconomizerChanged(benchmark::State& state) {
  UnitStatusTable[Unit][DataLevelRow] = StatusKnown;
  UnitStatusTable[Unit][StatusStoredRow] = 1;
  for (int i = 0; i < 4; ++i) UnitStatusTable[Unit][VersionRow + i] = static_cast<quint8>("6.01"[i]);
  for (const int block : {InputsBlock, ExhaustFanBlock}) {
    OrvaBlockReceived[Unit][block] = true;
    OrvaDeviceBlock[Unit][block][OrvaBytes::size() - 1] = 1;  // it is filled
  }
  EconomizerPanel panel;
  panel.show();
  panel.Enter({Unit, 0}, Arrival::ByTab);
  for (auto _ : state) {
    for (int byte = 0; byte < StatusKnown; ++byte) UnitStatusTable[Unit][byte] ^= 0x55;
    panel.Refresh();
  }
}
BENCHMARK(EconomizerChanged)->Unit(benchmark::kMicrosecond);

static void ThreeBoardsChanged(benchmark::State& state) {
  constexpr int RecordSize = 12;
  MGVBoardPresent[Unit] = VAVBoardPresent[Unit] = GPBoardPresent[Unit] = true;
  BoardsPanel panel;
  panel.show();
  panel.Enter({Unit, 0}, Arrival::ByTab);
  ClearQueues();  // an answer counts only once the question is gone
  emit OnBus().BoardDataArrived(Unit);
  if (!IsShown(panel.findChild<QWidget*>("fragpboard(3)"))) state.SkipWithError("the boards aren't shown");
  for (auto _ : state) {
    for (int byte = 0; byte < BoardFrames * RecordSize; ++byte) {
      quint8& stored = UnitExpandedTable[Unit][byte];
      stored = byte % RecordSize ? stored ^ 0xE6 : RecordSize;
    }
    panel.Refresh();
  }
}
BENCHMARK(ThreeBoardsChanged)->Unit(benchmark::kMicrosecond);
