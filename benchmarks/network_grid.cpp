// The network view writes all its rows every 5 s, while the user scrolls and clicks. On a full network that
// must take a few milliseconds.
#include <benchmark/benchmark.h>

#include <QCoreApplication>

#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "network_view/device_rows.h"

// 93 rooftop controllers, the first six with a zone link that has all its zones.
static void StoreFullNetwork() {
  constexpr int ZoneLinkWithAllBlocks = 0x2F, LastWithZones = 6;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    UnitPresent[unit] = true;
    UnitStatusTable[unit][DataLevelRow] = StatusKnown;
    UnitStatusTable[unit][DeviceTypeRow] = 0x38;
    if (unit > LastWithZones) continue;
    UnitStatusTable[unit][59] = ZoneLinkWithAllBlocks;
    for (int slot = 0; slot < UnitsInBlock; ++slot) ZonePresent[unit][slot] = true;
  }
}

static void WriteRows(Grid& grid) {
  QList<GridRow> rows;
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    for (const DeviceRow& row : DeviceRows(unit, GridFill::Refresh)) rows.append(row.cells);
  }
  grid.SetRows(rows);
}

// With the painting of what can be seen.
static void WriteAllRows(benchmark::State& state) {
  StoreFullNetwork();
  Grid grid;
  grid.SetColumns(DeviceColumns());
  grid.resize(1000, 500);
  grid.show();
  quint8 temperature = 0;
  for (auto _ : state) {
    ++temperature;  // every unit has news
    for (Address unit = FirstUnit; unit <= LastUnit; ++unit) UnitStatusTable[unit][7] = temperature;
    WriteRows(grid);
    QCoreApplication::processEvents();
  }
  state.counters["rows"] = grid.RowCount();
}
BENCHMARK(WriteAllRows)->Unit(benchmark::kMillisecond);
