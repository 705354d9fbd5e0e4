#include "zone_devices/zone_link/balancing_page.h"

#include <QGroupBox>
#include <QHBoxLayout>

#include "core/board_accessors.h"
#include "core/device_types.h"
#include "core/text_helpers.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/zone_tables.h"
#include "platform/controls/control.h"
#include "platform/controls/resting.h"
#include "platform/message_box.h"
#include "zone_devices/form/setting_values.h"
#include "zone_devices/form/settings_form.h"

namespace {

constexpr int UpdatePeriod = 2000;
constexpr int Spacing = 10;

// By DamperMode.
constexpr struct {
  const char* name;
  const char* setCaption;
} Modes[] = {{"Normal", "Set Damper Position"},
             {"Minimum", "Set Min. Damper Position"},
             {"Maximum", "Set Max. Damper Position"}};

QVBoxLayout* RowsOf(QWidget* frame) {
  auto* rows = new QVBoxLayout(frame);
  rows->setSpacing(Spacing);
  return rows;
}

}  // namespace

BalancingPage::BalancingPage(Address unit)
    : unit_(unit),
      balancing_(unit),
      tmrZLSetupUpdate_(UpdatePeriod, [this] { OnTick(); }),
      cboZLAirBalancingZone_(Named("cboZLAirBalancingZone", new ComboBox)),
      hscAirBalancing_(Named("hscAirBalancing", new ScrollBar(Qt::Horizontal))),
      cmdSetDamperPosition_(Named("cmdSetDamperPosition", new QPushButton)) {
  setObjectName("fraZLAirBalancing");
  auto* all = new QVBoxLayout(this);
  all->addLayout(InColumns({{MakeModeFrame()}, {MakeZoneFrame()}, {boardFrame_ = MakeBoardFrame()}}));
  all->addStretch();

  const auto showSlider = [this](int percent) {
    txtZLAirBalancing_[Slider].setText(QString::number(percent) + '%');
  };
  connect(hscAirBalancing_, &ScrollBar::Changed, this, showSlider);
  connect(hscAirBalancing_, &ScrollBar::Scrolled, this, showSlider);
  connect(cboZLAirBalancingZone_, &ComboBox::Chosen, this, &BalancingPage::ShowZone);
  cmdAirBalancing_.Connect(&QPushButton::clicked, this, [this](int button) { ChangeMode(button); });
  connect(cmdSetDamperPosition_, &QPushButton::clicked, this,
          [this] { balancing_.SetLimit(*ZoneSlot(), hscAirBalancing_->Value()); });
  connect(&balancing_, &AirBalancing::ChangeEnded, this, &BalancingPage::OnChangeEnded);
  connect(&balancing_, &AirBalancing::StateArrived, this, [this] {
    ShowMode();
    if (tmrZLSetupUpdate_.Enabled()) emit Ready();
  });
}

QWidget* BalancingPage::MakeModeFrame() {
  auto* mode = new QHBoxLayout;
  mode->addWidget(MakeBox(ModeTitle, "Air Balancing Damper Setting:"));
  mode->addWidget(MakeBox(ModeText), 1);
  SetBold(&txtZLAirBalancing_[ModeText], true);
  SetForeColor(&txtZLAirBalancing_[ModeText], Blue);
  auto* buttons = new QHBoxLayout;
  for (int i = 0; i < std::ssize(Modes); ++i)
    buttons->addWidget(cmdAirBalancing_.Add(i, new QPushButton(Modes[i].name)));

  auto* frame = new QGroupBox("All Zones");
  QVBoxLayout* rows = RowsOf(frame);
  rows->addLayout(mode);
  rows->addLayout(buttons);
  rows->addWidget(
      MakeBox(UnitNote,
              "Note: During air balancing the unit runs occupied with its blower on. Minimum and Maximum "
              "stay in force until you click Normal, also when this window is closed."));
  rows->addStretch();
  return frame;
}

QWidget* BalancingPage::MakeZoneFrame() {
  hscAirBalancing_->SetRange(0, 100);
  hscAirBalancing_->SetSteps(1, 1);
  Label* percent = MakeBox(Slider);
  percent->setMinimumWidth(fontMetrics().horizontalAdvance(" 100 % "));
  percent->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  auto* slider = new QHBoxLayout;
  slider->addWidget(hscAirBalancing_, 1);
  slider->addWidget(percent);

  auto* frame = new QGroupBox("Zone Damper");
  QVBoxLayout* rows = RowsOf(frame);
  rows->addWidget(cboZLAirBalancingZone_);
  rows->addWidget(MakeBox(Position));
  rows->addLayout(slider);
  rows->addWidget(cmdSetDamperPosition_);
  rows->addWidget(MakeBox(
      SensorNote,
      "Note: The damper settings are stored in the ORVA parameters of the zone's comfort sensor (CSZ)."));
  rows->addStretch();
  return frame;
}

