#include "status/status_frames.h"

#include <QHBoxLayout>

#include "platform/control.h"
#include "platform/label.h"
#include "status/frames.h"

namespace {

// In the order in which a technician reads: what is asked of the unit, what it does about it, what the air is
// like. A column holds what changes its height last, so that the rest stays in its place.
const std::initializer_list<FrameTable> UnitColumns[] = {
    {{"fraustatus(0)",
      {"Zone Temperature", "2000 ppm"},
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
      {"Stages", "Status", "OPN", "OPN", "OPN", "OPN", "OPN"},
      {{"lblHeatingTitle(0)", "lblHeatingTitle(1)", "lblHeatingTitle(3)", "lblHeatingTitle(4)",
        "lblHeatingTitle(5)", "lblHeatingTitle(6)", "lblHeatingTitle(7)"},
       {"lblHeating(0)", "lblA3", "lblGV1", "lblS10", "lblS21", "lblS18", "lblS47"},
       {"lblHeating(1)", "lblA12"},
       {"lblHeating(2)", "lblW1", "lblGV3", "lblS99", "lblS100", "lblS45", "lblS69"},
       {"lblHeating(3)", "lblW2"}},
      true}},
    {{"fraustatus(6)",
      {"Air Flow", "100%/ 2550 rpm", "Fan 6", "OFF"},
      {{"lblunitstatus(26)", "lblFanBlower(6)"},
       {"lblunitstatus(27)", "lblFanBlower(7)"},
       {"lblunitstatus(20)", "lblFanBlower(0)", "lblunitstatus(23)", "lblFanBlower(3)"},
       {"lblunitstatus(21)", "lblFanBlower(1)", "lblunitstatus(24)", "lblFanBlower(4)"},
       {"lblunitstatus(22)", "lblFanBlower(2)", "lblunitstatus(25)", "lblFanBlower(5)"}}},
     {"fraustatus(2)",
      {"Loss of Phase Protector Trip", "100 %"},
      {{"lblunitstatus(12)", "lbxFan(0)"},
       {"lblunitstatus(13)", "lbxFan(1)"},
       {"lblunitstatus(11)", "lbla17"}}},
     {"frasiccavel(0)",
      {"Outdoor Air Suitable", "OFF"},
      {{"lblunitstatus(32)", "lblL14"}, {"lblunitstatus(15)", "lblL30"}}},
     {"fraustatus(3)",
      {"Outdoor Air Suitable", "FREE COOLING LOCKOUT"},
      {{"lblunitstatus(16)", "lblOAS"},
       {"lblunitstatus(18)", "lblDPos"},
       {"lblunitstatus(19)", "lblEconState"}}}},
};

struct BCGroup {
  const char* caption;
  const char* values;  // the control array
  int first, count;
  const char* prefix;  // of the titles
};
const BCGroup BCGroups[] = {{"Outputs", "lblOutputs", 0, 8, ""},
                            {"Digital Inputs", "lblDigitalInputs", 0, 4, "D"},
                            {"Analog Inputs", "lblAnalogInputs", 0, 3, "A"},
                            {"Temperatures", "lblTemperatures", 0, 4, "T"},
                            {"Light", "lblLightSensor", 1, 1, "Light Sensor"}};

QWidget* NamedWidget(const QString& name) {
  auto* widget = new QWidget;
  widget->setObjectName(name);
  // A greyed row says that the unit doesn't have the part. It must still be readable in the sun.
  QPalette palette = widget->palette();
  palette.setColor(QPalette::Disabled, QPalette::WindowText, QColor(0x60, 0x60, 0x60));
  widget->setPalette(palette);
  return widget;
}

}  // namespace

QWidget* MakeUnitStatusFrames() {
  QWidget* all = NamedWidget("fraUnitStatus");
  auto* row = new QHBoxLayout(all);
  row->setContentsMargins(6, 6, 6, 6);
  for (const auto& frames : UnitColumns) {
    auto* column = new QVBoxLayout;
    for (const FrameTable& frame : frames) column->addWidget(MakeFrame(frame));
    column->addStretch();
    row->addLayout(column);
  }
  row->addStretch();
  return all;
}

QWidget* MakeBCStatusFrames() {
  QWidget* all = NamedWidget("fraBCStatus(0)");
  auto* row = new QHBoxLayout(all);
  row->setContentsMargins(6, 6, 6, 6);
  int title = 0;
  for (const BCGroup& group : BCGroups) {
    auto* frame = new QGroupBox(group.caption);
    auto* grid = new QGridLayout(frame);
    for (int i = 0; i < group.count; ++i) {
      const QString number = group.count > 1 ? QString::number(i + 1) : QString();
      auto* name = new Label(group.prefix + number);
      name->setObjectName(QString("lblBCStatusTitle(%1)").arg(title++));
      auto* value = new Label;
      value->setObjectName(QString("%1(%2)").arg(group.values).arg(group.first + i));
      value->setMinimumWidth(frame->fontMetrics().horizontalAdvance("-50 °F  "));
      grid->addWidget(name, i, 0);
      grid->addWidget(value, i, 1);
    }
    row->addWidget(frame, 0, Qt::AlignTop);
  }
  row->addStretch();
  return all;
}
