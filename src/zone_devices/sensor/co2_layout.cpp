// The controls of the "CO2 Calibration" tab, their places, and what each button does.
#include <QVBoxLayout>

#include "bus/bus_events.h"
#include "platform/controls/control.h"
#include "zone_devices/form/settings_form.h"
#include "zone_devices/sensor/co2_page.h"

namespace {

constexpr Color DarkRed = 0x000080;
constexpr int ColumnWidth = 4800, EntryWidth = 1050;  // twips

const QString FlowFirst =
    " Gas must be flowing for at least 5 mins at a rate of 80cc/min PRIOR to calibration.";
const QString CheckBefore =
    "2) Check CO2 sensor status. The sensor needs to be in normal mode for calibration to work.";
const QString CheckAfter =
    "Check CO2 sensor status. (Calibration means calibration is in progress. Normal means calibration is "
    "completed.)";

Label* Words(const QString& calibration, int index, const QString& text) {
  auto* label = Named(QString("lbl%1CalibrationDes(%2)").arg(calibration).arg(index), new Label(text));
  label->setWordWrap(true);
  return label;
}

Label* Step(const QString& calibration, int index, const QString& text) {
  Label* step = Words(calibration, index, text);
  QFont font = step->font();
  font.setItalic(true);
  step->setFont(font);
  SetForeColor(step, Blue);
  return step;
}

Label* Advice(const QString& calibration, int index) {
  Label* note =
      Words(calibration, index,
            "Note: It is strongly recommended that a zero calibration be done PRIOR to performing a span "
            "calibration. Span calibration is optional. In most cases, span calibration is not required.");
  SetBold(note, true);
  SetForeColor(note, DarkRed);
  return note;
}

QLineEdit* Entry(const QString& name) {
  auto* box = Named(name, new QLineEdit);
  box->setFixedWidth(PixelsOfTwips(EntryWidth));
  return box;
}

void HideForNow(QWidget* control) {
  KeepRoomFor(control);
  control->hide();
}

}  // namespace

CO2Page::CO2Page(const ZoneContact& sensor, bool zeroInMiddle)
    : sensor_(sensor), txtCO2Elevation_(Entry("txtCO2Elevation")), txtSpanCO2_(Entry("txtSpanCO2")) {
  setObjectName("fraDZSCO2Calibration");
  QWidget *readings = MakeReadings(), *zero = MakeZeroFrame(), *span = MakeSpanFrame();
  QPushButton* toSpan =
      MakeButton(13, "Proceed to Span Calibration (optional)", [=, this] { Proceed("span", {span}); });
  QPushButton* toZero = MakeButton(12, "Proceed to Zero Calibration ", [=, this] {
    Proceed("zero", {zero, toSpan});
  });
  using Columns = QList<QList<QWidget*>>;
  (new QVBoxLayout(this))
      ->addLayout(InColumns(zeroInMiddle ? Columns{{readings, toZero}, {zero, toSpan}, {span}}
                                         : Columns{{readings, toZero, toSpan}, {span}, {zero}}));
  for (QWidget* later : QList<QWidget*>{zero, span, toSpan}) HideForNow(later);
  connect(&sensor_, &CO2Sensor::Answered, this, &CO2Page::ShowAnswer);
  connect(&OnBus(), &BusEvents::ZoneStatusArrived, this, [this] {
    if (AwaitsPolled()) ShowPolled();
  });
}

QWidget* CO2Page::MakeReadings() {
  const auto writeElevation = [this] {
    WriteEntry(Item::Elevation, *txtCO2Elevation_, "the elevation in ft");
  };
  return Stacked(
      {MakeFrame(VersionFrame, "CO2 Sensor Compilation Date/Version",
                 {MakeReadout(Date, "Compilation Date"), MakeReadout(Version, "Compilation Version")}),
       MakeFrame(ReadingsFrame, "CO2 Readings",
                 {MakeReadout(Polled, "CO2 reading from Comfort Sensor"),
                  MakeButton(0, "Read CO2 from CO2 Sensor", [this] { ReadCO2(); }),
                  MakeReadout(Measured, "CO2 reading from CO2 sensor")}),
       MakeFrame(ElevationFrame, "Elevation",
                 {MakeButton(1, "Read Elevation from CO2 Sensor", [this] { sensor_.Ask(Item::Elevation); }),
                  MakeReadout(Elevation, "Elevation from CO2 sensor"),
                  SideBySide({txtCO2Elevation_, MakeButton(2, "Upload Elevation", writeElevation)})}),
       MakeFrame(BackgroundFrame, "Automatic Background Calibration",
                 {optABC_.Add(0, new OptionButton("On")), optABC_.Add(1, new OptionButton("Off")),
                  optABC_.Add(2, new OptionButton("Reset/On")),
                  MakeButton(11, "Upload Automatic Background Calibration Setting",
                             [this] { WriteBackgroundCalibration(); })})});
}

