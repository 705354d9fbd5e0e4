#include "network_view/zone_descriptions.h"

#include "core/network_files.h"
#include "core/shared_state.h"
#include "platform/program_files.h"
#include "platform/text_file.h"

void LoadZoneDescriptions() {
  PerUnit<PerZone<QString>> descriptions;
  RecordReader records(ReadTextFile(FileToRead(ZoneDescriptionFile(NetworkName))).value_or(QString()));
  while (!records.AtEnd()) {
    const Address unit = records.NextNumber();
    const int zone = records.NextNumber();
    if (!IsUnitAddress(unit) || !PerZone<QString>::Holds(zone - 1)) {
      descriptions = {};
      break;
    }
    descriptions[unit][zone - 1] = records.Next();
  }
  ZoneDescriptions = descriptions;
}
