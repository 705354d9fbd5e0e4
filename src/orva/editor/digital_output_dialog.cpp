// The dialogs of 0.23, 3.21, 7.22 and 9.23: what switches a digital output, how, and whether it is inverted.
// The two parameters behind the mode are its set point and its deadband or time.
#include <QButtonGroup>
#include <QGroupBox>

#include "orva/editor/option_dialog.h"
#include "platform/controls/control.h"
#include "platform/controls/option_button.h"

namespace {

constexpr int SourceMask = 0x0F, InversionShift = 4, AlgorithmShift = 5, AlgorithmMask = 3;
constexpr int DutyCycleSource = 1, FirstAnalogSource = 7, FirstBoardInput = 10, BoardInputs = 4;
constexpr int HelpMilliseconds = 20000;

const QString Unused = "Unused";

const QStringList SwitchedSources = {"Compressor 1 duty cycle.", "On when occpuied.",
                                     "On when blower on.",       "On when heating demand.",
                                     "On when cooling demand.",  "On when heating or cooling demand."};

QStringList SystemSources(const QString& board) {
  return {"System RH (Either " + board + "P114-10 or network RH).",
          "System IAQ (Either " + board + "P114-12 or network IAQ).",
          "System OAT (Either " + board + "P114-13/14 or network OAT)."};
}

const QStringList A113Sources = {"Analog input 2 (A113_P194-7).", "Analog input 3 (A113_P194-8).",
                                 "Analog input 4 (A113_P194-9).", "Analog output 1 (A113_P194-11).",
                                 "Analog output 2 (A113_P194-12). "};

// In the help texts %1 is the set point's number, and %2 that of the deadband or time.
const QString DutyCycleHelp =
    "(Compressor crankase heater function)\r\nOn when OAT <= ORVA %1 and >= %2 sec.\r\n"
    "have passed with compressor 1 off.\r\nOff when OAT > ORVA %1 + 3 degF (fixed deadband)\r\n"
    "or < ORVA %2 sec. have passed with\r\ncompressor 1 off.";

QStringList AlgorithmHelp(const QString& delayedOffStart) {
  return {"On when input is >= ORVA %1.\r\nOff when input is < ORVA %1 - ORVA %2.",
          "On when input is in range; >= ORVA %1\r\nand <= ORVA %1 + ORVA %2. (Fixed\r\n"
          "3-count hysteresis loop on rising and\r\nfalling edges of window.)",
          "On when input is >= ORVA %1\r\nfor >= ORVA %2 seconds.\r\nOff when input is < ORVA %1 - 3.\r\n"
          "(Fixed 3-count hysteresis loop on edge.)",
          delayedOffStart +
              "\r\nOff when input is < ORVA %1 - 3.\r\nfor >= ORVA %2 seconds. (Fixed\r\n"
              "3-count hysteresis loop on edge.)"};
}

struct Output {
  OrvaNumber number;
  QString name;    // in the names of the window and its frames
  QString prefix;  // in those of the options
  QString title;
  QString noSource = "None.";
  QStringList analogSources;
  QString hysteresis = "Hyesteresis loop.";
  QString boardInputHelp = {};
  QString delayedOffStart = "On when input is >= ORVA %1.";
  QString ok = "OK";
  QBoxLayout::Direction buttons = QBoxLayout::TopToBottom;
};

const Output Outputs[] = {
    {.number = {0, 23},
     .name = "VV1DigitalOutputMode",
     .prefix = "VV1",
     .title = "ORVA 0.23 - A133 Digital Output Mode",
     .noSource = "None. Output enables exhaust fan stage 2.",
     .analogSources = SystemSources("A55_") << "Analog input 1 (A113_P194-6). " << A113Sources,
     .boardInputHelp = "(Setpoint and Deadband set with ORVA %1 & %2)",
     .delayedOffStart = "On when input is >= ORVA %1"},
    {.number = {3, 21},
     .name = "MG1DigitalOutputMode",
     .prefix = "MG1",
     .title = "ORVA 3.21 - MGV Digital Output Mode",
     .analogSources = SystemSources("A55_ ") << "Analog input 1 (A113_P194-6)." << A113Sources,
     .hysteresis = "Hysteresis loop.",
     .boardInputHelp = "(Setpoint and deadband set with ORVA %1 & %2)"},
    {.number = {7, 22},
     .name = "A55ServiceRelayMode",
     .prefix = "A55ServiceRelay",
     .title = "ORVA 7.22 - A55 Service Relay Mode",
     .noSource = "None. Standard service output based on alarms.",
     .analogSources = SystemSources("A55_") + QStringList(6, Unused)},
    {.number = {9, 23},
     .name = "GP1DigitalOutputMode",
     .prefix = "GP1",
     .title = "ORVA 9.23 - GP1 Digital Output Mode",
     .analogSources = SystemSources("A55_") + QStringList{"On based on analog input 1 (A133_P194-6).",
                                                          "On based on analog input 2 (A133_P194-7).",
                                                          "On based on analog input 3 (A133_P194-8).",
                                                          "On based on analog input 4 (A133_P194-9).",
                                                          "On based on analog output 1 (A133_P194-11).",
                                                          "On bases on analog output 2 (A133_P194-12). "},
     .ok = "Ok",
     .buttons = QBoxLayout::LeftToRight},
};

class DigitalOutputDialog : public OptionDialog {
 public:
  DigitalOutputDialog(const Output& output, int stored)
      : OptionDialog("frmZV_" + output.name, output.title, stored), output_(output) {
    auto* halves = new QHBoxLayout(this);
    halves->addWidget(NewFrame(0, "Input source X", "InputSourceX", sources_,
                               QStringList{output.noSource} + SwitchedSources + output.analogSources));
    QGroupBox* algorithm = NewFrame(1, "Algorithm Y", "AlgorithmY", algorithms_,
                                    {output.hysteresis, "Window.", "Delayed-on.", "Delayed-off."});
    auto* right = new QVBoxLayout;
    right->addWidget(algorithm);
    right->addWidget(NewFrame(2, "Inversion bit Z", "InversionBitZ", inversions_,
                              {"Output not inverted.", "Output inverted."}));
    right->addStretch();
    right->addLayout(NewButtons(output.buttons, output.ok));
    halves->addLayout(right);
    AddHelp();

    connect(&sources_, &QButtonGroup::idToggled, algorithm,
            [this, algorithm] { algorithm->setEnabled(IsAnalog()); });
    QAbstractButton* source = sources_.button(stored & SourceMask);
    source->setChecked(true);
    (source->isEnabled() ? source : sources_.button(0))->setFocus();  // Tab stops at the chosen one only
    algorithms_.button(stored >> AlgorithmShift & AlgorithmMask)->setChecked(true);
    inversions_.button(stored >> InversionShift & 1)->setChecked(true);
  }

