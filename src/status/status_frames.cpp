#include "status/status_frames.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <QScreen>

#include "platform/control.h"
#include "platform/label.h"
#include "status/frames.h"

namespace {

// In points, or larger if the user has it so: it is read from a step away. On a narrow screen it matters more
// that nothing is out of sight.
constexpr double LetterSize = 12, NarrowLetterSize = 9.75;
constexpr int NarrowScreen = 1200;

// Short values behind long titles. The economizer's operation is the other way round.
const QList<const char*> LongTitles = {"Operation", "Service Input", "100 %travel"};

// In the order in which a technician reads: what is asked of the unit, what it does about it, what the air is
// like. A column holds what changes its height last, so that the rest stays in its place.
const QList<FrameTable> UnitColumns[] = {
    {{"fraustatus(0)",
      {"Discharge Air Temp", "2000 ppm"},
      {{"lblunitstatus(0)", "lblDemand(0)"},
       {"lblunitstatus(1)", "lblDemand(1)"},
       {"lblunitstatus(2)", "lblDemand(2)"},
       {"lblunitstatus(28)", "lblDemand(3)"},
       {"lblunitstatus(29)", "lblDemand(4)"},
       {"lblunitstatus(3)", "lblDemand(5)"},
       {"lblunitstatus(4)", "lblDemand(6)"},
       {"lblunitstatus(30)", "lblDemand(7)"},
       {"lblunitstatus(31)", "lblDemand(8)"},
       {"lblunitstatus(5)", "lblDemand(9)"}}},
     {"fraustatus(1)",
      {"Discharge Air Temp", "2000 ppm"},
      {{"lblunitstatus(6)", "lblSensors(0)"},
       {"lblunitstatus(7)", "lblSensors(1)"},
       {"lblunitstatus(8)", "lblSensors(2)"},
       {"lblunitstatus(9)", "lblSensors(3)"},
       {"lblunitstatus(10)", "lblSensors(4)"},
       {"lblunitstatus(17)", "lblSensors(5)"}}}},
    {{"fraustatus(5)",
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN", "OPN"},
      {{"lblCompressorTitle(0)", "lblCompressorTitle(1)", "lblCompressorTitle(2)", "lblCompressorTitle(3)",
        "lblCompressorTitle(4)", "lblCompressorTitle(5)", "lblCompressorTitle(6)", "lblCompressorTitle(7)"},
       {"lblCompressor1", "lblK1", "lblS4", "lblS87", "lblS49", "lblL1", "lblS6", "lblS46"},
       {"lblCompressor2", "lblK2", "lblS7", "lblS88", "lblS50", "lblL2", "lblS9", "lblS104"},
       {"lblCompressor3", "lblK14", "lblS28", "lblS98", "lblS53"},
       {"lblCompressor4", "lblK146", "lblS96", "lblS97", "lblS95"}},
      true},
     {"fraustatus(4)",
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN", "OPN"},  // below those of the compressors
      {{"lblHeatingTitle(0)", "lblHeatingTitle(1)", "lblHeatingTitle(3)", "lblHeatingTitle(4)",
        "lblHeatingTitle(5)", "lblHeatingTitle(6)", "lblHeatingTitle(7)"},
       {"lblHeating(0)", "lblA3", "lblGV1", "lblS10", "lblS21", "lblS18", "lblS47"},
       {"lblHeating(1)", "lblA12"},
       {"lblHeating(2)", "lblW1", "lblGV3", "lblS99", "lblS100", "lblS45", "lblS69"},
       {"lblHeating(3)", "lblW2"}},
      true},
     {"frasiccavel(0)",
      {"RH Valve 2", "OFF"},
      {{"lblunitstatus(32)", "lblL14"}, {"lblunitstatus(15)", "lblL30"}}}},
    {{"fraustatus(6)",
      {"Air Flow", "OFF  ", "Fan 6", "OFF"},
      {{"lblunitstatus(26)", "lblFanBlower(6)"},
       {"lblunitstatus(27)", "lblFanBlower(7)"},
       {"lblunitstatus(20)", "lblFanBlower(0)", "lblunitstatus(23)", "lblFanBlower(3)"},
       {"lblunitstatus(21)", "lblFanBlower(1)", "lblunitstatus(24)", "lblFanBlower(4)"},
       {"lblunitstatus(22)", "lblFanBlower(2)", "lblunitstatus(25)", "lblFanBlower(5)"}}},
     {"fraustatus(2)",
      LongTitles,
      {{"lblunitstatus(12)", "<", "lbxFan(0)"},
       {"lblunitstatus(13)", "<", "lbxFan(1)"},
       {"lblunitstatus(11)", "<", "lbla17"}}},
     {"fraustatus(3)",
      LongTitles,
      {{"lblunitstatus(16)", "<", "lblOAS"},
       {"lblunitstatus(18)", "<", "lblDPos"},
       {"lblunitstatus(19)", "lblEconState"}}}},
};

const QList<FrameTable> BCColumns[] = {
    {{"fraBCStatus(1)",
      {"Temp", "OFF"},
      {{"lblBCStatusTitle(0)", "lblOutputs(0)"},
       {"lblBCStatusTitle(1)", "lblOutputs(1)"},
       {"lblBCStatusTitle(2)", "lblOutputs(2)"},
       {"lblBCStatusTitle(3)", "lblOutputs(3)"},
       {"lblBCStatusTitle(4)", "lblOutputs(4)"},
       {"lblBCStatusTitle(5)", "lblOutputs(5)"},
       {"lblBCStatusTitle(6)", "lblOutputs(6)"},
       {"lblBCStatusTitle(7)", "lblOutputs(7)"}}}},
    {{"fraBCStatus(2)",
      {"Temp", "10.0 V"},
      {{"lblBCStatusTitle(8)", "lblDigitalInputs(0)"},
       {"lblBCStatusTitle(9)", "lblDigitalInputs(1)"},
       {"lblBCStatusTitle(10)", "lblDigitalInputs(2)"},
       {"lblBCStatusTitle(11)", "lblDigitalInputs(3)"}}},
     {"fraBCStatus(3)",
      {"Temp", "10.0 V"},
      {{"lblBCStatusTitle(12)", "lblAnalogInputs(0)"},
       {"lblBCStatusTitle(13)", "lblAnalogInputs(1)"},
       {"lblBCStatusTitle(14)", "lblAnalogInputs(2)"}}}},
    {{"fraBCStatus(4)",
      {"Temp", "-50 °F"},
      {{"lblBCStatusTitle(15)", "lblTemperatures(0)"},
       {"lblBCStatusTitle(16)", "lblTemperatures(1)"},
       {"lblBCStatusTitle(17)", "lblTemperatures(2)"},
       {"lblBCStatusTitle(18)", "lblTemperatures(3)"}}},
     {"fraBCStatus(5)", {"Temp", "Light"}, {{"lblBCStatusTitle(19)", "lblLightSensor(1)"}}}},
};

template <size_t Count>
QWidget* MakeColumns(const QString& name, const QList<FrameTable> (&columns)[Count]) {
  auto* all = Named(name, new QWidget);
  QFont font = all->font();
  const bool narrow = all->screen()->availableSize().width() < NarrowScreen;
  font.setPointSizeF(std::max(font.pointSizeF(), narrow ? NarrowLetterSize : LetterSize));
  all->setFont(font);
  // A greyed row says that the unit doesn't have the part. It must still be readable in the sun.
  QPalette palette = all->palette();
  palette.setColor(QPalette::Disabled, QPalette::WindowText, QColor(0x60, 0x60, 0x60));
  all->setPalette(palette);

  auto* row = new QHBoxLayout(all);
  row->setContentsMargins(8, 6, 8, 6);
  row->setSpacing(12);
  for (const auto& frames : columns) {
    auto* column = new QVBoxLayout;
    for (const FrameTable& frame : frames) column->addWidget(MakeFrame(frame, font));
    column->addStretch();
    row->addLayout(column);
  }
  row->addStretch(1);
  return all;
}

}  // namespace

QWidget* MakeUnitStatusFrames() { return MakeColumns("fraUnitStatus", UnitColumns); }

QWidget* MakeBCStatusFrames() {
  QWidget* frames = MakeColumns("fraBCStatus(0)", BCColumns);
  auto* setup = Named("cmdBCSetup", new QPushButton("QNP Program Overrides and Setup"));
  setup->setEnabled(false);  // there is no setup window yet
  static_cast<QHBoxLayout*>(frames->layout())->addWidget(setup, 0, Qt::AlignTop);
  return frames;
}
