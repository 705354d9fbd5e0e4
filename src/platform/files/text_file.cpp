#include "platform/files/text_file.h"

#include <QFile>
#include <QSaveFile>
#include <array>

namespace {

// What the bytes 0x80 to 0x9F stand for. The five without a letter stand for themselves, so that a file which
// holds them is written back as it was.
constexpr std::array<char16_t, 32> HighControls = {
    0x20AC, 0x0081, 0x201A, 0x0192, 0x201E, 0x2026, 0x2020, 0x2021, 0x02C6, 0x2030, 0x0160,
    0x2039, 0x0152, 0x008D, 0x017D, 0x008F, 0x0090, 0x2018, 0x2019, 0x201C, 0x201D, 0x2022,
    0x2013, 0x2014, 0x02DC, 0x2122, 0x0161, 0x203A, 0x0153, 0x009D, 0x017E, 0x0178};

char EncodeCharacter(QChar character) {
  const char16_t code = character.unicode();
  if (code < 0x80 || (code >= 0xA0 && code <= 0xFF)) return static_cast<char>(code);
  const auto found = std::find(HighControls.begin(), HighControls.end(), code);
  return found != HighControls.end() ? static_cast<char>(0x80 + (found - HighControls.begin())) : '?';
}

}  // namespace

QByteArray EncodeText(const QString& text) {
  QByteArray bytes;
  bytes.reserve(text.size());
  for (qsizetype i = 0; i < text.size(); ++i) {
    if (text[i] == '\n' && (i == 0 || text[i - 1] != '\r')) bytes += '\r';
    if (!text[i].isLowSurrogate()) bytes += EncodeCharacter(text[i]);
  }
  return bytes;
}

QString DecodeText(const QByteArray& bytes) {
  QString text = QString::fromLatin1(bytes);
  for (QChar& character : text) {
    const char16_t code = character.unicode();
    if (code >= 0x80 && code < 0xA0) character = QChar(HighControls[code - 0x80]);
  }
  return text.replace("\r\n", "\n");
}

std::optional<QString> ReadTextFile(const QString& path) {
  QFile file(path);
  if (path.isEmpty() || !file.open(QIODevice::ReadOnly)) return std::nullopt;
  return DecodeText(file.readAll());
}

bool WriteTextFile(const QString& path, const QString& text) { return WriteFile(path, EncodeText(text)); }

bool WriteFile(const QString& path, const QByteArray& bytes) {
  QSaveFile file(path);
  // The commit flushes too, but doesn't notice when that fails.
  return !path.isEmpty() && file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() &&
         file.flush() && file.commit();
}

void RecordReader::SkipBlanks() {
  while (position_ < text_.size() && (text_[position_] == ' ' || text_[position_] == '\t')) ++position_;
}

bool RecordReader::AtEnd() {
  qsizetype next = position_;
  while (next < text_.size() && text_[next].isSpace()) ++next;
  return next >= text_.size();
}

QString RecordReader::Next() {
  SkipBlanks();
  quoted_ = position_ < text_.size() && text_[position_] == '"';
  QString value;
  if (quoted_) {
    const qsizetype end = text_.indexOf('"', position_ + 1);
    value = text_.mid(position_ + 1, end < 0 ? -1 : end - position_ - 1);
    position_ = end < 0 ? text_.size() : end + 1;
  }
  qsizetype end = position_;
  while (end < text_.size() && text_[end] != ',' && text_[end] != '\n') ++end;
  if (!quoted_) value = text_.mid(position_, end - position_).trimmed();
  position_ = end + 1;
  return value;
}

int RecordReader::NextNumber() { return Next().toInt(); }

void RecordWriter::Separate() {
  if (lineBegun_) text_ += ',';
  lineBegun_ = true;
}

RecordWriter& RecordWriter::operator<<(const QString& text) {
  Separate();
  text_ += '"' + QString(text).remove('"') + '"';
  return *this;
}

RecordWriter& RecordWriter::operator<<(int number) {
  Separate();
  text_ += QString::number(number);
  return *this;
}

void RecordWriter::EndLine() {
  text_ += '\n';
  lineBegun_ = false;
}