 private:
  bool IsAnalog() const { return sources_.checkedId() >= FirstAnalogSource; }

  int Code() const override {
    const int algorithm = IsAnalog() ? algorithms_.checkedId() : 0;
    return sources_.checkedId() | inversions_.checkedId() << InversionShift | algorithm << AlgorithmShift;
  }

  QGroupBox* NewFrame(int index, const QString& title, const QString& name, QButtonGroup& group,
                      const QStringList& captions) {
    auto* frame = Named(QString("fra%1Option(%2)").arg(output_.name).arg(index), new QGroupBox(title));
    auto* column = new QVBoxLayout(frame);
    column->setSpacing(2);
    for (int id = 0; id < captions.size(); ++id) {
      auto* option = new OptionButton(captions[id]);
      group.addButton(Named(QString("opt%1%2(%3)").arg(output_.prefix, name).arg(id), option), id);
      column->addWidget(option);
      // Nobody can choose it, but a byte that holds it keeps it.
      if (captions[id] == Unused) {
        option->setEnabled(false);
        option->hide();
      }
    }
    return frame;
  }

  void AddHelp() {
    const auto [block, index] = output_.number;
    const auto help = [&](QWidget* option, const QString& text) {
      if (text.isEmpty()) return;
      SetToolTip(option, text.arg(OrvaNumberText({block, index + 1}), OrvaNumberText({block, index + 2})));
      option->setToolTipDuration(HelpMilliseconds);
    };
    help(sources_.button(DutyCycleSource), DutyCycleHelp);
    for (int input = 0; input < BoardInputs; ++input)
      help(sources_.button(FirstBoardInput + input), output_.boardInputHelp);
    for (int id = 0; const QString& text : AlgorithmHelp(output_.delayedOffStart))
      help(algorithms_.button(id++), text);
  }

  const Output& output_;
  QButtonGroup sources_, algorithms_, inversions_;
};

}  // namespace

OptionDialog* NewDigitalOutputDialog(OrvaNumber number, int stored) {
  for (const Output& output : Outputs)
    if (output.number == number) return new DigitalOutputDialog(output, stored);
  return nullptr;
}
