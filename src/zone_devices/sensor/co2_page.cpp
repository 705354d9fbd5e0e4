#include "zone_devices/sensor/co2_page.h"

#include "platform/message_box.h"

namespace {

const QString Title = "Comfort Sensor CO2 Calibration";

}  // namespace

void CO2Page::Enter() {
  for (const auto& [index, readout] : lblDZSCO2_) readout->clear();
  txtCO2Elevation_->clear();
  txtSpanCO2_->clear();
  ShowPolled();
  sensor_.Ask(Item::Version);
}

void CO2Page::ReadCO2() {
  if (sensor_.AskStatusUnlessPolled()) lblDZSCO2_[Polled].clear();
  sensor_.Ask(Item::Reading);
}

// Here and at the start of a calibration, an old "Normal" would read as "calibration is completed".
void CO2Page::CheckStatus() {
  ShowStatus({});
  sensor_.Ask(Item::Status);
}

void CO2Page::Calibrate(CO2Sensor::Calibration calibration) {
  ShowStatus({});
  sensor_.Start(calibration);
}

void CO2Page::WriteEntry(Item item, const QLineEdit& box, const QString& wanted) {
  if (const std::optional<quint16> value = CO2Entry(box.text())) return sensor_.Write(item, *value);
  ShowMessage("You need to enter " + wanted + '.', Title);
}

void CO2Page::WriteBackgroundCalibration() {
  int setting = 0;
  for (const auto& [index, option] : optABC_)
    if (option->isChecked()) setting = index + 1;
  sensor_.SetBackgroundCalibration(setting);
}

void CO2Page::Proceed(const QString& calibration, const QList<QWidget*>& next) {
  ShowMessage(
      "Please be sure you follow the steps carefully when you do the " + calibration + " calibration.",
      Title);
  for (QWidget* control : next) control->show();
}

void CO2Page::ShowAnswer(Item item, const QByteArray& answer) {
  const QString number = QString::number(CO2Number(answer));
  switch (item) {
    case Item::Reading:
      if (!AwaitsPolled()) ShowPolled();
      return lblDZSCO2_[Measured].setText(number + "ppm");
    case Item::Elevation:
      return lblDZSCO2_[Elevation].setText(number + "ft");
    case Item::SpanGas:
      return lblDZSCO2_[SpanGas].setText(number + "ppm");
    case Item::Status:
      return ShowStatus(CO2StatusText(answer));
    case Item::Version:
      lblDZSCO2_[Date].setText(CO2DateText(answer));
      return lblDZSCO2_[Version].setText(CO2VersionText(answer));
  }
}

void CO2Page::ShowPolled() { lblDZSCO2_[Polled].setText(QString("%1ppm").arg(sensor_.PolledPpm())); }

void CO2Page::ShowStatus(const QString& text) {
  for (const Readout readout : {BeforeZero, AfterZero, BeforeSpan, AfterSpan})
    lblDZSCO2_[readout].setText(text);
}
