#include "zone_devices/sensor/co2_sensor.h"

#include "bus/bus_events.h"
#include "bus/zone_commands.h"
#include "core/shared_state.h"
#include "core/text_helpers.h"
#include "core/zone_tables.h"

namespace {

enum Operation { ReadItem = 2, WriteItem = 3, TellStatus = 182, BackgroundCalibration = 183 };
constexpr int TimeForNumber = 500, TimeForText = 1000;

// Of the first byte of the comfort sensor's status.
constexpr int CalibrationMask = 0xCE, CalibrationPossible = 0x80;

constexpr CodeText StatusBits[] = {{0x01, "Error"}, {0x02, "Warmup"}, {0x04, "Calibration"}, {0x08, "Idle"}};
constexpr int LettersBeforeDate = 5;

Frame FetchFrom(const ZoneContact& sensor) {
  return FrameFor(sensor, GroupZoneDevice, ZoneDevice::AskRegister);
}

}  // namespace

CO2Sensor::CO2Sensor(const ZoneContact& sensor)
    : sensor_(sensor), untilFetch_(TimeForNumber, [this] { Fetch(); }) {
  connect(&OnBus(), &BusEvents::RegisterArrived, this, &CO2Sensor::OnAnswer);
}

bool CO2Sensor::CanBeCalibrated() const {
  return (GetZoneStatusByte0(sensor_.unit, sensor_.slot) & CalibrationMask) == CalibrationPossible;
}

int CO2Sensor::PolledPpm() const { return 10 * GetZoneCO2(sensor_.unit, sensor_.slot); }

bool CO2Sensor::AskStatusUnlessPolled() {
  if (SingleSensorMode) SendFrame(High, StatusQuestion(sensor_));
  return SingleSensorMode;
}

void CO2Sensor::Ask(Item item) {
  item == Item::Status ? Request({TellStatus}) : Request({ReadItem, static_cast<int>(item)});
  awaited_ = item;
  untilFetch_.SetInterval(item == Item::Version ? TimeForText : TimeForNumber);
  untilFetch_.Restart();
}

void CO2Sensor::Write(Item item, quint16 value) {
  Request({WriteItem, static_cast<int>(item), value % 256, value / 256});
}

void CO2Sensor::Start(Calibration calibration) { Request({static_cast<int>(calibration)}); }

void CO2Sensor::SetBackgroundCalibration(int setting) { Request({BackgroundCalibration, setting}); }

void CO2Sensor::Forget() {
  if (fetch_.Waits()) Withdraw(High, FetchFrom(sensor_));
  fetch_ = {};
  awaited_.reset();
  untilFetch_.SetEnabled(false);
}

void CO2Sensor::Request(std::initializer_list<int> bytes) {
  Forget();
  QByteArray data;
  for (const int byte : bytes) data += static_cast<char>(byte);
  request_ = SendFrame(High, FrameFor(sensor_, GroupZoneDevice, ZoneDevice::ChooseRegister, data));
}

// Runs until the fetch has left: as a question it can be dropped from the queue.
void CO2Sensor::Fetch() {
  if (request_.Dropped()) return Forget();
  if (request_.Left() && fetch_.Dropped()) fetch_ = SendFrame(High, FetchFrom(sensor_));
  if (fetch_.Left()) untilFetch_.SetEnabled(false);
}

void CO2Sensor::OnAnswer(Address unit, int zone, const QByteArray& data) {
  if (!awaited_ || !fetch_.Left() || unit != sensor_.unit || zone != sensor_.slot + 1) return;
  if (data.isEmpty()) {  // it isn't ready; as a status this would read "Normal"
    fetch_ = {};
    untilFetch_.SetInterval(TimeForText);
    return untilFetch_.Restart();
  }
  const Item item = *awaited_;
  Forget();
  emit Answered(item, data);
}

int CO2Number(const QByteArray& answer) {
  return static_cast<qint16>(256 * ByteAt(answer, 0) + ByteAt(answer, 1));
}

QString CO2StatusText(const QByteArray& answer) {
  const int status = ByteAt(answer, 0);
  for (const CodeText& bit : StatusBits)
    if (status & bit.code) return bit.text;
  return status == 0 ? "Normal" : "";
}

// The last character comes first.
QString CO2VersionText(const QByteArray& answer) {
  QString text = QString::fromLatin1(answer);
  std::ranges::reverse(text);
  return text;
}

QString CO2DateText(const QByteArray& answer) { return CO2VersionText(answer).mid(LettersBeforeDate); }

std::optional<quint16> CO2Entry(const QString& text) {
  bool fits = false;
  const quint16 value = text.toUShort(&fits);
  return fits ? std::optional(value) : std::nullopt;
}
