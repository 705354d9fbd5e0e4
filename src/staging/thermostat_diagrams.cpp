// Control by a thermostat: which compressors and which heat run on each demand, in words.
#include "core/device_types.h"
#include "core/status_accessors.h"
#include "core/versions.h"
#include "staging/diagrams.h"

namespace {

constexpr OrvaNumber CoolingOption{5, 4};
constexpr OrvaNumber OneCompressorOnY1{5, 23};  // before software 3.03, of three

// How many compressors run on a demand: beside free cooling, and when the outdoor air isn't suitable.
struct Running {
  int besideFreeCooling, alone;
};

struct CoolingRule {
  QStringList demands;
  QList<Running> running[4];    // [compressors of the unit - 1][demand]
  const char* between = " + ";  // the compressors of a unit without an economizer
};

const QStringList TwoDemands = {"Y1 Demand:", "Y1+Y2 Demand or Y2 Demand Only:"};
const CoolingRule Options[] = {
    {TwoDemands, {{{0, 1}, {1, 1}}, {{0, 1}, {1, 2}}, {{1, 2}, {2, 3}}, {{1, 2}, {2, 4}}}},
    {TwoDemands, {{{0, 1}, {1, 1}}, {{0, 1}, {1, 2}}, {{0, 2}, {2, 3}}, {{0, 2}, {2, 4}}}, "\n"},
    {{"Y1 Demand:", "Y2 Demand Only:", "Y1+Y2 Demand:"},
     {{{0, 1}, {1, 1}, {1, 1}},
      {{0, 1}, {1, 2}, {2, 2}},
      {{0, 1}, {1, 2}, {2, 3}},
      {{0, 2}, {2, 3}, {3, 4}}}}};
const CoolingRule FourStageCooling{
    {"Y1 Demand:", "Y1 + Y2 Demand:", "Y1 + Y2 + Y3 Demand:", "Y1 + Y2 + Y3 + Y4 Demand:"},
    {{{0, 1}, {0, 1}, {0, 1}, {0, 1}},
     {{0, 1}, {1, 2}, {2, 2}, {2, 2}},
     {{0, 1}, {1, 2}, {2, 3}, {3, 3}},
     {{0, 1}, {1, 2}, {2, 3}, {3, 4}}}};
const QStringList TwoHeatDemands = {"W1 Demand:", "W2 Demand:"};
const QStringList FourHeatDemands = {
    "W1 Demand:", "W1 + W2 Demand:", "W1 + W2 + W3 Demand:", "W1 + W2 + W3 + W4 Demand:"};

struct FrameSide {
  const char *name, *caption, *legend;
};
constexpr FrameSide Cool{"Cool", "Cooling Stages", "OAS - Outdoor Air Suitable; CP - Compressor"},
    Heat{"Heat", "Heating Stages", "EH - Electric Heat; GH - Gas Heat; CP - Compressor"};

// The names of a frame and of its labels: %1 is the side's name, %2 the row.
struct FrameNames {
  const char *frame, *heading, *text, *legend;
};
constexpr FrameNames PlainNames{"fra%1Stages(0)", "%1Label(%2)", "lbl%1Stage%2", "lbl4Stage%1Data(6)"},
    FourStageNames{"fra%1Stages(1)", "lbl4Stage%1(%2)", "lbl4Stage%1Data(%2)", "lbl4Stage%1Data(5)"},
    NTCNames{"fra%1Stages", "%1Label(%2)", "lbl%1Stage%2", nullptr};

// A frame is rows of a heading and a text below it. The first row tells the unit's size.
struct FrameDesign {
  FrameSide side;
  FrameNames names;
  const char *sizeHeading, *sizeName;
  QRect place;
  int left;
  QList<int> tops;
  int legendTop = 5760;
};

// clang-format off
const FrameDesign
  CoolFrame         {Cool, PlainNames,     "Unit Size:",     "lblUnitSize",          { 240, 720, 4695, 6375}, 240, {360, 1320, 2280, 3960}},
  FourStageCoolFrame{Cool, FourStageNames, "Unit Size:",     "lbl4StageCoolData(0)", { 240, 720, 4575, 6375}, 360, {360, 1320, 2280, 3360, 4440}},
  NTCCoolFrame      {Cool, NTCNames,       "No of Stages:",  "lblCoolStages",        { 240, 840, 4695, 6135}, 240, {360, 1320, 2280, 3480}},
  HeatFrame         {Heat, PlainNames,     "Unit Size:",     "lblHeatUnitSize",      {5160, 840, 4695, 6255}, 240, {360, 1320, 2280, 3360}},
  FourStageHeatFrame{Heat, FourStageNames, "Unit Size:",     "lbl4StageHeatData(0)", {5160, 840, 4695, 6255}, 240, {480, 1440, 2400, 3480, 4560}, 5880},
  NTCHeatFrame      {Heat, NTCNames,       "No. of Stages:", "lblHeatStages",        {5160, 840, 4695, 6135}, 240, {360, 1320, 2280}};
// clang-format on

// A row for which there is no heading or no text stays empty.
DiagramFrame Filled(const FrameDesign& design, const QString& size, const QStringList& headings,
                    const QStringList& texts) {
  constexpr int HeadingHeight = 240;
  const FrameNames& names = design.names;
  const auto named = [&](const char* pattern) { return QString(pattern).arg(design.side.name); };
  DiagramFrame frame{named(names.frame), design.side.caption, design.place};
  for (int row = 0; row < design.tops.size(); ++row) {
    const QPoint place(design.left, design.tops[row]);
    frame.texts << DiagramText{.name = named(names.heading).arg(row),
                               .caption = row ? headings.value(row - 1) : design.sizeHeading,
                               .place = place,
                               .lettering = LargeBoldLetters}
                << DiagramText{.name = row ? named(names.text).arg(row) : design.sizeName,
                               .caption = row ? texts.value(row - 1) : size,
                               .place = place + QPoint(0, HeadingHeight),
                               .lettering = LargeLetters,
                               .wrapWidth = design.place.width() - 2 * design.left};
  }
  if (names.legend)
    frame.texts << DiagramText{named(names.legend), design.side.legend, {design.left, design.legendTop}};
  return frame;
}

QStringList CompressorNames(int count) { return QStringList{"CP1", "CP2", "CP3", "CP4"}.first(count); }

QString RunningText(Running running, bool economizer, const char* between) {
  if (!economizer) return CompressorNames(running.alone).join(between);
  return (QStringList("If OAS, Free Cool") + CompressorNames(running.besideFreeCooling)).join(" + ") +
         "\nIf not OAS, " + CompressorNames(running.alone).join(" + ");
}

// Before 3.03 there is no choice: it is the later option 2, but for what three compressors may do.
CoolingRule EarlyRule(const StagedUnit& unit) {
  CoolingRule rule = Options[1];
  rule.between = " + ";
  QList<Running>& ofThree = rule.running[2];
  const std::optional<double> oneOnY1 = unit.Value(OneCompressorOnY1, LetterReading::WholeDecimals);
  if (oneOnY1 == 1) {
    ofThree = {{0, 1}, {1, 3}};
  } else if (oneOnY1 != 0) {  // not known
    ofThree.clear();
  }
  return rule;
}

CoolingRule RuleOf(const StagedUnit& unit) {
  if (HasFourStageThermostat(unit.address)) return FourStageCooling;
  if (unit.Compressors() == 0) return {};
  if (!IsFrom(unit.address, FirstWith::RevisedBlocks)) return EarlyRule(unit);
  for (int option = 1; option <= 3; ++option)
    if (unit.Value(CoolingOption, LetterReading::WholeDecimals) == option) return Options[option - 1];
  return {};
}

DiagramFrame CoolingOf(const StagedUnit& unit) {
  const int compressors = unit.Compressors();
  const bool economizer = HasBoard(unit.type, EconomizerBoard);
  const CoolingRule rule = RuleOf(unit);
  QStringList texts;
  if (compressors > 0)
    for (const Running running : rule.running[compressors - 1])
      texts << RunningText(running, economizer, rule.between);
  const QString size =
      QString("%1 Compressor\n%2 Economizer").arg(compressors).arg(economizer ? "With" : "Without");
  return Filled(HasFourStageThermostat(unit.address) ? FourStageCoolFrame : CoolFrame, size, rule.demands,
                texts);
}

DiagramFrame HeatPumpHeating(const StagedUnit& unit) {
  const QStringList demands = {"W1 Demand:", "W2 Demand Only:", "W1+W2 Demand:"};
  const QString strips = "EH1-L + EH2-L (If used) + EH1-H + EH2-H (If used)";
  const QString size = QString("%1 Compressor\nSupplemental Heat").arg(unit.Compressors());
  if (unit.Compressors() == 1) return Filled(HeatFrame, size, demands, {"CP1", strips, "CP1\n" + strips});
  if (unit.Compressors() == 2)
    return Filled(HeatFrame, size, demands, {"CP1 + CP2", strips, "CP1  + CP2 + " + strips});
  return Filled(HeatFrame, {}, demands, {});
}

DiagramFrame GasHeating(const StagedUnit& unit) {
  static const QList<int> twoSections = {53, 54, 55, 60, 63};  // not all that have the heat board
  if (HasFourStageThermostat(unit.address)) {
    return Filled(FourStageHeatFrame, "2 Gas Heat", FourHeatDemands,
                  {"GH1-L", "GH1-L + GH2-L", "GH1-H + GH2-L", "GH1-H + GH2-H"});
  }
  if (twoSections.contains(unit.type))
    return Filled(HeatFrame, "2 Gas Heat", TwoHeatDemands, {"GH1-L + GH2-L", "GH1-H + GH2-H"});
  return Filled(HeatFrame, "1 Gas Heat", TwoHeatDemands, {"GH1-L", "GH1-H"});
}

DiagramFrame ElectricHeating(const StagedUnit& unit) {
  if (HasFourStageThermostat(unit.address)) {
    return Filled(FourStageHeatFrame, "2 Electric Heat", FourHeatDemands,
                  {"EH1-L", "EH1-L + EH2-L", "EH1-H + EH2-L", "EH1-H + EH2-H"});
  }
  if (HasBoard(unit.type, HeatBoard))
    return Filled(HeatFrame, "2 Electric Heat", TwoHeatDemands, {"EH1-L + EH1-H", "EH2-L + EH2-H"});
  return Filled(HeatFrame, "1 Electric Heat", TwoHeatDemands, {"EH1-L", "EH2-L"});
}

DiagramFrame NTCFrame(const FrameDesign& design, int stages, const QStringList& headings,
                      const QStringList& demands) {
  return Filled(design, QString::number(stages), headings.first(stages), demands.first(stages));
}

}  // namespace

