#include "orva/files/orva_file.h"

#include <span>
#include "core/device_types.h"
#include "core/orva_blocks.h"
#include "core/unit_zones.h"
#include "platform/files/text_file.h"

namespace {

struct Setting {
  OrvaNumber number;
  quint8 raw;
};
constexpr Setting ExportSettings[] = {{{4, 27}, 136}, {{6, 27}, 2}, {{7, 26}, 128}};
constexpr Setting ImportSettings[] = {{{4, 27}, 126}, {{6, 27}, 2}, {{6, 26}, 128}};
const QString ExportedVersion = "6.02";

void Apply(std::span<const Setting> settings, WorkingSet& set) {
  for (const Setting& setting : settings) set.SetRaw(setting.number, setting.raw);
}

// Block 0 came later than the others, and stands before the last one.
QList<int> BlocksInFile(const OrvaDevice& device) {
  QList<int> blocks = device.Blocks();
  if (blocks.removeOne(0)) blocks.insert(blocks.size() - 1, 0);
  return blocks;
}

// Stands in for the block that an early controller never shows, when it hasn't come.
QByteArray AbsentBlock() { return QByteArray(ParametersInBlock, 0); }

QString FamilyCode(const OrvaDevice& device) {
  return device.IsController() ? GetUnitTypeCode(device.type, device.unit) : QString();
}

QString Quoted(QString text) {
  text.removeIf([](QChar c) { return c == '"' || c.category() == QChar::Other_Control; });
  return '"' + text + '"';
}

QString FileText(const WorkingSet& set, const QDateTime& savedAt, const QString& versionLine) {
  const OrvaDevice& owner = set.Owner();
  const QStringList head{savedAt.toString("#yyyy-MM-dd#,\"hh:mm:ss\""), Quoted(OrvaTypeText(owner)),
                         Quoted(FamilyCode(owner)), versionLine};
  RecordWriter lines;
  for (const int block : BlocksInFile(owner)) {
    const QByteArray bytes = set.Holds(block) ? set.Block(block) : AbsentBlock();
    for (int byte = 0; byte < bytes.size(); ++byte) {
      lines << OrvaNumberText(OrvaNumber::OfByte(block, byte)) << ByteAt(bytes, byte);
      lines.EndLine();
    }
  }
  return head.join('\n') + '\n' + lines.Text();
}

struct FileHead {
  QString type, family, version;
};

std::optional<FileHead> ReadHead(RecordReader& reader) {
  reader.Next();  // the date
  reader.Next();  // the time
  FileHead head{reader.Next(), reader.Next(), {}};
  if (reader.AtEnd()) return std::nullopt;
  head.version = reader.Next();
  return head;
}

OrvaFileReading CheckHead(const FileHead& head, const OrvaDevice& device, FileConversion conversion) {
  const QString kind = device.kind == OrvaDevice::Sensor ? head.type.left(2) : head.type;
  if (device.kind == OrvaDevice::None || kind != OrvaKindText(device.kind))
    return {OrvaFileReading::OtherKind};
  if (device.kind == OrvaDevice::Rooftop && head.family != FamilyCode(device))
    return {OrvaFileReading::OtherFamily, head.family};
  const bool anyVersion = conversion == FileConversion::ToR58 || !device.IsController();
  return {anyVersion || device.FitsVersion(head.version) ? OrvaFileReading::Good
                                                         : OrvaFileReading::OtherVersion};
}

// Says what is wrong with the block; nothing when it is good. The bytes count by their order. Their numbers
// are for people, but only they tell where a zone link's first set ends.
QString ReadBlock(RecordReader& reader, int block, qsizetype length, QByteArray& bytes) {
  const QString firstOfTimeClock = OrvaNumberText({TimeClockBlock, 1});
  for (int byte = 0; byte < length; ++byte) {
    const QString number = OrvaNumberText(OrvaNumber::OfByte(block, byte));
    const QString numberInFile = reader.Next();
    if (reader.AtEnd()) return "The file ends before parameter " + number + '.';
    if (number == firstOfTimeClock && numberInFile != number)
      return "The file is of a zone link with another number of parameters.";
    bool isNumber = false;
    const int raw = reader.Next().toInt(&isNumber);
    if (!isNumber || raw < 0 || raw > 255) return "Parameter " + number + " is not a number from 0 to 255.";
    bytes += static_cast<char>(raw);
  }
  return {};
}

}  // namespace

QString OrvaKindText(OrvaDevice::Kind kind) {
  if (kind == OrvaDevice::Rooftop) return "VRX";
  if (kind == OrvaDevice::Thermostat) return "NTC";
  return kind == OrvaDevice::ZoneLink ? "ZL" : "CS";
}

QString OrvaTypeText(const OrvaDevice& device) {
  const bool zoning = device.kind == OrvaDevice::Sensor && RunsZoning(device.unit, device.zoneSlot);
  return zoning ? "CSZ" : OrvaKindText(device.kind);
}

QString OrvaFileText(const WorkingSet& set, const QDateTime& savedAt) {
  return FileText(set, savedAt, Quoted(set.Owner().version));
}

QString ConvertedOrvaFileText(WorkingSet set, const QDateTime& savedAt) {
  Apply(ExportSettings, set);
  return FileText(set, savedAt, ExportedVersion);
}

OrvaFileReading ReadOrvaFile(const QString& text, const WorkingSet& shown, FileConversion conversion) {
  // A last line without its end may have lost digits too.
  RecordReader reader(text.left(text.lastIndexOf('\n') + 1));
  const std::optional<FileHead> head = ReadHead(reader);
  if (!head) return {OrvaFileReading::Damaged, "The file ends before its first parameter."};
  const OrvaDevice& owner = shown.Owner();
  OrvaFileReading reading = CheckHead(*head, owner, conversion);
  if (reading.verdict != OrvaFileReading::Good) return reading;

  reading.set = shown;
  for (const int block : BlocksInFile(owner)) {
    QByteArray bytes;
    const qsizetype length = IsZoneDeviceBlock(block) ? shown.Block(block).size() : ParametersInBlock;
    const QString damage = ReadBlock(reader, block, length, bytes);
    if (!damage.isEmpty()) return {OrvaFileReading::Damaged, damage};
    if (owner.Shows(block) || bytes != AbsentBlock()) reading.set.SetBlock(block, bytes);
  }
  if (conversion == FileConversion::ToR58) Apply(ImportSettings, reading.set);
  return reading;
}
