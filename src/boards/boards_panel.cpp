#include "boards/boards_panel.h"

#include <QHBoxLayout>
#include <algorithm>

#include "boards/boards_report.h"
#include "boards/boards_screen.h"
#include "bus/bus_events.h"
#include "bus/download.h"
#include "bus/left_undone.h"
#include "bus/line/send.h"
#include "bus/roll_call.h"
#include "core/device_types.h"
#include "core/unit_tables.h"
#include "equipment/no_answer.h"
#include "orva/upload/upload_targets.h"
#include "platform/clock.h"
#include "platform/message_box.h"
#include "platform/window.h"

namespace {

constexpr int TimeToAnswer = 3000, MostTries = 3;
const QString FieldError = "Field Error";

Frame BoardDataQuestion(Address unit) {
  return Question(unit, GroupStatusRequest, StatusRequest::AskBoardData);
}

void SayNotSent(Address unit) {
  SayLeftUndone(QString("The changed conversions could not be sent to controller %1.").arg(unit),
                "GP Boards Detail");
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
  UpdateGPBoards();
  emit Said("GP Boards Detail.");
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

// The conversions may be those of the board before, and must not reach the one in its place.
bool BoardsPanel::StaysAfter(Identified) {
  if (conversions_ && Texts() != conversions_->FirstTexts()) SayNotSent(unit_);
  conversions_.reset();
  return false;
}

void BoardsPanel::Leave(Departure why, Address) {
  answerWatch_.SetEnabled(false);
  if (unit_) Withdraw(High, BoardDataQuestion(std::exchange(unit_, 0)));
  ShowChanges(this, shown_, NoBoards());
  if (!conversions_) return;
  const auto [changed, refused] = conversions_->ChangesIn(Texts());
  const bool sent = changed.isEmpty() || (why < Departure::ProgramEnd && SendGPConversions(changed));
  if (!std::exchange(conversions_, {})) return;  // the program ended inside that wait, and all was said
  if (!sent) SayNotSent(owner_.unit);
  if (refused) {
    const QString text =
        "A conversion of controller %1 was not valid. That input keeps the conversion that it had.";
    SayLeftUndone(text.arg(owner_.unit), FieldError);
  }
}

// Only to the controller that they were read from.
bool BoardsPanel::SendGPConversions(const QByteArray& changed) {
  const Address unit = owner_.unit;
  return AskWhoItIs(unit) == RollCall::Answered && !IsReplaced(owner_) &&
         SendBusMessage(High, unit, GroupStatusRequest, StatusRequest::SetConversions, changed)
             .WaitUntilLeft();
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