Diagram RooftopThermostatDiagram(const StagedUnit& unit) {
  if (unit.IsHeatPump()) return {{CoolingOf(unit), HeatPumpHeating(unit)}};
  return {{CoolingOf(unit), unit.code == "TGx" ? GasHeating(unit) : ElectricHeating(unit)}};
}

Diagram EmptyThermostatDiagram() {
  return {{Filled(FourStageCoolFrame, {}, FourStageCooling.demands, {}),
           Filled(FourStageHeatFrame, {}, FourHeatDemands, {})}};
}

Diagram NTCThermostatDiagram(const StagedUnit& unit) {
  const QStringList stages = {"Stage 1:", "Stage 2:", "Stage 3:"};
  const int heat = unit.ThermostatHeatStages();
  return {{NTCFrame(NTCCoolFrame, unit.Compressors(), stages,
                    {"Y1 Demand", "Y1 + Y2 Demand", "Y1 + Y2 + Y3 Demand"}),
           unit.code == "HP2"
               ? NTCFrame(NTCHeatFrame, heat, {"Stage 1", "Stage 2"}, {"Y1 Demand", "Y1 + W1 Demand"})
               : NTCFrame(NTCHeatFrame, heat, stages, {"W1 Demand", "W1 + W2 Demand"})}};
}
