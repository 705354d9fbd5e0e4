#include "core/versions.h"

#include "core/unit_tables.h"

bool IsFrom(const QString& version, QAnyStringView first) {
  return QAnyStringView::compare(version, first) >= 0;
}

bool IsFrom(Address unit, QAnyStringView first) { return IsFrom(GetVersionText(unit), first); }

bool IsBetween(const QString& version, QAnyStringView first, QAnyStringView last) {
  return IsFrom(version, first) && QAnyStringView::compare(version, last) <= 0;
}

bool VersionRange::Holds(const QString& version) const {
  return IsFrom(version, from) && (below.isEmpty() || !IsFrom(version, below));
}
