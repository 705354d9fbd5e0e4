// A window's own copy of a device's parameters, and the controls that show and edit it.
#pragma once

#include <QGroupBox>

#include "zone_devices/form/setting_controls.h"

class SettingsForm {
 public:
  SettingsForm(const WorkingSet& set, const LabelNames& names) : set_(set), names_(names) {}
  SettingsForm(const SettingsForm&) = delete;
  SettingsForm& operator=(const SettingsForm&) = delete;

  // They are filled already, and belong to whoever places them.
  QWidget* MakeControl(const Setting& setting);
  QGroupBox* MakeFrame(const QString& array, const Section& section, QWidget* onTop = nullptr);

  bool ShowsAssumedScale() const;  // in any of the controls made so far

  const WorkingSet& Set() const { return set_; }
  void Replace(const WorkingSet& set);
  void ShowZone(int slot);  // in the settings that each zone has

 private:
  void OnEdited(const Setting& setting, int raw);
  void Show();

  WorkingSet set_;
  const LabelNames names_;
  int zoneSlot_ = 0;
  QList<Setting> settings_;
  QList<SettingControl*> controls_;
};

// The columns side by side and equally wide, each filled from the top.
QLayout* InColumns(const QList<QList<QWidget*>>& columns);

// Several controls that are placed as one.
QWidget* SideBySide(const QList<QWidget*>& controls);
QWidget* Stacked(const QList<QWidget*>& controls);
