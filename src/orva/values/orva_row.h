// What a table says of one parameter.
#pragma once

#include <QString>

#include "core/orva_number.h"

// A table file has no field for this: the sentence stands in the description.
inline const QString AssumedScaleRemark = "The scale is assumed.";

struct OrvaRow {
  OrvaNumber place = {};  // by where the row stands in its file; this alone says which byte it describes

  // The fields of a record, in the order of the file.
  QString ParamNumber = {};  // as it is shown; empty in a row that isn't used
  QString ParamName = {};
  double MinValue = 0;  // these three in the row's units, temperatures in deg F
  double DefaultValue = 0;
  double MaxValue = 0;
  double Factor1 = 0;
  double Factor2 = 0;
  QString TypeCode = {};  // how the byte becomes a value
  double MinCount = 0;
  double MaxCount = 0;
  QString Units = {};
  QString Description = {};

  bool IsUsed() const { return !ParamNumber.isEmpty(); }
  bool IsOption() const { return Units == "option"; }
  bool IsScaleAssumed() const { return Description.contains(AssumedScaleRemark); }
};
