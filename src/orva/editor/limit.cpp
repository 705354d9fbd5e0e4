#include "orva/editor/limit.h"

#include <cmath>

#include "orva/values/counts.h"
#include "orva/values/orva_tables.h"
#include "orva/values/orva_value.h"

namespace {

template <class Step, class... Limits>
Limit Formula(Step step, const Limits&... limits) {
  return {[=](const WorkingSet& set, const OrvaRow& row) { return step(limits.Of(set, row)...); }};
}

}  // namespace

Limit TableMinimum() {
  return {[](const WorkingSet&, const OrvaRow& row) { return row.MinValue; }};
}

Limit TableMaximum() {
  return {[](const WorkingSet&, const OrvaRow& row) { return row.MaxValue; }};
}

Limit Fixed(double value) {
  return {[value](const WorkingSet&, const OrvaRow&) { return value; }};
}

Limit Exact(OrvaNumber number) {
  return {[number](const WorkingSet& set, const OrvaRow&) {
    const OrvaRow& row = OrvaTables(set.Owner()).Row(number);
    const std::optional<int> raw = set.Raw(number);
    return raw && row.IsUsed() ? OrvaValue(row, set.Owner().version, *raw) : NAN;
  }};
}

Limit Whole(OrvaNumber number) { return Nearest(Exact(number)); }

Limit Quarters(OrvaNumber number) {
  return {[number](const WorkingSet& set, const OrvaRow&) {
    const std::optional<int> raw = set.Raw(number);
    return raw ? *raw * QuarterDegree : NAN;
  }};
}

Limit Nearest(const Limit& limit) {
  return Formula([](double value) { return RoundHalfEven(value); }, limit);
}

Limit RoundedDown(const Limit& limit) {
  return Formula([](double value) { return std::floor(value); }, limit);
}

Limit operator+(const Limit& one, const Limit& other) { return Formula(std::plus(), one, other); }
Limit operator-(const Limit& one, const Limit& other) { return Formula(std::minus(), one, other); }

Limit Lower(const Limit& one, const Limit& other) {
  return Formula([](double a, double b) { return std::isnan(a + b) ? NAN : std::fmin(a, b); }, one, other);
}

Limit Higher(const Limit& one, const Limit& other) {
  return Formula([](double a, double b) { return std::isnan(a + b) ? NAN : std::fmax(a, b); }, one, other);
}

Limit FirstKnown(const Limit& one, const Limit& other) {
  return Formula([](double a, double b) { return std::isnan(a) ? b : a; }, one, other);
}
