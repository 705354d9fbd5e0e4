#include "alarms/alarm_texts.h"

#include "core/device_types.h"
#include "platform/files/program_files.h"
#include "platform/files/text_file.h"

namespace {

struct AlarmFile {
  const char* name;
  int rows;  // what stands behind them has no alarm to explain
  bool inOrderOfCodes;
};
constexpr AlarmFile RooftopFile{"AlarmDatabase/ErrorCodes.dat", 127, true};
constexpr AlarmFile NTCFile{"AlarmDatabase/NTCErrorCodes.dat", 101, false};
constexpr AlarmFile BCFile{"AlarmDatabase/BCErrorCodes.dat", 51, false};

const AlarmFile& FileOf(int deviceType) {
  if (deviceType == NTCType) return NTCFile;
  return deviceType == BCType ? BCFile : RooftopFile;
}

}  // namespace

std::optional<AlarmText> FindAlarmText(int deviceType, int code) {
  const AlarmFile& file = FileOf(deviceType);
  RecordReader records(ReadTextFile(FileToRead(file.name)).value_or(QString()));
  for (int row = 0; row < file.rows && !records.AtEnd(); ++row) {
    const QString rowCode = records.Next();
    const bool isCode = !records.LastWasQuoted() && rowCode.toInt() == code;
    const QString problem = records.Next();
    const QString action = records.Next();
    if (file.inOrderOfCodes ? row == code - 1 : isCode) return AlarmText{problem, action};
  }
  return std::nullopt;
}

bool AlarmTextsAreSamples(int deviceType) {
  const char* name = FileOf(deviceType).name;
  const std::optional<QString> inUse = ReadTextFile(FileToRead(name));
  return inUse && inUse == ReadTextFile(ProgramFolder() + '/' + name);
}
