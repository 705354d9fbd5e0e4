#include "alarms/alarms_panel.h"

#include "alarms/alarm_report.h"
#include "alarms/alarm_texts.h"
#include "bus/bus_events.h"
#include "bus/line/send.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"

namespace {

constexpr Color Highlight = 0xD77800;
constexpr int LastCode = 129, LastCodeWithTexts = 127;
constexpr char RetryText[] = "Error processing the alarm data. Please click on the tab to retry.";

}  // namespace

AlarmsPanel::AlarmsPanel(QWidget* parent) : DevicePanel(parent), lstErrors_(new ListBox) {
  setObjectName("fraAlarms");
  MakeControls();

  connect(lstErrors_, &ListBox::Chosen, this, [this](int row) {
    if (!history_ || row >= history_->size()) return;
    ShowTexts(history_->at(row).code);
    SetTextsAreCurrent(false);
  });
  connect(&lblError_[CurrentCode], &Label::Clicked, this, &AlarmsPanel::ShowCurrentTexts);
  connect(&cmdAlarms_[0], &QPushButton::clicked, this, &AlarmsPanel::SaveHistory);
  connect(&cmdAlarms_[1], &QPushButton::clicked, this, &AlarmsPanel::ClearBuffer);
  connect(&cmdAlarms_[2], &QPushButton::clicked, this, &AlarmsPanel::Download);

  connect(&download_, &AlarmDownload::Complete, this, [this](Address unit, int pointer) {
    if (unit == unit_) ShowHistory(AlarmHistory(unit, pointer));
  });
  connect(&download_, &AlarmDownload::Failed, this, [this] {
    emit Waiting(false);
    emit Said({});
    ShowMessage(RetryText, "Alarm Error");
  });
  connect(&download_, &AlarmDownload::Unanswered, this, [this] {
    emit Waiting(false);
    emit Said(RetryText);
  });
  connect(&OnBus(), &BusEvents::StatusArrived, this, [this](Address unit) {
    if (unit == unit_) Refresh();
  });
  connect(&OnBus(), &BusEvents::AlarmsCleared, this, &AlarmsPanel::OnCleared);
}

std::optional<Notice> AlarmsPanel::WhyNotAvailable(const Selection& device, Arrival) const {
  if (device.IsController()) return {};
  return Notice{"Alarm is not available on this controller."};
}

void AlarmsPanel::Enter(const Selection& device, Arrival) {
  unit_ = device.unit;
  currentCode_ = 0;
  lblError_[CurrentCode].setText(" ");
  Refresh();
  Download();
}

void AlarmsPanel::Leave(Departure, Address) {
  download_.Stop();
  unit_ = 0;
  emit Waiting(false);
}

// The download asks again, and says itself when it gives up.
void AlarmsPanel::OnNoAnswer() { download_.IsRunning() ? emit Waiting(true) : DevicePanel::OnNoAnswer(); }

void AlarmsPanel::Download() {
  history_.reset();
  ShowLines({});
  ShowTexts(0);
  SetTextsAreCurrent(false);
  emit Waiting(true);
  emit Said("Please wait. Looking for the alarm pointer.");
  download_.Start(unit_);
}

void AlarmsPanel::ShowHistory(const QList<PastAlarm>& alarms) {
  history_ = alarms;
  DeviceAlarmFlag[unit_] = false;  // the user sees them now
  QStringList lines;
  for (const PastAlarm& alarm : alarms) lines.append(AlarmLine(static_cast<int>(lines.size()) + 1, alarm));
  emit Waiting(false);
  if (lines.isEmpty()) {
    ShowLines({NoAlarmsText});
    emit Said("There is no alarm trapped for this HVAC unit/controller.");
    return;
  }
  ShowLines(lines);
  emit Said("Downloading error buffer complete.");
  lstErrors_->setCurrentRow(0);
}

// An empty list must not take the place of a file that holds an earlier one.
void AlarmsPanel::ShowLines(const QStringList& lines) {
  lstErrors_->SetLines(lines);
  cmdAlarms_[0].setEnabled(!lines.isEmpty());
}

void AlarmsPanel::Refresh() {
  if (!unit_ || GetDataLevel(unit_) < StatusKnown) return;
  const int code = CurrentAlarmCode[unit_];
  if (code > LastCode) return;
  lblError_[CurrentCode].setText(code ? QString::number(code) : "NONE");
  if (code == std::exchange(currentCode_, code) || !textsAreCurrent_) return;
  ShowTexts(code);
  if (code == 0) SetTextsAreCurrent(false);
}

void AlarmsPanel::ShowCurrentTexts() {
  if (currentCode_ == 0 || currentCode_ > LastCodeWithTexts) return;
  ShowTexts(currentCode_);
  SetTextsAreCurrent(true);
  Silently(lstErrors_)->setCurrentRow(-1);
}

void AlarmsPanel::ShowTexts(int code) {
  const AlarmText texts = FindAlarmText(GetDeviceType(unit_), code).value_or(AlarmText());
  lblError_[ProblemText].setText(texts.problem);
  lblError_[ActionText].setText(texts.action);
  lblError_[SampleNote].setVisible(AlarmTextsAreSamples(GetDeviceType(unit_)));
}

void AlarmsPanel::SetTextsAreCurrent(bool current) {
  textsAreCurrent_ = current;
  SetBackColor(&lblError_[CurrentCode], current ? Highlight : White);
  SetForeColor(&lblError_[CurrentCode], current ? White : Black);
}

void AlarmsPanel::SaveHistory() {
  const QStringList lines = lstErrors_->Lines();  // the unit may change while the user chooses a file
  const QString path = AskSaveFile("Save As", UserFolder(), "Text files (*.txt)", "txt");
  if (path.isEmpty()) return;
  if (WriteTextFile(path, lines.join('\n') + '\n')) {
    ShowMessage(path);
  } else {
    ShowMessage("Unable to Open Alarm Logfile : " + path + " can't be written.", "ZV", MessageIcon::Error);
  }
}

void AlarmsPanel::ClearBuffer() {
  clearing_ << unit_;
  download_.Stop();
  SendBusMessage(High, unit_, GroupStatusRequest, StatusRequest::ClearAlarms);
  emit Waiting(true);
}

void AlarmsPanel::OnCleared(Address unit) {
  AlarmTimeStamps[unit] = {};
  if (!clearing_.remove(unit)) return;
  DeviceAlarmFlag[unit] = false;  // also when they hadn't been listed: there is nothing left to see
  if (unit != unit_) return;
  emit Waiting(false);
  history_ = QList<PastAlarm>();
  ShowLines({});
  ShowTexts(0);
  SetTextsAreCurrent(false);
  emit Said("Alarm buffer is cleared.");
}

bool AlarmsPanel::PrintReport() { return PrintOrSay(AlarmReport(ReportFor::Printer, unit_, history_)); }

bool AlarmsPanel::SaveReport() { return SaveReportAs(AlarmReport(ReportFor::File, unit_, history_)); }
