// The tables that describe a device's parameters, from the files in ORVADatabase. They are read when first
// needed and kept, so this value is cheap to get and to copy, and a row stays where it is.
//
//   const OrvaRow& row = OrvaTables(OrvaDevice::Controller(unit)).Row({6, 18});
#pragma once

#include <QList>
#include <map>

#include "orva/values/orva_device.h"
#include "orva/values/orva_row.h"

class OrvaTables {
 public:
  OrvaTables() = default;
  explicit OrvaTables(const OrvaDevice& device);

  // False when there are no files for the device's version. All rows are unused then.
  bool Exist() const { return blocks_ != nullptr; }

  // A row for each byte of the block, the unused ones too; none where the block has no table.
  const QList<OrvaRow>& Rows(int block) const;
  const OrvaRow& Row(OrvaNumber number) const;  // an unused one where the tables say nothing

 private:
  const std::map<int, QList<OrvaRow>>* blocks_ = nullptr;
};

// Tells the user when the device's tables don't exist. A controller that hasn't told its version isn't newer.
void ReportMissingTables(const OrvaDevice& device);
