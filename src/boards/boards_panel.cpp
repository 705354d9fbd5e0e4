#include "boards/boards_panel.h"

#include <QHBoxLayout>
#include <algorithm>

#include "boards/boards_report.h"
#include "boards/boards_screen.h"
#include "boards/send_conversions.h"
#include "bus/bus_events.h"
#include "bus/download.h"
#include "bus/left_undone.h"
#include "bus/line/send.h"
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "equipment/no_answer.h"
#include "platform/clock.h"
#include "platform/message_box.h"
#include "platform/window.h"

namespace {

constexpr int TimeToAnswer = 3000, MostTries = 3;
const QString FieldError = "Field Error";

Frame BoardDataQuestion(Address unit) {
  return Question(unit, GroupStatusRequest, StatusRequest::AskBoardData);
}

void SayRefused(Address unit, Departure why) {
  const QString text = "A conversion of controller " + QString::number(unit) +
                       " was not valid. That input keeps the conversion that it had.";
  if (why < Departure::ProgramEnd) {
    ShowMessage(text, FieldError);
  } else {
    SayLeftUndone(text, FieldError);
  }
}

}  // namespace

BoardsPanel::BoardsPanel(QWidget* parent) : DevicePanel(parent), controls_(MakeBoardControls()) {
  auto* layout = new QHBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->addWidget(controls_.frames);
  ShowChanges(this, shown_, NoBoards());
  connect(&OnBus(), &BusEvents::BoardDataArrived, this, &BoardsPanel::OnBoardData);
}

void BoardsPanel::PlacedIn(Window& window) {
  for (const PlacedBox& box : controls_.boxes)
    window.OnValidate(box.control, [this, box] { return Accepts(box); });
}

std::optional<Notice> BoardsPanel::WhyNotAvailable(const Selection& device, Arrival) const {
  if (device.IsController() && IsVRXType(GetDeviceType(device.unit)) && !BoardsOf(device.unit).isEmpty())
    return {};
  return Notice{"GP Boards Detail is not available on this controller."};
}

void BoardsPanel::Enter(const Selection& device, Arrival) {
  unit_ = device.unit;
  owner_ = OrvaDevice::Controller(unit_);
  tries_ = 0;
  Ask();
}

void BoardsPanel::Ask() {
  ++tries_;
  question_ = SendFrame(High, BoardDataQuestion(unit_));
  askedAt_ = Clock::Milliseconds();
  answerWatch_.Restart();
}

// The unit's time runs from when the question has left: another master may keep it waiting.
void BoardsPanel::WatchForAnswer() {
  const bool waits = question_.Waits();
  const qint64 end =
      waits ? askedAt_ + Download::LongestWaitForBus : question_.LeftAt().value_or(0) + TimeToAnswer;
  if (Clock::Milliseconds() < end) return;
  if (!waits && tries_ < MostTries) return Ask();
  answerWatch_.SetEnabled(false);
  emit Said(NoAnswerText);
}

// What comes before the question has left may be older than the conversions that were just sent.
void BoardsPanel::OnBoardData(Address sender) {
  if (!unit_ || sender != unit_ || question_.Waits()) return;
  answerWatch_.SetEnabled(false);
  conversions_ ? UpdateGPBoards() : SetupGPBoards();
}

void BoardsPanel::SetupGPBoards() {
  conversions_.emplace(unit_);
  for (const auto& [board, channel, field, control] : BoxesInUse())
    control->setText(conversions_->FirstTexts()[board][channel][field]);
  const QList<Change> unsent = std::exchange(unsent_, {});
  for (const Change& change : unsent) change.box->setText(change.text);
  UpdateGPBoards();
  emit Said(unsent.isEmpty()
                ? "GP Boards Detail."
                : "The controller was offline. The conversions that you changed are from before, "
                  "and go to it when you leave.");
}

void BoardsPanel::UpdateGPBoards() {
  if (conversions_) ShowChanges(this, shown_, BoardsScreen(*conversions_, Texts(), *shown_));
}

QList<PlacedBox> BoardsPanel::BoxesInUse() const {
  const qsizetype boards = conversions_ ? conversions_->Boards().size() : 0;
  return controls_.boxes.first(controls_.boxes.size() / BoardFrames * boards);
}

BoxTexts BoardsPanel::Texts() const {
  BoxTexts texts(conversions_->Boards().size());
  for (const auto& [board, channel, field, control] : BoxesInUse())
    texts[board][channel][field] = control->text();
  return texts;
}

bool BoardsPanel::Accepts(const PlacedBox& box) {
  if (!conversions_) return true;
  const auto reason = conversions_->WhyRefused(box.board, box.channel, box.field, box.control->text());
  if (!reason) return true;
  // First, or the box that was to follow would stand marked behind the message.
  box.control->setFocus();
  box.control->selectAll();
  ShowMessage(*reason, FieldError);
  return false;
}

bool BoardsPanel::MayLeave() {
  return std::ranges::all_of(BoxesInUse(), [this](const PlacedBox& box) { return Accepts(box); });
}

// The conversions of a board that has gone must not reach the one in its place, and of the same kind nobody
// can tell the two apart: only what the user has changed goes to it.
bool BoardsPanel::StaysAfter(Identified news) {
  for (const auto& [board, channel, field, control] : BoxesInUse())
    if (control->text() != conversions_->FirstTexts()[board][channel][field])
      unsent_.append({control, control->text()});
  conversions_.reset();
  ShowChanges(this, shown_, NoBoards());
  if (news == Identified::Replaced && !std::exchange(unsent_, {}).isEmpty()) {
    PostMessageBox(QString("Controller %1 has been replaced. The conversions that you changed were not sent.")
                       .arg(unit_),
                   "GP Boards Detail");
  }
  return false;
}

void BoardsPanel::Leave(Departure why, Address unit) {
  if (why != Departure::SameAgain && !std::exchange(unsent_, {}).isEmpty()) SayConversionsNotSent(unit);
  answerWatch_.SetEnabled(false);
  if (unit_) Withdraw(High, BoardDataQuestion(std::exchange(unit_, 0)));
  if (!conversions_) return;
  const auto [changed, refused] = conversions_->ChangesIn(Texts());
  conversions_.reset();
  ShowChanges(this, shown_, NoBoards());
  const OrvaDevice owner = owner_;
  if (!changed.isEmpty()) SendGPConversions(owner, changed, why);
  if (refused) SayRefused(owner.unit, why);
}

// Screen and report then agree.
bool BoardsPanel::PrintReport() {
  UpdateGPBoards();
  return PrintOrSay(BoardsReport(ReportFor::Printer, unit_, *shown_));
}

bool BoardsPanel::SaveReport() {
  UpdateGPBoards();
  return SaveReportAs(BoardsReport(ReportFor::File, unit_, *shown_), ReportDialogTitle, ReportFolder,
                      SavedAtText("%1"));
}