QWidget* CO2Page::MakeZeroFrame() {
  const QString zero = "Zero";
  return MakeFrame(
      ZeroFrame, "Zero Calibration",
      {Step(zero, 0, "1) Flow zero gas to the sensor." + FlowFirst), Step(zero, 1, CheckBefore + ' '),
       MakeStatusCheck(8, BeforeZero), Step(zero, 2, "3) Start Zero Calibration."),
       MakeButton(9, "Zero Calibration", [this] { Calibrate(CO2Sensor::Calibration::Zero); }),
       Step(zero, 3, "4) " + CheckAfter), MakeStatusCheck(10, AfterZero), Advice(zero, 4)});
}

QWidget* CO2Page::MakeSpanFrame() {
  const QString span = "Span";
  const auto writeSpanGas = [this] { WriteEntry(Item::SpanGas, *txtSpanCO2_, "the span CO2 in ppm"); };
  return MakeFrame(
      SpanFrame, "Span Calibration (optional)",
      {Words(span, 0,
             "Span calibration adjusts the sensor's zero calibration settings to make the sensor's CO2 ppm "
             "measurement match the span ppm value."),
       Step(span, 1, "1) Flow span calibration gas." + FlowFirst), Step(span, 2, CheckBefore),
       MakeStatusCheck(3, BeforeSpan),
       Step(span, 3, "3) Enter and upload the span calibration gas ppm concentration."),
       SideBySide({txtSpanCO2_, MakeButton(4, "Upload Span ppm Concentration", writeSpanGas)}),
       MakeButton(5, "Read Span CO2 from CO2 Sensor", [this] { sensor_.Ask(Item::SpanGas); }),
       MakeReadout(SpanGas, "Span CO2 reading from CO2 sensor"), Step(span, 4, "4) Start Span Calibration."),
       MakeButton(6, "Span Calibration", [this] { Calibrate(CO2Sensor::Calibration::Span); }),
       Step(span, 5, "5) " + CheckAfter), MakeStatusCheck(7, AfterSpan), Advice(span, 6)});
}

QGroupBox* CO2Page::MakeFrame(FrameIndex index, const QString& caption, const QList<QWidget*>& rows) {
  QGroupBox* frame = fraDZSCO2_.Add(index, new QGroupBox(caption));
  frame->setMinimumWidth(PixelsOfTwips(ColumnWidth));
  auto* places = new QVBoxLayout(frame);
  for (QWidget* row : rows) places->addWidget(row);
  places->addStretch();
  return frame;
}

QWidget* CO2Page::MakeReadout(Readout index, const QString& title) {
  Label* value = lblDZSCO2_.Add(index, new Label);
  value->setAlignment(Qt::AlignRight | Qt::AlignVCenter);
  SetBold(value, true);
  return SideBySide({Named(QString("lblDZSCO2Title(%1)").arg(index), new Label(title)), value});
}

QWidget* CO2Page::MakeStatusCheck(int button, Readout index) {
  return Stacked({MakeButton(button, "Check CO2 Sensor Status", [this] { CheckStatus(); }),
                  MakeReadout(index, "CO2 Sensor Status")});
}

QPushButton* CO2Page::MakeButton(int index, const QString& caption, const std::function<void()>& clicked) {
  QPushButton* button = cmdDZSCO2_.Add(index, new QPushButton(caption));
  connect(button, &QPushButton::clicked, this, clicked);
  return button;
}
