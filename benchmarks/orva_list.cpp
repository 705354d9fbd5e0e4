// Showing a block fills the list and sets the editor up for its first line. It must cost less than 2 ms.
#include <benchmark/benchmark.h>

#include "core/unit_tables.h"
#include "orva/orva_panel.h"

static void FillParameterList(benchmark::State& state) {
  constexpr Address Unit = 6;
  UnitStatusTable[Unit][DataLevelRow] = StatusKnown;
  UnitStatusTable[Unit][DeviceTypeRow] = 0x5F;
  for (int i = 0; i < 4; ++i) UnitStatusTable[Unit][VersionRow + i] = static_cast<quint8>("6.01"[i]);
  for (int slot = 0; slot <= 9; ++slot) {
    for (quint8& byte : OrvaDeviceBlock[Unit][slot]) byte = 100;
    OrvaBlockReceived[Unit][slot] = true;
  }
  TemperatureUnit = "C";
  OrvaPanel panel;
  panel.show();
  panel.Enter({Unit, 0}, Arrival::ByTab);
  auto* system1 = panel.findChild<QPushButton*>("cmdORVA(3)");
  for (auto _ : state) system1->click();
  if (panel.findChild<ListBox*>("ORVAList")->count() != ParametersInBlock) state.SkipWithError("no tables");
}
BENCHMARK(FillParameterList)->Unit(benchmark::kMicrosecond);
