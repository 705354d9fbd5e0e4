// The "CO2 Calibration" tab: readings, elevation, and the steps of a zero and of a span calibration.
#pragma once

#include <QGroupBox>
#include <QLineEdit>
#include <QPushButton>

#include "platform/controls/control_array.h"
#include "platform/controls/label.h"
#include "platform/controls/option_button.h"
#include "zone_devices/sensor/co2_sensor.h"

class CO2Page : public QWidget {
 public:
  CO2Page(const ZoneContact& sensor, bool zeroInMiddle);

  bool IsAvailable() const { return sensor_.CanBeCalibrated(); }
  void Enter();
  void Leave() { sensor_.Forget(); }

 private:
  using Item = CO2Sensor::Item;
  enum Readout {
    Polled,
    Measured,
    Elevation,
    BeforeSpan,
    SpanGas,
    AfterSpan,
    BeforeZero,
    AfterZero,
    Date,
    Version
  };
  enum FrameIndex { ReadingsFrame, ElevationFrame, SpanFrame, ZeroFrame, VersionFrame, BackgroundFrame };

  // co2_layout.cpp
  QWidget* MakeReadings();
  QWidget* MakeZeroFrame();
  QWidget* MakeSpanFrame();
  QGroupBox* MakeFrame(FrameIndex index, const QString& caption, const QList<QWidget*>& rows);
  QWidget* MakeReadout(Readout index, const QString& title);
  QWidget* MakeStatusCheck(int button, Readout index);
  QPushButton* MakeButton(int index, const QString& caption, const std::function<void()>& clicked);

  // co2_page.cpp
  void ReadCO2();
  void CheckStatus();
  void Calibrate(CO2Sensor::Calibration calibration);
  void WriteEntry(Item item, const QLineEdit& box, const QString& wanted);
  void WriteBackgroundCalibration();
  void Proceed(const QString& calibration, const QList<QWidget*>& next);
  void ShowAnswer(Item item, const QByteArray& answer);
  void ShowPolled();
  bool AwaitsPolled() const { return lblDZSCO2_[Polled].text().isEmpty(); }
  void ShowStatus(const QString& text);

  CO2Sensor sensor_;
  ControlArray<QGroupBox> fraDZSCO2_{"fraDZSCO2"};
  ControlArray<QPushButton> cmdDZSCO2_{"cmdDZSCO2"};
  ControlArray<Label> lblDZSCO2_{"lblDZSCO2"};
  ControlArray<OptionButton> optABC_{"optABC"};
  QLineEdit* const txtCO2Elevation_;
  QLineEdit* const txtSpanCO2_;
};
