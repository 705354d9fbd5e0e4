// The controls of one setting. They tell a byte only when the technician moves them, never when they are
// filled: a byte that they can't show stays as it is.
#pragma once

#include <QVBoxLayout>
#include <QWidget>
#include <functional>

#include "orva/working_set.h"
#include "zone_devices/form/setting.h"

inline const QString AssumedScaleMark = "*";  // behind the value of a bar

// How a window names its labels.
struct LabelNames {
  QString titles;       // "lblDZSDisplay", with the setting's title as its index
  QString valuePrefix;  // "lbl": in place of the "hsc" of the bar
};

class SettingControl : public QWidget {
 public:
  using Edited = std::function<void(const Setting& setting, int raw)>;

  // The set outlives the control.
  static SettingControl* Make(const WorkingSet& set, const Setting& setting, const LabelNames& names,
                              const Edited& edited);

  void Show(int zoneSlot);

 protected:
  SettingControl(const WorkingSet& set, const Setting& setting, const LabelNames& names,
                 const Edited& edited);

  QVBoxLayout& Rows() const { return *static_cast<QVBoxLayout*>(layout()); }
  virtual void Fill(std::optional<int> raw) = 0;
  void Write(int raw) const { edited_(setting_, raw); }

  const WorkingSet& set_;
  Setting setting_;  // of the zone that is shown

 private:
  const Setting ofFirstZone_;
  const Edited edited_;
};
