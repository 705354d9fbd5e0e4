#include "platform/program/end_request.h"

#include <QApplication>
#include <QSocketNotifier>
#include <QThread>

#include "platform/clock.h"

#ifdef Q_OS_UNIX
#include <fcntl.h>
#include <unistd.h>

#include <csignal>
#endif

namespace {

class EndRequests : public QObject {
 public:
  explicit EndRequests(std::function<void()> end) : QObject(qApp), end_(std::move(end)) {
    // Desktops differ in which of the two tells of their end.
    qApp->installEventFilter(this);
    connect(qApp, &QCoreApplication::aboutToQuit, this, end_);
    ListenForSignals();
  }

  bool eventFilter(QObject* object, QEvent* event) override {
    if (event->type() != QEvent::Quit || object != qApp) return false;
    end_();
    return true;
  }

 private:
  // A signal's handler may do next to nothing, so it only wakes the event loop through a pipe.
  void ListenForSignals() {
#ifdef Q_OS_UNIX
    static int ends[2];
    if (pipe(ends) != 0) return;
    for (const int end : ends) fcntl(end, F_SETFD, FD_CLOEXEC);
    auto* woken = new QSocketNotifier(ends[0], QSocketNotifier::Read, this);
    connect(woken, &QSocketNotifier::activated, this, [this, woken] {
      woken->setEnabled(false);
      end_();
    });
    for (const int number : {SIGTERM, SIGINT, SIGHUP}) {
      std::signal(number, [](int) { [[maybe_unused]] const auto written = write(ends[1], "", 1); });
    }
#endif
  }

  std::function<void()> end_;
};

}  // namespace

void OnEndRequested(std::function<void()> end) {
  QApplication::setQuitOnLastWindowClosed(false);
  new EndRequests(std::move(end));
}

void SleepWithoutEvents(int milliseconds) {
  if (!Clock::IsSimulated()) QThread::msleep(static_cast<unsigned long>(milliseconds));
}
