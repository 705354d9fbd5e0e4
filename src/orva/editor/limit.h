// A limit of a parameter as a formula over other parameters, in the units of the table:
//
//   Whole({6, 4}) - Whole({6, 15})
//
// A formula over a parameter that isn't known gives no number.
#pragma once

#include <functional>

#include "orva/values/orva_row.h"
#include "orva/working_set.h"

struct Limit {
  // The row is that of the parameter that is limited.
  std::function<double(const WorkingSet& set, const OrvaRow& row)> Of;
};

Limit TableMinimum();
Limit TableMaximum();
Limit Fixed(double value);

// Another parameter as it stands in the set.
Limit Exact(OrvaNumber number);
Limit Whole(OrvaNumber number);
Limit Quarters(OrvaNumber number);  // its byte as quarter degrees, whatever its row says

Limit Nearest(const Limit& limit);
Limit RoundedDown(const Limit& limit);
Limit operator+(const Limit& one, const Limit& other);
Limit operator-(const Limit& one, const Limit& other);

Limit Lower(const Limit& one, const Limit& other);
Limit Higher(const Limit& one, const Limit& other);
Limit FirstKnown(const Limit& one, const Limit& other);  // the other where the one gives no number
