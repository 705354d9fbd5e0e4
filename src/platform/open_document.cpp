#include "platform/open_document.h"

#include <QDesktopServices>
#include <QFileInfo>
#include <QProcess>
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

RecordedDocuments::RecordedDocuments() { recorder = this; }
RecordedDocuments::~RecordedDocuments() { recorder = nullptr; }
