// The dialogs of 0.01 and 5.27: a check box for each bit.
#include <QCheckBox>

#include "orva/editor/option_dialog.h"
#include "platform/controls/control.h"

namespace {

constexpr int Nothing = -1;

struct Flag {
  const char* caption;
  int needs = Nothing;  // an earlier bit, without which this one is clear and can't be set
};

struct Flags {
  const char *window, *title, *boxes, *ok, *heading;
  QList<Flag> bits;
  const char* note;
};

const Flags SupplyVAV = {
    "frmZV_SupplyVAVControlMode",
    "ORVA 0.01 - Supply VAV Control Mode",
    "chkSupplyVAVMode",
    "OK",
    "Select all that apply to the application.",
    {{"GP1 board present, DIP set to VAV mode for VAV or CAVB control action. Uncheck for no VAV control "
      "action."},
     {"VAV control action. Uncheck for CAV with bypass damper (CAVB) control action.", 0},
     {"PID control when smoke detected. Uncheck for staged.", 1},
     {"PID control when running ventilation. Uncheck for staged.", 1},
     {"PID control when running cool. Uncheck for staged.", 1},
     {"PID control when running heat. Uncheck for staged.", 1}},
    "Configuration alarm will occur if GP board (with DIP set to VAV) is installed and at least one of the "
    "following ORVA parameters value are not set to non-zero: ORVA 0.01, 0.23, or 8.16."};

const Flags SignalSources = {
    "frmZV_NetworkSignalSources",
    "ORVA 5.27 - Network Signal Sources",
    "chkNetworkSignalSources",
    "Ok",
    "Please select all input signals that are provided remotely over the network.",
    {{"IAQ (A63)"}, {"Zone Temp (A2)"}, {"Outdoor Enthalpy (A7)"}, {"Indoor RH (A91)"}},
    "Note: When network sensor is used the physical analog input is ignored. Loss of sensor alarms will not "
    "occur unless network communication is lost for 5 minutes, or has not been established within 5 minutes "
    "after reset."};

class FlagDialog : public OptionDialog {
 public:
  FlagDialog(const Flags& flags, int stored)
      : OptionDialog(flags.window, flags.title, stored), flags_(flags) {
    auto* column = new QVBoxLayout(this);
    column->addWidget(NewNote(flags.heading));
    for (int bit = 0; bit < flags.bits.size(); ++bit) {
      auto* box = Named(QString("%1(%2)").arg(flags.boxes).arg(bit), new QCheckBox(flags.bits[bit].caption));
      box->setChecked(stored >> bit & 1);
      connect(box, &QCheckBox::toggled, this, [this] { FollowNeeds(); });
      column->addWidget(box);
      boxes_ << box;
    }
    column->addWidget(NewNote(flags.note));
    column->addLayout(NewButtons(QBoxLayout::LeftToRight, flags.ok));
    FollowNeeds();
  }

 private:
  void FollowNeeds() {
    for (int bit = 0; bit < boxes_.size(); ++bit) {
      const int needs = flags_.bits[bit].needs;
      const bool possible = needs == Nothing || boxes_[needs]->isChecked();
      boxes_[bit]->setEnabled(possible);
      if (!possible) Silently(boxes_[bit])->setChecked(false);
    }
  }

  int Code() const override {
    int code = 0;
    for (int bit = 0; bit < boxes_.size(); ++bit) code |= boxes_[bit]->isChecked() << bit;
    return code;
  }

  const Flags& flags_;
  QList<QCheckBox*> boxes_;
};

}  // namespace

OptionDialog* NewSupplyVAVDialog(int stored) { return new FlagDialog(SupplyVAV, stored); }
OptionDialog* NewSignalSourcesDialog(int stored) { return new FlagDialog(SignalSources, stored); }
