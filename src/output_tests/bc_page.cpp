// The output test of a building controller. It has no test mode: each click sends all its overrides.
#include "bus/left_undone.h"
#include "bus/polling/identity.h"
#include "bus/unit_commands.h"
#include "core/bc_accessors.h"
#include "core/unit_tables.h"
#include "output_tests/expected_state.h"
#include "output_tests/giving_back.h"
#include "output_tests/pages.h"
#include "output_tests/test_commands.h"
#include "output_tests/test_states.h"

namespace {

constexpr StatusBit OutputBits[] = {IsBCOutput1On, IsBCOutput2On, IsBCOutput3On, IsBCOutput4On,
                                    IsBCOutput5On, IsBCOutput6On, IsBCOutput7On, IsBCOutput8On};
enum Column { StateColumn = 1, ButtonColumn };
const FrameTable Outputs = {
    {"fraBCStatus(5)", "BC Outputs"},
    {"8    ", "OFF    ", "    Output 8    "},
    {{{"lblBCStatusTitle(20)", "1"}, {"lblOutputs(8)"}, {"cmdBCTest(0)", "Output 1"}},
     {{"lblBCStatusTitle(21)", "2"}, {"lblOutputs(9)"}, {"cmdBCTest(1)", "Output 2"}},
     {{"lblBCStatusTitle(22)", "3"}, {"lblOutputs(10)"}, {"cmdBCTest(2)", "Output 3"}},
     {{"lblBCStatusTitle(23)", "4"}, {"lblOutputs(11)"}, {"cmdBCTest(3)", "Output 4"}},
     {{"lblBCStatusTitle(24)", "5"}, {"lblOutputs(12)"}, {"cmdBCTest(4)", "Output 5"}},
     {{"lblBCStatusTitle(25)", "6"}, {"lblOutputs(13)"}, {"cmdBCTest(5)", "Output 6"}},
     {{"lblBCStatusTitle(26)", "7"}, {"lblOutputs(14)"}, {"cmdBCTest(6)", "Output 7"}},
     {{"lblBCStatusTitle(27)", "8"}, {"lblOutputs(15)"}, {"cmdBCTest(7)", "Output 8"}}}};

const PageTable Page = {"fraBCTest",
                        {{Banner, "TEST: an output that you switch stays forced until you leave this tab."}},
                        {{Wider, {{Outputs}}}}};

struct Overrides {
  int forcedOn, forcedOff;  // output 1 in the lowest bit
};
int Differing(const Overrides& one, const Overrides& other) {
  return (one.forcedOn ^ other.forcedOn) | (one.forcedOff ^ other.forcedOff);
}
Overrides ReportedOverrides(Address unit) { return {GetBCStatusByte40(unit), GetBCStatusByte41(unit)}; }
Frame OverridesFrame(Address unit, int ownByte, const Overrides& overrides) {
  return CommandFor(unit, GroupBCTest, TestCommand::SetOverrides,
                    {ownByte, overrides.forcedOn, overrides.forcedOff});
}

Screen BCScreen(const ExpectedState& controller, bool isReady) {
  static const Screen start = StartOf(Page);
  Screen screen = start;
  const bool known = HasSentStatus(controller.unit);
  for (int i = 0; i < Outputs.rows.size(); ++i) {
    if (known) ShowOnOff(screen, Outputs.rows[i][StateColumn].control, OutputBits[i](controller.unit));
    ScreenCell& button = screen[Outputs.rows[i][ButtonColumn].control];
    button.enabled = isReady;
    button.bold = controller.WillBeOn(OutputBits[i]);
  }
  return screen;
}

class BCPage : public TestPage {
 public:
  BCPage(DevicePanel& panel, Address unit) : TestPage(panel, Page), state_(unit) {
    for (int i = 0; i < Outputs.rows.size(); ++i)
      OnClick(Outputs.rows[i][ButtonColumn].control, [this, i] { SwitchOver(i); });
    OnStatusOf(unit, [this] { OnStatus(); });
    for (const Frame& question : IdentityQuestions(unit)) Send(question);
    Send(StatusQuestion(unit));
    Say("Click on the buttons to turn outputs on or off.");
  }

 private:
  Screen Now(const Screen&) const override { return BCScreen(state_, forced_.has_value()); }

  // They aren't known before an earlier test is over.
  void OnStatus() {
    state_.OnStatus();
    const bool isTested = *switched_ || IsTested(StatusQuestion(state_.unit));
    if (!isTested && HasSaidWhoItIs(state_.unit)) forced_ = ReportedOverrides(state_.unit);
  }

  // Who only looks changes nothing: the controller's program may override outputs too, and shows it there.
  void BeginWith(const Overrides& own) const {
    const Address unit = state_.unit;
    const int ownByte = GetBCStatusByte39(unit);
    const auto hasItBack = [=, switched = switched_] {
      return !(Differing(ReportedOverrides(unit), own) & *switched);
    };
    BeginTest({.name = ControllerNames({unit}),
               .question = StatusQuestion(unit),
               .giveBack = [=] { return SendFrame(High, OverridesFrame(unit, ownByte, own)); },
               .hasItBack = hasItBack,
               .controller = unit});
  }

  void SwitchOver(int output) {
    if (!*switched_) BeginWith(*forced_);
    const bool on = !OutputBits[output](state_.unit);
    const int bit = 1 << output;
    *switched_ |= bit;
    (on ? forced_->forcedOn : forced_->forcedOff) |= bit;
    (on ? forced_->forcedOff : forced_->forcedOn) &= ~bit;
    state_.Note(OutputBits[output], on, Send(OverridesFrame(state_.unit, 0, *forced_)));
  }

  ExpectedState state_;
  // What it has, once it has said that and who it is; then what it was told.
  std::optional<Overrides> forced_;
  const std::shared_ptr<int> switched_ = std::make_shared<int>();  // the outputs; outlasts the page
};

}  // namespace

std::unique_ptr<TestPage> MakeBCPage(DevicePanel& panel, Address unit) {
  return std::make_unique<BCPage>(panel, unit);
}
