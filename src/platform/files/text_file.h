// Text files as they are exchanged with other PCs: Windows-1252 with CR LF line ends, on every system.
#pragma once

#include <QString>
#include <QStringList>
#include <optional>

// Lines end with "\n" inside the program. What does not fit into Windows-1252 becomes "?".
QByteArray EncodeText(const QString& text);
QString DecodeText(const QByteArray& bytes);
inline QString AsStored(const QString& text) { return DecodeText(EncodeText(text)); }

std::optional<QString> ReadTextFile(const QString& path);
// Replaces the file whole or not at all; false when it could not be written.
bool WriteTextFile(const QString& path, const QString& text);
bool WriteFile(const QString& path, const QByteArray& bytes);

// Reads comma-separated values one by one, from line to line: numbers as they stand, texts in quotes, which
// may hold commas and line ends.
class RecordReader {
 public:
  explicit RecordReader(QString text) : text_(std::move(text)) {}
  bool AtEnd();
  QString Next();    // the empty text behind the end
  int NextNumber();  // 0 for what is no number
  bool LastWasQuoted() const { return quoted_; }

 private:
  void SkipBlanks();
  QString text_;
  qsizetype position_ = 0;
  bool quoted_ = false;
};

// Writes lines of comma-separated values; texts get quotes, and lose those that they hold.
class RecordWriter {
 public:
  RecordWriter& operator<<(const QString& text);
  RecordWriter& operator<<(int number);
  void EndLine();
  const QString& Text() const { return text_; }

 private:
  void Separate();
  QString text_;
  bool lineBegun_ = false;
};
