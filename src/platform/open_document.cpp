#include "platform/open_document.h"

#include <QDesktopServices>
#include <QFileInfo>
#include <QProcess>
#include <QStandardPaths>
#include <QUrl>

namespace {

RecordedDocuments* recorder = nullptr;

bool Record(const QString& document) {
  recorder->opened.append(document);
  return recorder->succeeds;
}

}  // namespace

bool OpenDocument(const QString& pathOrAddress) {
  if (recorder) return Record(pathOrAddress);
  const QUrl address(pathOrAddress, QUrl::StrictMode);
  if (address.scheme() == "http" || address.scheme() == "https") return QDesktopServices::openUrl(address);
  const QFileInfo file(pathOrAddress);
  return file.exists() && QDesktopServices::openUrl(QUrl::fromLocalFile(file.absoluteFilePath()));
}

bool OpenTextFile(const QString& path) {
#ifdef Q_OS_WIN
  if (!recorder) return QFileInfo::exists(path) && QProcess::startDetached("notepad.exe", {path});
#endif
  return OpenDocument(path);
}

bool ShowSystemInformation() {
  if (recorder) return Record("system information");
  const struct {
    const char* program;
    QStringList arguments;
  } tools[] = {
#if defined(Q_OS_WIN)
    {"msinfo32.exe", {}},
#elif defined(Q_OS_MACOS)
    {"open", {"-a", "System Information"}},
#else
    {"kinfocenter", {}},
    {"gnome-control-center", {"info-overview"}},
    {"hardinfo", {}},
#endif
  };
  for (const auto& [program, arguments] : tools) {
    const QString path = QStandardPaths::findExecutable(program);
    if (!path.isEmpty() && QProcess::startDetached(path, arguments)) return true;
  }
  return false;
}

RecordedDocuments::RecordedDocuments() { recorder = this; }
RecordedDocuments::~RecordedDocuments() { recorder = nullptr; }
