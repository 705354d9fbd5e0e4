#include "orva/list_lines.h"

#include "orva/values/shown_value.h"

QList<OrvaListLine> OrvaListLines(const WorkingSet& set, int block, const QString& temperatureUnit) {
  const OrvaTables tables(set.Owner());
  QList<OrvaListLine> lines;
  for (const OrvaRow& row : tables.Rows(block)) {
    const std::optional<int> raw = set.Raw(row.place);
    if (!raw || !row.IsUsed()) continue;
    const ShownValue shown = ShowOrvaValue(row, set.Owner().version, *raw, temperatureUnit);
    const QString remark = IsZoneDeviceBlock(block) && row.IsScaleAssumed() ? " (scale assumed)" : "";
    lines.append({row.place, row.ParamNumber, shown.ValueText(), shown.unit, row.ParamName + remark});
  }
  return lines;
}
