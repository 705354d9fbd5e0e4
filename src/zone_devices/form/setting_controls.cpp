#include "zone_devices/form/setting_controls.h"

#include <QCheckBox>
#include <QGridLayout>
#include <QVBoxLayout>

#include "platform/controls/control.h"
#include "platform/controls/control_array.h"
#include "platform/controls/label.h"
#include "platform/controls/option_button.h"
#include "platform/controls/scroll_bar.h"
#include "zone_devices/form/setting_values.h"

namespace {

constexpr int BarWidth = 2400, BarHeight = 255;  // twips
constexpr int ToolTipTime = 20'000;
constexpr int ShortCaption = 6;  // letters; such options stand in two columns

void GiveTip(QWidget* control, const QString& tip) {
  SetToolTip(control, tip);
  control->setToolTipDuration(ToolTipTime);
}

Label* Title(const QString& text) {
  auto* title = new Label(text);
  title->setWordWrap(true);
  SetBold(title, true);
  return title;
}

QFrame* Rule() {
  auto* rule = new QFrame;
  rule->setFrameStyle(QFrame::HLine | QFrame::Sunken);
  return rule;
}

class BarControl : public SettingControl {
 public:
  BarControl(const WorkingSet& set, const Setting& setting, const LabelNames& names, const Edited& edited)
      : SettingControl(set, setting, names, edited),
        bar_(Named(setting.control, new ScrollBar(Qt::Horizontal))),
        value_(Named(names.valuePrefix + setting.control.mid(3), new Label)),
        mark_(Named("mark" + setting.control.mid(3), new Label)) {
    bar_->SetSteps(setting.smallStep, setting.largeStep);
    bar_->setMinimumWidth(PixelsOfTwips(BarWidth));
    bar_->setFixedHeight(PixelsOfTwips(BarHeight));
    value_->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
    value_->setMinimumWidth(fontMetrics().horizontalAdvance(" -00.00 deg.C"));
    mark_->setFixedWidth(fontMetrics().horizontalAdvance(AssumedScaleMark));  // the values stand in a line
    if (IsScaleAssumed(set, setting)) mark_->setText(AssumedScaleMark);
    auto* row = new QHBoxLayout;
    row->addWidget(bar_, 1);
    row->addWidget(value_);
    row->addWidget(mark_);
    Rows().addLayout(row);
    connect(bar_, &ScrollBar::Changed, this, &BarControl::WritePosition);
    connect(bar_, &ScrollBar::Scrolled, this, &BarControl::WritePosition);
    if (setting.off) AddOffBox(*setting.off);
  }

 private:
  void AddOffBox(const Setting::OffBox& box) {
    off_ = Named(box.control, new QCheckBox(box.caption));
    Rows().addWidget(off_);
    connect(off_, &QCheckBox::clicked, this,
            [this](bool off) { off ? Write(setting_.off->raw) : WritePosition(bar_->Value()); });
  }

  void WritePosition(int position) {
    if (const std::optional<int> raw = RawAt(set_, setting_, position)) Write(*raw);
  }

  // A bar that is switched off stays where it is, and says what it will be when it is switched on.
  void Fill(std::optional<int> raw) override {
    const QSignalBlocker silent(bar_);
    const auto [low, high] = EndsOf(set_, setting_);
    if (low != bar_->Minimum() || high != bar_->Maximum()) bar_->SetRange(low, high);
    const bool off = IsSwitchedOff(set_, setting_);
    if (off_) off_->setChecked(off);
    bar_->setEnabled(!off);
    value_->setEnabled(!off);
    mark_->setEnabled(!off);
    value_->setText(raw ? ValueText(set_, setting_, off ? bar_->Value() : *raw) : QString());
    if (raw && !off && RawAt(set_, setting_, bar_->Value()) != raw)
      bar_->SetValue(std::max(low, std::min(PositionOf(set_, setting_, *raw), high)));
  }

  ScrollBar* bar_;
  Label* value_;
  Label* mark_;
  QCheckBox* off_ = nullptr;
};

class OptionsControl : public SettingControl {
 public:
  OptionsControl(const WorkingSet& set, const Setting& setting, const LabelNames& names, const Edited& edited)
      : SettingControl(set, setting, names, edited), options_(setting.control) {
    const int count = static_cast<int>(setting.choices.size());
    const auto isShort = [](const Setting::Choice& choice) { return choice.caption.size() < ShortCaption; };
    const int rows = std::ranges::all_of(setting.choices, isShort) ? (count + 1) / 2 : count;
    auto* places = new QGridLayout;
    for (int i = 0; i < count; ++i) {
      OptionButton* option = options_.Add(i, new OptionButton(setting.choices[i].caption));
      GiveTip(option, setting.choices[i].tip);
      places->addWidget(option, i % rows, i / rows);
    }
    Rows().addLayout(places);
    options_.Connect(&OptionButton::Chosen, this, [this](int option) { Write(option); });
  }

 private:
  void Fill(std::optional<int> raw) override {
    for (const auto& [index, option] : options_) Silently(option)->SetChosen(raw == index);
  }

  ControlArray<OptionButton> options_;
};

class FlagsControl : public SettingControl {
 public:
  FlagsControl(const WorkingSet& set, const Setting& setting, const LabelNames& names, const Edited& edited)
      : SettingControl(set, setting, names, edited), boxes_(setting.control) {
    for (int bit = 0; bit < setting.choices.size(); ++bit) {
      const Setting::Choice& flag = setting.choices[bit];
      if (flag.apart) Rows().addWidget(Rule());
      Rows().addWidget(boxes_.Add(bit, new QCheckBox(flag.caption)));
      if (flag.apart) Rows().addWidget(Rule());
    }
    boxes_.Connect(&QCheckBox::clicked, this, [this](int bit) {
      Write(WithFlag(setting_, RawOf(set_, setting_).value_or(0), bit, boxes_[bit].isChecked()));
    });
  }

 private:
  void Fill(std::optional<int> raw) override {
    for (const auto& [bit, box] : boxes_) {
      box->setChecked(ShownFlags(setting_, raw.value_or(0)) & 1 << bit);
      box->setEnabled(MayChangeFlag(setting_, raw.value_or(0), bit));
    }
  }

  ControlArray<QCheckBox> boxes_;
};

}  // namespace

SettingControl* SettingControl::Make(const WorkingSet& set, const Setting& setting, const LabelNames& names,
                                     const Edited& edited) {
  if (setting.IsBar()) return new BarControl(set, setting, names, edited);
  if (setting.form == Setting::Options) return new OptionsControl(set, setting, names, edited);
  return new FlagsControl(set, setting, names, edited);
}

SettingControl::SettingControl(const WorkingSet& set, const Setting& setting, const LabelNames& names,
                               const Edited& edited)
    : set_(set), setting_(setting), ofFirstZone_(setting), edited_(edited) {
  auto* rows = new QVBoxLayout(this);
  rows->setContentsMargins({});
  rows->setSpacing(1);
  if (!setting.note.isEmpty()) {
    rows->addWidget(Title(setting.note));
    rows->addSpacing(4);
  }
  Label* title = Named(QString("%1(%2)").arg(names.titles).arg(setting.title), Title(setting.caption));
  GiveTip(title, setting.tip);
  rows->addWidget(title);
}

void SettingControl::Show(int zoneSlot) {
  setting_ = ofFirstZone_.OfZone(zoneSlot);
  const std::optional<int> raw = RawOf(set_, setting_);
  setEnabled(raw.has_value());
  Fill(raw);
}
