#include "bc_setup/bc_report.h"

#include "bc_setup/bc_texts.h"
#include "core/device_types.h"
#include "core/unit_tables.h"

namespace {

constexpr int ValueColumn = 50, RuleWidth = 148;
constexpr int LastInputAlarmWithALine = 16;

// All that differs between paper and file.
struct Style {
  int indent;
  const char* controlWord;
  QString (*typeText)(int type, Address unit);
  EventWording eventsOfOutputs;
  bool gapBetweenOnAndOff;
  const char* afterNoAction;
  int idleInputsWithGap;  // so many of the inputs, from D1 on, have an empty line behind "no unit action"
};
constexpr Style OnPaper{10, "CONTROL", &GetUnitTypeCode, {Celsius::Tenths, ""}, true, ".", 2};
constexpr Style InFile{0, "CONTROLLER", &GetUnitTypeName, {Celsius::Tenths, "-"}, false, "", 4};

class Writer {
 public:
  Writer(const Style& style, const BCReportHead& head, const BCConfig& config)
      : style_(style), head_(head), config_(config) {}

  PrintDocument Write() {
    Head();
    Overrides(BC::On);
    if (style_.gapBetweenOnAndOff) Gap();
    Overrides(BC::Off);
    Events();
    Setpoints();
    Inputs();
    return report_;
  }

 private:
  void Gap() { report_.Line(); }
  void Line(const QString& text) { report_.Line({Blanks(style_.indent), text}); }
  void Value(const char* label, const QString& value) {
    report_.Line({Blanks(style_.indent), label, AtColumn(ValueColumn), value});
  }
  void Title(const QString& text) {
    report_.Bold(true);
    Line(text);
    report_.Bold(false);
  }
  void Section(const QString& heading) {
    Line(QString(RuleWidth, '-'));
    report_.Underline(true);
    Title(heading);
    report_.Underline(false);
  }
  void List(const QString& title, const QStringList& lines) {
    Line(title);
    for (const QString& line : lines.isEmpty() ? QStringList("None") : lines) Line(line);
    Gap();
  }

  void Head();
  void Overrides(BC::State turns);
  QStringList InputLines(BC::Rule rule) const;
  QStringList EventLines(BC::Rule rule) const;
  void Events();
  void Setpoints();
  void Inputs();
  void ActionOf(int input);

