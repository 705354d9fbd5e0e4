#include "orva/values/orva_tables.h"

#include <cmath>

#include "core/orva_blocks.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"
#include "platform/message_box.h"

namespace {

using Blocks = std::map<int, QList<OrvaRow>>;

QString FileName(int block, const QString& key) {
  const QString stem = block == SensorBlock       ? "DZS"
                       : block == ZoneLinkBlock   ? "ZL"
                       : block == TimeClockBlock  ? "ZLTC"
                       : IsThermostatBlock(block) ? "NTC_Block" + QString::number(block - BlockA1 + 1)
                                                  : "ORVA_Block" + QString::number(block);
  return "ORVADatabase/" + stem + '_' + key + ".dat";
}

// False for a record that is cut short or has a text in the place of a number.
bool ReadRecord(RecordReader& reader, OrvaRow& row) {
  bool sound = true;
  const auto number = [&] {
    const QString text = reader.Next();
    bool isNumber = false;
    const double value = text.toDouble(&isNumber);
    if (!text.isEmpty() && !(isNumber && std::isfinite(value))) sound = false;
    return value;
  };
  row.ParamNumber = reader.Next();
  row.ParamName = reader.Next();
  row.MinValue = number();
  row.DefaultValue = number();
  row.MaxValue = number();
  row.Factor1 = number();
  row.Factor2 = number();
  row.TypeCode = reader.Next();
  row.MinCount = number();
  row.MaxCount = number();
  if (reader.AtEnd()) return false;
  row.Units = reader.Next();
  row.Description = reader.Next();
  return sound;
}

QList<OrvaRow> UnusedRows(int block) {
  QList<OrvaRow> rows(IsZoneDeviceBlock(block) ? ZoneParameters::size() : ParametersInBlock);
  for (int byte = 0; byte < rows.size(); ++byte) rows[byte].place = OrvaNumber::OfByte(block, byte);
  return rows;
}

// Nothing is taken from a damaged file: its rows may have slipped, and would describe the wrong bytes.
QList<OrvaRow> ReadTable(int block, const QString& key) {
  QList<OrvaRow> rows = UnusedRows(block);
  RecordReader reader(ReadTextFile(FileToRead(FileName(block, key))).value_or(QString()));
  for (OrvaRow& row : rows) {
    if (reader.AtEnd()) break;
    if (!ReadRecord(reader, row)) return UnusedRows(block);
  }
  return rows;
}

// The blocks whose files must be there for the version to count as known.
QList<int> TestedBlocks(const OrvaDevice& device) {
  if (device.kind == OrvaDevice::Rooftop) return {6};
  return device.kind == OrvaDevice::Thermostat ? QList<int>{BlockA1} : device.Blocks();
}

// The three families of rooftop controllers share their tables, so these hold all heating blocks.
Blocks ReadTables(const OrvaDevice& device, const QString& key) {
  QList<int> wanted = device.Blocks();
  wanted.removeIf([&](int block) { return !device.Shows(block); });
  if (device.kind == OrvaDevice::Rooftop) wanted << 1 << 2 << 3;
  Blocks blocks;
  for (const int block : wanted)
    if (!blocks.contains(block)) blocks[block] = ReadTable(block, key);
  return blocks;
}

// That files are missing isn't kept: the user is told so, and may bring them.
const Blocks* LoadORVADatabase(const OrvaDevice& device) {
  static std::map<std::pair<OrvaDevice::Kind, QString>, Blocks> kept;
  const QString key = device.ControllerVersionKey();
  if (key.isEmpty()) return nullptr;
  if (const auto found = kept.find({device.kind, key}); found != kept.end()) return &found->second;
  for (const int block : TestedBlocks(device))
    if (FileToRead(FileName(block, key)).isEmpty()) return nullptr;
  return &(kept[{device.kind, key}] = ReadTables(device, key));
}

}  // namespace

OrvaTables::OrvaTables(const OrvaDevice& device) : blocks_(LoadORVADatabase(device)) {}

const QList<OrvaRow>& OrvaTables::Rows(int block) const {
  static const QList<OrvaRow> none;
  return blocks_ && blocks_->contains(block) ? blocks_->at(block) : none;
}

const OrvaRow& OrvaTables::Row(OrvaNumber number) const {
  static const OrvaRow unused;
  const QList<OrvaRow>& rows = Rows(number.block);
  return number.Byte() >= 0 && number.Byte() < rows.size() ? rows[number.Byte()] : unused;
}

void ReportMissingTables(const OrvaDevice& device) {
  const bool versionKnown = !device.IsController() || !device.version.trimmed().isEmpty();
  if (!versionKnown || OrvaTables(device).Exist()) return;
  const QString name = device.kind == OrvaDevice::Thermostat ? "NTC"
                       : device.kind == OrvaDevice::Sensor   ? "DZS"
                       : device.kind == OrvaDevice::ZoneLink ? "ZL"
                                                             : "VRX";
  PostMessageBox("This " + name + " has a newer version of ORVA. A new set of ORVA files are needed.");
}