QWidget* BalancingPage::MakeBoardFrame() {
  auto* frame = new QGroupBox("Unit");
  QVBoxLayout* rows = RowsOf(frame);
  for (const Box box : {Output, Blower, Bypass, Pressure, LowRange, MiddleRange, HighRange}) {
    rows->addWidget(MakeBox(box));
    if (box != Output && box != Pressure)
      txtZLAirBalancing_[box].setIndent(2 * Spacing);  // what the volts mean
  }
  rows->addStretch();
  return frame;
}

Label* BalancingPage::MakeBox(Box index, const QString& text) {
  Label* box = txtZLAirBalancing_.Add(index, new Label(text));
  box->setWordWrap(index == UnitNote || index == SensorNote);
  return box;
}

void BalancingPage::Enter() {
  tmrZLSetupUpdate_.Restart();
  balancing_.Begin();
  listedSlots_ = PresentSlots(unit_);
  QStringList zones;
  for (const int slot : listedSlots_) zones.append(QString("Zone %1").arg(slot + 1));
  cboZLAirBalancingZone_->SetLines(zones);
  Silently(cboZLAirBalancingZone_)->setCurrentIndex(0);
  boardFrame_->setVisible(GetDeviceType(unit_) != NTCType);
  ShowZone();
}

void BalancingPage::Close() {
  Leave();
  balancing_.Finish();
}

std::optional<int> BalancingPage::ZoneSlot() const {
  const int line = cboZLAirBalancingZone_->currentIndex();
  return line < 0 ? std::nullopt : std::optional(listedSlots_[line]);
}

std::optional<int> BalancingPage::DamperPosition() const {
  if (!ZoneSlot() || !HasZoneReported(unit_, *ZoneSlot())) return std::nullopt;
  return GetZoneDamperPosition(unit_, *ZoneSlot());
}

// The 0 % at which the slider stands for a silent zone must not become that zone's limit.
bool BalancingPage::HasSliderValue() const { return !txtZLAirBalancing_[Slider].text().isEmpty(); }

void BalancingPage::OnTick() {
  HasSliderValue() ? ShowReadings() : ShowZone();
  ShowMode();
  balancing_.AskAgain();
}

void BalancingPage::ChangeMode(int button) {
  balancing_.ChangeTo(static_cast<DamperMode>(button), ZoneSlot());
  ShowMode();
}

void BalancingPage::OnChangeEnded(bool sent) {
  ShowZone();
  if (sent) return;
  PostMessageBox("The damper setting could not be sent. Please try again.", "ZL ORVA & Air Balancing",
                 MessageIcon::Error);
}

void BalancingPage::ShowZone() {
  const std::optional<int> position = DamperPosition();
  txtZLAirBalancing_[Slider].setText(QString("%1 %").arg(position.value_or(0)));
  hscAirBalancing_->SetValue(position.value_or(0));
  if (!position) txtZLAirBalancing_[Slider].clear();
  ShowReadings();
  ShowMode();
}

void BalancingPage::ShowMode() {
  const DamperMode mode = balancing_.Mode();
  const bool changing = balancing_.IsChanging();
  const bool settable = mode != DamperMode::Normal && !changing && HasSliderValue();
  txtZLAirBalancing_[ModeText].setText(Modes[static_cast<int>(mode)].name);
  cmdSetDamperPosition_->setText(Modes[static_cast<int>(mode)].setCaption);
  cmdSetDamperPosition_->setEnabled(settable);
  hscAirBalancing_->setEnabled(settable);
  for (const auto& [index, button] : cmdAirBalancing_) SetResting(button, changing);
  setCursor(changing ? Qt::WaitCursor : Qt::ArrowCursor);
}

void BalancingPage::ShowReadings() {
  const double output = GetVAVAnalogOutput1(unit_), pressure = GetVAVAnalogInput1(unit_);
  const struct {
    Box box;
    const char* text;
    double value;
  } readings[] = {{Output, "VAV Control Output (0-10VDC): %1 V", output},
                  {Blower, "VFD Blower (0-10VDC):   %1 %", output * 10},
                  {Bypass, "Bypass Damper (10-2VDC):   %1 %", RoundHalfEven(125 - output * 12.5)},
                  {Pressure, "Supply Static Pressure (0-10VDC): %1 V", pressure},
                  {LowRange, "0 - 1.25 inWC:   %1 inWC", RoundHalfEven(pressure / 8, 2)},
                  {MiddleRange, "0 - 2.50 inWC:   %1 inWC", RoundHalfEven(pressure / 4, 2)},
                  {HighRange, "0 - 5.00 inWC:   %1 inWC", RoundHalfEven(pressure / 2, 2)}};
  const bool reported = HasBoardReported(ExpansionBoard::VAV, unit_);
  for (const auto& row : readings) {
    const QString text = row.text;
    txtZLAirBalancing_[row.box].setText(reported ? text.arg(PlainNumber(row.value))
                                                 : text.left(text.indexOf(':') + 1));
  }
  const std::optional<int> position = DamperPosition();
  txtZLAirBalancing_[Position].setText("Damper Position:" +
                                       (position ? QString(" %1 %").arg(*position) : QString()));
}
