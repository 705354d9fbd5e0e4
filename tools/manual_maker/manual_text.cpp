#include "manual_text.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QRegularExpression>

#include "platform/files/text_file.h"

namespace {

constexpr int DeepestInclude = 5;

class Reader {
 public:
  Reader(const QString& folder, const QString& alarmFolder) : folder_(folder), alarmFolder_(alarmFolder) {}

  void Read(const QString& path, int depth) {
    QFile file(path);
    if (depth > DeepestInclude || !file.open(QIODevice::ReadOnly)) {
      text.error = "cannot read " + path;
      return;
    }
    text.readFiles += path;
    const QStringList lines = QString::fromUtf8(file.readAll()).split('\n');
    for (const QString& line : lines) ReadLine(line, depth);
  }

  ManualText text;

 private:
  void ReadLine(const QString& line, int depth) {
    static const QRegularExpression request(R"(^\{\{(\w+) (.+)\}\}$)");
    static const QRegularExpression picture(R"(^!\[(.*)\]\((.+)\)$)");
    if (const auto match = request.match(line); match.hasMatch()) {
      if (match.captured(1) == "include")
        Read(folder_.filePath(match.captured(2)), depth + 1);
      else if (match.captured(1) == "chapters")
        ReadChapters(folder_.filePath(match.captured(2)), depth + 1);
      else if (match.captured(1) == "alarms")
        AddAlarms(alarmFolder_.filePath(match.captured(2)));
      else
        text.error = "unknown request: " + line;
    } else if (const auto shown = picture.match(line); shown.hasMatch()) {
      const QString path = folder_.filePath(shown.captured(2));
      // The folder stands in for a picture that is still to come, so that the manual is made again when it
      // has.
      text.readFiles += QFile::exists(path) ? path : QFileInfo(path).path();
      if (QFile::exists(path)) text.markdown += line + "\n\n*" + shown.captured(1) + "*\n";
    } else {
      text.markdown += line + '\n';
    }
  }

  void ReadChapters(const QString& folder, int depth) {
    const QFileInfoList chapters = QDir(folder).entryInfoList({"*.md"}, QDir::Files, QDir::Name);
    if (chapters.isEmpty()) text.error = "no chapters in " + folder;
    text.readFiles += folder;  // so that a new chapter is noticed
    for (const QFileInfo& chapter : chapters) Read(chapter.filePath(), depth);
  }

  void AddAlarms(const QString& path) {
    const std::optional<QString> alarms = ReadTextFile(path);
    if (!alarms) {
      text.error = "cannot read " + path;
      return;
    }
    text.readFiles += path;
    text.markdown += "| Code | Sample description | Sample action |\n|---|---|---|\n";
    for (RecordReader records(*alarms); !records.AtEnd();) {
      const int code = records.NextNumber();
      const QString problem = records.Next();
      const QString action = records.Next();
      text.markdown += QString("| %1 | %2 | %3 |\n").arg(code).arg(problem, action);
    }
  }

  QDir folder_;
  QDir alarmFolder_;
};

}  // namespace

ManualText ReadManual(const QString& path, const QString& alarmFolder) {
  Reader reader(QFileInfo(path).path(), alarmFolder);
  reader.Read(path, 0);
  return reader.text;
}
