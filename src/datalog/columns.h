// All that can be logged. This one catalogue gives the check boxes, the header of a log and each of its rows.
#pragma once

#include <QList>
#include <QString>
#include <functional>

#include "core/reply_times.h"

struct LogColumn {
  using Test = std::function<bool(Address)>;

  QString name;
  std::function<double(Address)> value;  // on and off are 1 and 0
  int decimals = 0;
  Test fitted = {};  // else the unit's log gets no such column, and a log that has it an empty field
  Test known = {};   // else the field is empty
  QString nameBehindOthers = {};  // where its item doesn't open the header
  StoredReply source = StoredReply::Status;
};

enum class DataGroup { Controller, Zone, BC };

// A check box of the set-up window, and the columns that it switches on.
struct DataItem {
  DataGroup group;
  int box;  // its index in the group
  QString caption;
  QList<LogColumn> columns;
};
using DataItems = QList<const DataItem*>;

DataItems AllDataItems();  // in the order of the columns

// What the unit's log holds of the chosen items, as the unit is now.
QList<LogColumn> ColumnsOf(Address unit, const DataItems& chosen);

// The present value as a log writes it; empty when there is none.
QByteArray FieldOf(const LogColumn& column, Address unit);
