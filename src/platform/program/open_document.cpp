#include "platform/program/open_document.h"

#include <QDesktopServices>
#include <QFileInfo>
#include <QProcess>
#include <QStandardPaths>
#include <QUrl>

#include "platform/clock.h"

namespace {

RecordedDocuments* recorder = nullptr;

bool Record(const QString& document) {
  recorder->opened.append(document);
  return recorder->succeeds;
}

// The desktop's opener tells by its exit code that no program shows such a document. Where it becomes that
// program itself, it runs on: then the document is open.
bool OpenWithDesktop(const QUrl& document) {
  constexpr int TimeToFindNobody = 3000;
  const QString path = QStandardPaths::findExecutable("xdg-open");
  if (path.isEmpty()) return QDesktopServices::openUrl(document);
  auto* opener = new QProcess;
  opener->setStandardOutputFile(QProcess::nullDevice());
  opener->setStandardErrorFile(QProcess::nullDevice());
  opener->start(path, {document.toString(QUrl::FullyEncoded)});
  WaitUntil([&] { return opener->state() == QProcess::NotRunning; }, TimeToFindNobody);
  if (opener->state() != QProcess::NotRunning) {
    QObject::connect(opener, &QProcess::finished, opener, &QObject::deleteLater);
    return true;
  }
  const bool opened = opener->exitStatus() == QProcess::NormalExit && opener->exitCode() == 0;
  delete opener;
  return opened;
}

}  // namespace

bool OpenDocument(const QString& pathOrAddress) {
  if (recorder) return Record(pathOrAddress);
  const QUrl address(pathOrAddress, QUrl::StrictMode);
  if (address.scheme() == "http" || address.scheme() == "https") return OpenWithDesktop(address);
  const QFileInfo file(pathOrAddress);
  return file.exists() && OpenWithDesktop(QUrl::fromLocalFile(file.absoluteFilePath()));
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
