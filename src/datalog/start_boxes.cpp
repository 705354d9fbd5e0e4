#include "datalog/start_boxes.h"

#include <QGridLayout>

#include "platform/clock.h"
#include "platform/controls/control.h"

namespace {

QStringList TwoDigits(int first, int last) {
  QStringList numbers;
  for (int number = first; number <= last; ++number) numbers.append(QString::asprintf("%02d", number));
  return numbers;
}

ComboBox* Choice(const QString& name, const QStringList& lines) {
  auto* box = Named(name, new ComboBox);
  box->SetLines(lines);
  box->setCurrentIndex(0);
  return box;
}

}  // namespace

StartBoxes::StartBoxes()
    : QGroupBox("Starting Date/Time"),
      cboHour_(Choice("cboHour", TwoDigits(1, 12))),
      cboMinute_(Choice("cboMinute", TwoDigits(0, 59))),
      cboAMPM_(Choice("cboAMPM", {"AM", "PM"})),
      chkPCTime_(Named("chkPCTime", new QCheckBox("Use current PC time && Date"))),
      Cal_(Named("Cal", new QCalendarWidget)),
      lblStartTime_(Named("lblStartTime", new Label("Time"))),
      LblStartDate_(Named("LblStartDate", new Label("Date"))) {
  Cal_->setVerticalHeaderFormat(QCalendarWidget::NoVerticalHeader);
  Cal_->setSelectedDate(Clock::Today().date());

  auto* start = new QGroupBox("Start");
  auto* said = new QVBoxLayout(start);
  said->addWidget(lblStartTime_);
  said->addWidget(LblStartDate_);

  auto* places = new QGridLayout(this);
  places->addWidget(chkPCTime_, 0, 0, 1, 3);
  places->addWidget(cboHour_, 1, 0);
  places->addWidget(cboMinute_, 1, 1);
  places->addWidget(cboAMPM_, 1, 2);
  places->addWidget(start, 3, 0, 1, 3);
  places->addWidget(Cal_, 0, 3, 4, 1);
  places->setRowStretch(2, 1);
  places->setColumnStretch(3, 1);

  connect(chkPCTime_, &QCheckBox::toggled, this, &StartBoxes::Refresh);
}

QTime StartBoxes::ChosenTime() const {
  return {(cboHour_->currentIndex() + 1) % 12 + 12 * cboAMPM_->currentIndex(), cboMinute_->currentIndex()};
}

std::optional<Moment> StartBoxes::Start() const {
  if (chkPCTime_->isChecked()) return std::nullopt;
  return QDateTime(Cal_->selectedDate(), ChosenTime()).toSecsSinceEpoch();
}

void StartBoxes::Refresh() {
  const bool atOnce = chkPCTime_->isChecked();
  for (QWidget* box : QList<QWidget*>{cboHour_, cboMinute_, cboAMPM_, Cal_}) box->setEnabled(!atOnce);
  const QDateTime now = Clock::Today();
  const QTime time = atOnce ? now.time() : ChosenTime();
  cboHour_->setCurrentIndex((time.hour() + 11) % 12);
  cboMinute_->setCurrentIndex(time.minute());
  cboAMPM_->setCurrentIndex(time.hour() / 12);
  lblStartTime_->setText(QLocale::c().toString(time, "hh:mm:ss AP"));
  LblStartDate_->setText(QLocale::c().toString(atOnce ? now.date() : Cal_->selectedDate(), "MM/dd/yyyy"));
}
