#include "bus/line/frame_log.h"

#include <QFile>

#include "platform/files/program_files.h"

namespace {

constexpr int BytesInLine = 20;

// Stays open, since opening a file for every frame would cost more than the frame.
QFile& LogFile() {
  static QFile file;
  return file;
}

}  // namespace

QByteArray FrameLogText(const QByteArray& frame) {
  QByteArray text;
  for (qsizetype i = 0; i < frame.size(); ++i) {
    const bool last = i + 1 == frame.size();
    if (!last && frame[i] == '\xAA' && frame[i + 1] == '\x55') text += "\r\n";
    text += frame.mid(i, 1).toHex().toUpper() + ' ';
    if (!last && (i + 1) % BytesInLine == 0) text += "\r\n";
  }
  return text;
}

void LogFrame(const QByteArray& frame) {
  QFile& file = LogFile();
  if (!file.isOpen()) {
    file.setFileName(FileToWrite("log.txt"));
    if (!file.open(QIODevice::Append)) return;
  }
  file.write(FrameLogText(frame));
  file.flush();
}

void DeleteFrameLog() {
  LogFile().close();
  QFile::remove(FileToWrite("log.txt"));
}
