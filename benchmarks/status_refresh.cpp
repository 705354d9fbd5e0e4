// The Status tab is refreshed every 3.5 s while the user works. It must cost less than a millisecond.
#include <benchmark/benchmark.h>

#include <QCoreApplication>

#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "status/status_panel.h"

static constexpr Address Unit = 5;

// A gas unit with every board, all compressors and fans.
static void StoreBusyUnit() {
  UnitStatusTable[Unit][DataLevelRow] = StatusKnown;
  UnitStatusTable[Unit][DeviceTypeRow] = 0x3F;
  for (int i = 0; i < 4; ++i) UnitStatusTable[Unit][VersionRow + i] = static_cast<quint8>("6.01"[i]);
  UnitStatusTable[Unit][10] = 100;
  EquipmentConfigReply[Unit][1] = 0xF0;
  EquipmentConfigReply[Unit][2] = 6;
  SiccavelBoardPresent[Unit] = true;
}

static void NothingChanged(benchmark::State& state) {
  StoreBusyUnit();
  StatusPanel panel;
  panel.show();
  panel.Enter({Unit, 1}, Arrival::ByTab);
  for (auto _ : state) panel.Refresh();
}
BENCHMARK(NothingChanged)->Unit(benchmark::kMicrosecond);

// Every output and switch changes its state at once, which no unit does. Painting comes after it.
static void EverythingChanged(benchmark::State& state) {
  StoreBusyUnit();
  StatusPanel panel;
  panel.show();
  panel.Enter({Unit, 1}, Arrival::ByTab);
  for (auto _ : state) {
    for (int byte = 16; byte <= 22; ++byte) UnitStatusTable[Unit][byte] ^= 0xFF;
    panel.Refresh();
    state.PauseTiming();
    QCoreApplication::processEvents();
    state.ResumeTiming();
  }
}
BENCHMARK(EverythingChanged)->Unit(benchmark::kMicrosecond);
