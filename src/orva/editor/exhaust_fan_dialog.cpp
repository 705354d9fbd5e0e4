// The dialog of 8.16: one of 24 modes, in four groups.
#include <QButtonGroup>
#include <QGridLayout>

#include "orva/editor/option_dialog.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/controls/option_button.h"

namespace {

const QString Damper = "D_POS", Pin1 = "A133_P194-1", Pin2 = "A133_P194-2", Pin7 = "A133_P194-7";

struct ModeGroup {
  const char* heading;
  QStringList inputs;        // the headings of the columns behind "Mode" and "Enable"
  QList<QStringList> modes;  // what enables each, and its inputs; numbered on from the group before
  const char* note = nullptr;
};

const ModeGroup SingleStage = {"Single Stage (Controlled by A56_P115-3)",
                               {"Input"},
                               {{"Blower", Damper},
                                {"Always", Pin1},
                                {"Occupied", Pin1},
                                {"Blower", Pin1},
                                {"Always", Pin7},
                                {"Occupied", Pin7},
                                {"Blower", Pin7},
                                {Pin1, Pin7}}};

const ModeGroup TwoStage = {"Two Stage (Controlled by A56_P115-3 and A133_P194-5 Outputs)",
                            {"Input 1", "Input 2"},
                            {{"Blower", Damper, Damper},
                             {"Always", Pin1, Pin2},
                             {"Occupied", Pin1, Pin2},
                             {"Blower", Pin1, Pin2},
                             {"Always", Pin7, Pin7},
                             {"Occupied", Pin7, Pin7},
                             {"Blower", Pin7, Pin7},
                             {Pin1, Pin7, Pin7}},
                            "Note: For option 9-15, Stage 2 will not turn on until ORVA 9.25 seconds after "
                            "stage 1. Stage 1 won't turn off until ORVA 8.22 seconds after stage turns off."};

const QList<QStringList> VFDModes = {{"Always", Pin7}, {"Occupied", Pin7}, {"Blower", Pin7}, {Pin1, Pin7}};

const ModeGroup CyclingVFD = {
    "VFD  (PID) controlled Exhaust Fan with on/off cycling at min. speed (Cycled by A56_P115-3 and speed "
    "controlled by VFD)",
    {"Analog Input"},
    VFDModes,
    "Note: Min. speed cycling - On at 10% over setpoint. Off after 30 seconds at minimum speed. Minimum 30 "
    "seconds off."};

const ModeGroup SteadyVFD = {
    "VFD (PID) controlled Exhaust Fan - Always on when enabled. (Cycled by A56_P115-3 and speed "
    "controlled by VFD)",
    {"Analog Input"},
    VFDModes};

class ExhaustFanDialog : public OptionDialog {
 public:
  explicit ExhaustFanDialog(int stored)
      : OptionDialog("frmZV_ExhaustFanControlOption", "ORVA 8.16 - Exhaust Fan Control", stored) {
    auto* line = new QFrame;
    line->setFrameStyle(QFrame::VLine | QFrame::Sunken);
    auto* halves = new QHBoxLayout(this);
    halves->addLayout(NewHalf(SingleStage, TwoStage));
    halves->addWidget(line);
    QVBoxLayout* right = NewHalf(CyclingVFD, SteadyVFD);
    right->addLayout(NewButtons(QBoxLayout::LeftToRight, "OK", "cmdOK"));
    halves->addLayout(right);

    if (QAbstractButton* mode = modes_.button(stored)) {
      mode->setChecked(true);
      mode->setFocus();
    }
  }

 private:
  int Code() const override { return modes_.checkedId(); }

  QVBoxLayout* NewHalf(const ModeGroup& upper, const ModeGroup& lower) {
    auto* half = new QVBoxLayout;
    for (const ModeGroup* group : {&upper, &lower}) {
      QWidget* heading = NewNote(group->heading);
      SetBold(heading, true);
      half->addWidget(heading);
      half->addLayout(NewModes(*group));
      if (group->note) half->addWidget(NewNote(group->note));
      half->addSpacing(fontMetrics().height() / 2);
    }
    half->addStretch();
    return half;
  }

  QGridLayout* NewModes(const ModeGroup& group) {
    auto* grid = new QGridLayout;
    grid->setVerticalSpacing(1);
    const QStringList headings = QStringList{"Mode", "Enable"} + group.inputs;
    for (int column = 0; column < headings.size(); ++column) {
      grid->addWidget(new Label(headings[column]), 0, column);
      grid->setColumnMinimumWidth(column, fontMetrics().horizontalAdvance(column ? Pin1 + "MM" : "ModeMM"));
    }
    grid->setColumnStretch(headings.size(), 1);

    for (const QStringList& texts : group.modes) {
      const int mode = modes_.buttons().size(), row = grid->rowCount();
      auto* option = new OptionButton(QString::number(mode));
      modes_.addButton(Named(QString("optExhaustFanControlMode(%1)").arg(mode), option), mode);
      grid->addWidget(option, row, 0);
      for (int column = 1; const QString& text : texts) grid->addWidget(new Label(text), row, column++);
    }
    return grid;
  }

  QButtonGroup modes_;
};

}  // namespace

OptionDialog* NewExhaustFanDialog(int stored) { return new ExhaustFanDialog(stored); }
