#include "zone_devices/form/settings_form.h"

#include <QHBoxLayout>
#include <algorithm>

#include "platform/controls/control.h"
#include "zone_devices/form/setting_values.h"

namespace {

QWidget* Together(QBoxLayout::Direction direction, const QList<QWidget*>& controls) {
  auto* group = new QWidget;
  auto* places = new QBoxLayout(direction, group);
  places->setContentsMargins({});
  for (QWidget* control : controls) places->addWidget(control);
  return group;
}

}  // namespace

QWidget* SettingsForm::MakeControl(const Setting& setting) {
  SettingControl* control =
      SettingControl::Make(set_, setting, names_, std::bind_front(&SettingsForm::OnEdited, this));
  control->Show(zoneSlot_);
  settings_.append(setting);
  controls_.append(control);
  return control;
}

QGroupBox* SettingsForm::MakeFrame(const QString& array, const Section& section, QWidget* onTop) {
  auto* frame = Named(QString("%1(%2)").arg(array).arg(section.frame), new QGroupBox(section.caption));
  auto* rows = new QVBoxLayout(frame);
  rows->setContentsMargins(8, 4, 8, 4);
  rows->setSpacing(4);
  if (onTop) rows->addWidget(onTop);
  for (const Setting& setting : section.settings)
    if (setting.form != Setting::Unshown) rows->addWidget(MakeControl(setting));
  rows->addStretch();
  return frame;
}

bool SettingsForm::ShowsAssumedScale() const {
  return std::ranges::any_of(settings_, [this](const Setting& each) { return IsScaleAssumed(set_, each); });
}

void SettingsForm::Replace(const WorkingSet& set) {
  set_ = set;
  Show();
}

void SettingsForm::ShowZone(int slot) {
  zoneSlot_ = slot;
  Show();
}

void SettingsForm::OnEdited(const Setting& setting, int raw) {
  PutRaw(set_, setting, raw);
  KeepAboveFloor(set_, setting, settings_);
  Show();
}

void SettingsForm::Show() {
  for (SettingControl* control : controls_) control->Show(zoneSlot_);
}

QLayout* InColumns(const QList<QList<QWidget*>>& columns) {
  auto* all = new QHBoxLayout;
  for (const QList<QWidget*>& frames : columns) {
    auto* column = new QVBoxLayout;
    for (QWidget* frame : frames) column->addWidget(frame);
    all->addLayout(column, 1);
  }
  return all;
}

QWidget* SideBySide(const QList<QWidget*>& controls) { return Together(QBoxLayout::LeftToRight, controls); }

QWidget* Stacked(const QList<QWidget*>& controls) { return Together(QBoxLayout::TopToBottom, controls); }
