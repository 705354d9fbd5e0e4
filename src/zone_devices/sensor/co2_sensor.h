// The CO2 sensor inside a comfort sensor. It is told what to do or to say, and its answer is fetched a moment
// later. An answer doesn't tell what it answers, so only the last request is ever fetched.
#pragma once

#include <QObject>

#include "bus/line/receipt.h"
#include "core/zone_contact.h"
#include "platform/timer.h"

class CO2Sensor : public QObject {
  Q_OBJECT

 public:
  enum class Item { Status = 0, Reading = 3, Version = 13, Elevation = 15, SpanGas = 16 };
  enum class Calibration { Zero = 151, Span = 154 };

  explicit CO2Sensor(const ZoneContact& sensor);

  bool CanBeCalibrated() const;
  int PolledPpm() const;  // what the comfort sensor's last status said

  // Nobody polls a lone sensor: its last status would be as old as the connection. True when it was asked.
  bool AskStatusUnlessPolled();

  // Each of these gives up the answer that is still awaited.
  void Ask(Item item);
  void Write(Item item, quint16 value);
  void Start(Calibration calibration);
  void SetBackgroundCalibration(int setting);  // 1 on, 2 off, 3 reset and on
  void Forget();

 signals:
  void Answered(CO2Sensor::Item item, const QByteArray& data);

 private:
  void Request(std::initializer_list<int> bytes);
  void Fetch();
  void OnAnswer(Address unit, int zone, const QByteArray& data);

  const ZoneContact sensor_;
  std::optional<Item> awaited_;
  Receipt request_, fetch_;
  Timer untilFetch_;
};

int CO2Number(const QByteArray& answer);
QString CO2StatusText(const QByteArray& answer);  // empty for a status that has no name
QString CO2VersionText(const QByteArray& answer);
QString CO2DateText(const QByteArray& answer);

// What was typed for an elevation or a span gas; nothing unless it is a whole number from 0 to 65535.
std::optional<quint16> CO2Entry(const QString& text);
