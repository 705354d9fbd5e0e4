// Writes the parameter tables that ship: table_maker <folder to fill> <scales.txt> <file of rows>...
#include <QDir>
#include <QFile>
#include <cstdio>

#include "platform/files/text_file.h"
#include "table_files.h"
#include "table_rules.h"

namespace {

int Fail(const QString& message) {
  std::fprintf(stderr, "%s\n", qPrintable(message));
  return 1;
}

// Not WriteTextFile: waiting for the disk several hundred times would hold up every build.
bool Write(const QString& path, const QByteArray& bytes) {
  QFile file(path);
  return file.open(QIODevice::WriteOnly) && file.write(bytes) == bytes.size() && file.flush();
}

}  // namespace

int main(int argc, char** argv) {
  enum { Folder = 1, Scales, FirstRows };
  if (argc <= FirstRows) return Fail("usage: table_maker FOLDER_TO_FILL SCALES FILE_OF_ROWS...");

  TableSource source;
  for (int argument = Scales; argument < argc; ++argument) {
    const QString path = QFile::decodeName(argv[argument]);
    const std::optional<QString> text = ReadTextFile(path);
    if (!text) return Fail("cannot read " + path);
    if (argument == Scales)
      source.ReadScales(path, *text);
    else
      source.ReadRows(path, *text);
  }
  if (const QStringList complaints = Complaints(source); !complaints.isEmpty())
    return Fail(complaints.join('\n'));

  const QDir folder(QFile::decodeName(argv[Folder]));
  folder.mkpath(folder.absolutePath());
  for (const TableFile& file : TableFiles()) {
    const QString path = folder.filePath(file.name);
    if (!Write(path, EncodeText(TableText(file, source)))) return Fail("cannot write " + path);
  }
  return 0;
}
