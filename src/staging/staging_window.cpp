#include "staging/staging_window.h"

#include <QPushButton>

#include "bus/bus_events.h"
#include "bus/unit_commands.h"
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "orva/values/stored_parameters.h"
#include "platform/low_screen.h"
#include "staging/diagram_view.h"
#include "staging/diagrams.h"
#include "status/header/header_screen.h"
#include "ui/window_picture.h"

struct StagingDesign {
  struct HeaderPlaces {
    double points;
    int top, address, controllerTitle, controller, version;
  };
  struct ButtonPlaces {
    QRect save, print, back;
  };

  const char *name, *title;
  Diagram (*diagram)(const StagedUnit&);
  QSize size;
  HeaderPlaces header;
  ButtonPlaces buttons;
  bool sizable = false;
};

namespace {

constexpr int ButtonHeight = 375;
constexpr QRect Button(int left, int top, int width = 1215) { return {left, top, width, ButtonHeight}; }

constexpr StagingDesign::HeaderPlaces ChartHeader{8.25, 120, 1080, 4320, 5760, 6165},
    TextHeader{9.75, 360, 1170, 3840, 5520, 6000};
constexpr StagingDesign::ButtonPlaces SensorButtons{Button(7200, 0), Button(8520, 0), Button(9840, 0)},
    AirButtons{Button(6720, 120), Button(7920, 120), Button(9120, 120)},
    ThermostatButtons{Button(8160, 480, 1695), Button(8160, 0, 735), Button(9120, 0, 735)},
    NTCThermostatButtons{Button(6720, 240), Button(8040, 240, 855), Button(9000, 240, 855)};

// clang-format off
constexpr StagingDesign
    RooftopSensor{"frmZVSensorControlStaging", "Zone Sensor Stage Control",
                  &RooftopSensorDiagram, {11295, 7605}, ChartHeader, SensorButtons},
    NTCSensor{"frmZV_NTCSensorStaging", "Sensor Control Staging",
              &NTCSensorDiagram, {11295, 7605}, ChartHeader, SensorButtons},
    RooftopThermostat{"frmZVThermostatControlStaging", "Thermostat Control Staging",
                      &RooftopThermostatDiagram, {10305, 7320}, TextHeader, ThermostatButtons},
    NTCThermostat{"frmZV_NTCTStatStaging", "Thermostat Control Staging",
                  &NTCThermostatDiagram, {10110, 7200}, TextHeader, NTCThermostatButtons},
    DischargeAir{"frmZVDischargeControlStaging", "Discharge Air Stage Control",
                 &DischargeAirDiagram, {10470, 6855}, ChartHeader, AirButtons, true},
    FreshAir{"frmZVFATControlStaging", "Fresh Air Tempering Stage Control",
             &FreshAirDiagram, {10470, 7215}, ChartHeader, AirButtons, true};
// clang-format on

const StagingDesign& DesignOf(StagedBy control, Address unit) {
  const bool ntc = GetDeviceType(unit) == NTCType;
  if (control == StagedBy::ZoneSensor) return ntc ? NTCSensor : RooftopSensor;
  if (control == StagedBy::Thermostat) return ntc ? NTCThermostat : RooftopThermostat;
  return control == StagedBy::DischargeAir ? DischargeAir : FreshAir;
}

constexpr int MiscellaneousBlock = 5;

}  // namespace

StagingWindow::StagingWindow(StagedBy control, Address unit)
    : Window(DesignOf(control, unit).name), design_(DesignOf(control, unit)), unit_(unit) {
  setWindowTitle(design_.title);
  const QSize size(PixelsOfTwips(design_.size.width()), PixelsOfTwips(design_.size.height()));
  setMinimumSize(size);
  resize(size);
  if (!design_.sizable) {
    setMaximumSize(size);
    setWindowFlags(Qt::Window | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
  }
  PlaceHeader();
  PlaceButtons();
  connect(&download_, &Download::TimedOut, &download_, &Download::Repeat);
}

void StagingWindow::PlaceHeader() {
  const StagingDesign::HeaderPlaces& at = design_.header;
  const Lettering title{at.points, true}, value{at.points, true, true};
  const Screen header = Header(unit_, 0);
  QList<DiagramText> texts = {
      {"lblAddress(0)", "Address:", {240, at.top}, {}, title},
      {"lblAD", header.Caption(HeaderField::Name), {at.address, at.top}, {}, value},
      {"lblVRXVersion", "Controller Type:", {at.controllerTitle, at.top}, {}, title},
      {"lblControllerType", header.Caption(HeaderField::Kind), {at.controller, at.top}, {}, value},
      {"lblVersion", header.Caption(HeaderField::Version), {at.version, at.top}, {}, value}};
  if (&design_ == &NTCThermostat) {  // above the address, whose line has no room for it
    texts << DiagramText{"lblUnitType", "Type:", {240, 120}, {}, title}
          << DiagramText{"lblType", StagedUnit(unit_).code, {at.address, 120}, {}, value};
  }
  for (const DiagramText& text : texts) PlaceText(text, this);
}

void StagingWindow::PlaceButtons() {
  const auto add = [this](const char* name, const char* caption, const QRect& at, auto click) {
    auto* button = Named(name, new QPushButton(caption, this));
    Place(button, at.x(), at.y(), at.width(), at.height());
    connect(button, &QPushButton::clicked, this, click);
    return button;
  };
  add("cmdSave", "Save To File", design_.buttons.save, [this] { SaveWindowAs(*this); });
  add("cmdPrint", "Print", design_.buttons.print, [this] { PrintWindow(*this); });
  SetCancelButton(add("cmdBack", "Back", design_.buttons.back, [this] { Unload(); }));
}

// The thermostat's texts wait for a fresh block. The sensor's charts ask only for what they lack, and the
// other diagrams have all that they need.
void StagingWindow::OnLoad() {
  const StagedUnit unit(unit_);
  if (&design_ == &RooftopThermostat) {
    blocks_ = {MiscellaneousBlock};
    Show(EmptyThermostatDiagram());
    setCursor(Qt::WaitCursor);
    Ask(blocks_);
    return;
  }
  Show(design_.diagram(unit));
  if (&design_ != &RooftopSensor) return;
  blocks_ = RooftopSensorBlocks(unit);
  QList<int> missing = blocks_;
  missing.removeIf([this](int block) { return HasStoredBlock(unit_, block); });
  Ask(missing);
}

void StagingWindow::Ask(const QList<int>& blocks) {
  connect(&OnBus(), &BusEvents::ParameterBlockArrived, this, &StagingWindow::OnBlock);
  // It brings a box, which mustn't come again and again.
  connect(&download_, &Download::Refused, this, [this] {
    download_.Skip();
    unsetCursor();
  });
  for (const int block : blocks) download_.Append(BlockQuestion(unit_, block));
}

void StagingWindow::OnBlock(Address unit, OrvaSlot slot) {
  const auto isInSlot = [slot](int block) { return OrvaSlot(block) == slot; };
  if (unit != unit_ || std::ranges::none_of(blocks_, isInSlot)) return;
  Show(design_.diagram(StagedUnit(unit_)));
  unsetCursor();
}

void StagingWindow::Show(const Diagram& diagram) {
  delete view_;
  view_ = new DiagramView(diagram, &Contents(*this));
  view_->resize(view_->parentWidget()->size());
  view_->lower();
  view_->show();
}

bool StagingWindow::OnUnload() {
  disconnect(&OnBus(), nullptr, this, nullptr);
  download_.Stop();
  return true;
}