  const Style& style_;
  const BCReportHead& head_;
  const BCConfig& config_;
  PrintDocument report_;
};

void Writer::Head() {
  const Address controller = head_.controller;
  const QString title = QString("BC CONFIGURATION FOR %1 %2-%3 %4")
                            .arg(QString(style_.controlWord), QString::number(controller),
                                 style_.typeText(GetDeviceType(controller), controller), head_.description);
  // As on paper in both: the file has no gap under its title either.
  report_ = BeginReport(ReportFor::Printer, ReportTitle(title), style_.indent);
  Value("Address: ", head_.address);
  Value("Description: ", head_.description);
  Value("Controller Type: ", head_.type);
  Value("Status: ", head_.status);
  Gap();
}

void Writer::Overrides(BC::State turns) {
  qsizetype first = report_.Lines().size();
  Section("OUTPUT " + StateWord(turns).toUpper() + " OVERRIDE");
  const QString purpose = " to turn " + StateWord(turns) + " the output";
  for (int output = 0; output < BC::Outputs; ++output) {
    const BC::Rule rule{turns, output};
    Title(OutputName(output));
    List("Digital Inputs" + purpose + ':', InputLines(rule));
    if (const int place = config_[rule.OccupiedUnit()]) {
      Line("Occupied state of unit " + QString::number(AddressOfPlace(head_.controller, place)) + purpose +
           '.');
      Gap();
    }
    List("Events" + purpose + ':', EventLines(rule));
    report_.KeepTogetherFrom(std::exchange(first, report_.Lines().size()));
  }
}

QStringList Writer::InputLines(BC::Rule rule) const {
  QStringList lines;
  for (int input = 0; input < BC::Inputs; ++input) {
    const std::optional<BC::State> condition = config_.InputCondition(rule, input);
    if (!condition) continue;
    QString line = ConditionName(input, *condition);
    // The later outputs have a tab there; whoever compares reports line by line finds it in its place.
    if (input == 1 && rule.output >= BC::Outputs / 2 && condition == rule.turns) line += '\t';
    for (const BC::State state : BC::States) {
      if (!config_.UsesDelay(rule, input, state)) continue;
      line += QString("; %1 delay enabled - %2 mins")
                  .arg(state == BC::On ? "On" : "Off")
                  .arg(MinutesOfDelay(config_[BC::Delay(input, state)]));
    }
    lines << line;
  }
  return lines;
}

QStringList Writer::EventLines(BC::Rule rule) const {
  QStringList lines;
  for (int event = 0; event < BC::Events; ++event) {
    if (config_[rule.UsesEvent(event)] && config_.HasSource(event))
      lines << EventText(config_, event, style_.eventsOfOutputs);
  }
  return lines;
}

void Writer::Events() {
  const qsizetype first = report_.Lines().size();
  Section("EVENTS");
  for (int event = 0; event < BC::Events; ++event) {
    Line(QString("Event %1 - ").arg(event + 1) + EventSourceNames[config_[BC::EventSource(event)]] +
         EventDetails(config_, event, {Celsius::Tenths}));
  }
  report_.KeepTogetherFrom(first);
  Gap();
}

void Writer::Setpoints() {
  const qsizetype first = report_.Lines().size();
  Section("SETPOINTS");
  for (int number = 0; number < BC::Setpoints; ++number)
    Line(QString("Setpoint %1 - ").arg(number + 1) +
         SetpointText(config_[BC::Setpoint(number)], Celsius::Tenths));
  report_.KeepTogetherFrom(first);
  Gap();
}

void Writer::Inputs() {
  qsizetype first = report_.Lines().size();
  Section("INPUTS");
  for (int input = 0; input < BC::Inputs; ++input) {
    Title(InputName(input) + ':');
    if (config_[BC::NoDebounce(input)]) Line("Disable 3-second debounce.");
    if (input >= BC::InputsWithDelays) {
      const int alarm = config_[BC::InputAlarm(input)];
      if (alarm <= LastInputAlarmWithALine) Line("Alarm - " + InputAlarmNames(input).value(alarm));
    }
    ActionOf(input);
    report_.KeepTogetherFrom(std::exchange(first, report_.Lines().size()));
  }
  Title("Light Sensor:");
  if (config_[BC::NoLightSensorDelay]) Line("Disable 2 minutes delay.");
}

void Writer::ActionOf(int input) {
  const auto action = static_cast<BC::Action>(config_[BC::InputAction(input)]);
  const QString when = "When " + InputName(input) + " energized, ";
  if (action == BC::NoAction) {
    Line(when + "no unit action would be taken" + style_.afterNoAction);
    if (input < style_.idleInputsWithGap) Gap();
    return;
  }
  Line(when + "the following HVAC unit(s) would go to " + InputActionNames[action] + ':');
  for (const BCUnit& unit : head_.units)
    if (config_[BC::UnitTakes(action, unit.place)]) Line(unit.text);
  Gap();
  if (action != BC::Shift) return;
  for (const ShiftKind& kind : ShiftKinds) Line(ShiftText(kind, config_[kind.field], /*celsius=*/false));
  Line(ShiftTimerText(config_[BC::ShiftTimer]));
  Gap();
}

}  // namespace

PrintDocument BCConfigurationReport(ReportFor reader, const BCReportHead& head, const BCConfig& config) {
  return Writer(reader == ReportFor::Printer ? OnPaper : InFile, head, config).Write();
}
