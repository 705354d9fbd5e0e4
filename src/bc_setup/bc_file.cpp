#include "bc_setup/bc_file.h"

#include <QRegularExpression>

#include "platform/files/text_file.h"

namespace {

constexpr int WidthOfByte = 3;

std::optional<QByteArray> ReadBlock(const QString& line) {
  static const QRegularExpression digits(QRegularExpression::anchoredPattern("[0-9A-Fa-f]+ *"));
  QByteArray bytes;
  for (int i = 0; i < ParametersInBlock; ++i) {
    const QString group = line.mid(WidthOfByte * i, WidthOfByte);
    const int value = group.toInt(nullptr, 16);
    if (!digits.match(group).hasMatch() || value > 0xFF) return {};
    bytes += static_cast<char>(value);
  }
  return bytes;
}

}  // namespace

QString BCFileText(const BCConfig& config) {
  RecordWriter writer;
  for (int number = 0; number < BC::Blocks; ++number) {
    writer << QString::fromLatin1(config.Block(number).toHex(' ').toUpper() + ' ');
    writer.EndLine();
  }
  return writer.Text();
}

std::optional<BCConfig> ReadBCFile(const QString& text) {
  // In a file that is cut short inside its last byte, this line end takes the place of the lost digit.
  RecordReader reader(text + '\n');
  BCConfig config;
  for (int number = 0; number < BC::Blocks; ++number) {
    const std::optional<QByteArray> bytes = ReadBlock(reader.Next());
    if (!bytes) return {};
    config.SetBlock(number, *bytes);
  }
  return config.IsInRange() ? std::optional(config) : std::nullopt;
}
