// The Equipment Configuration tab is refreshed with each answer, and every 3.5 s. It must cost less than a
// millisecond.
#include <benchmark/benchmark.h>

#include "core/orva_blocks.h"
#include "core/unit_tables.h"
#include "equipment/equipment_panel.h"

static void EquipmentRefresh(benchmark::State& state) {
  constexpr Address Unit = 6;
  EquipmentConfigReply[Unit][0] = UnitStatusTable[Unit][DeviceTypeRow] = 0x3F;
  UnitStatusTable[Unit][DataLevelRow] = StatusKnown;
  for (int i = 0; i < 4; ++i) UnitStatusTable[Unit][VersionRow + i] = static_cast<quint8>("6.01"[i]);
  for (const int block : EquipmentBlocks(Unit)) {
    std::ranges::fill(OrvaDeviceBlock[Unit][block], 1);
    OrvaBlockReceived[Unit][block] = true;
  }
  EquipmentPanel panel;
  panel.show();
  panel.Enter({Unit, 0}, Arrival::ByTab);
  for (auto _ : state) {
    ++OrvaDeviceBlock[Unit][4][5];
    panel.Refresh();
  }
}
BENCHMARK(EquipmentRefresh)->Unit(benchmark::kMicrosecond);
