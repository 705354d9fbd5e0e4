// One parameter while it is edited, without a window: the bar's limits and position, what they read as, and
// the byte that Apply would store. The bar counts the table's units (deg F), or hundredths of them.
#pragma once

#include <QStringList>
#include <optional>

#include "orva/editor/edit_setups.h"

struct EditLabels {
  QString minimum, maximum, value;
  QString count;  // empty where the position can't be converted
  QStringList readings;
};

class ParameterEdit {
 public:
  // Nothing where the set lacks the byte or the tables lack the row. The limits are read once, here.
  static std::optional<ParameterEdit> Begin(const WorkingSet& set, OrvaNumber number);

  const OrvaRow& Row() const { return *row_; }
  OptionDialogKind Dialog() const { return setup_->dialog; }
  int Stored() const { return stored_; }
  // Whether the set is still the same device's, with the same byte.
  bool BelongsTo(const WorkingSet& set) const;

  // Neighbours that are out of order can put the maximum below the minimum.
  int Minimum() const { return minimum_; }
  int Maximum() const { return maximum_; }
  int SmallStep() const;
  int LargeStep() const;
  // A stored value outside the limits puts the bar at the nearer end; the labels tell the value itself.
  int BarPosition() const;
  bool IsOutsideLimits() const { return position_ != BarPosition(); }

  // False, and nothing changes, for a position outside the limits.
  bool MoveTo(int position);
  bool MoveToDefault();
  // Stands at this byte again, as if the bar had never been moved.
  void Rest(int stored);

  // The stored byte until the bar has been moved. Nothing when the row can't convert the position.
  std::optional<quint8> Raw() const;

  EditLabels Labels(const QString& temperatureUnit) const;  // "F" or "C"
  QString Description() const;

 private:
  ParameterEdit(const WorkingSet& set, const OrvaRow& row, int stored);

  bool IsOfZoneDevice() const { return IsZoneDeviceBlock(row_->place.block); }
  int PositionOf(double value) const;
  QString NumberText(int position, bool celsius) const;

  OrvaDevice owner_;
  const OrvaRow* row_;
  const EditSetup* setup_;
  bool hundredths_;
  int minimum_ = 0, maximum_ = 0, position_ = 0;
  int stored_ = 0;
  bool moved_ = false;
};

// "Mode. 0: Off 1: On" with each option on a line of its own. Only blocks 7 and 9 keep numbers of two digits.
QString OptionLines(const QString& description, int block);
