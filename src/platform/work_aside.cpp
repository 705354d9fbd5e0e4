#include "platform/work_aside.h"

#include <QThread>

#include "platform/clock.h"

void WorkAside(std::function<void()> work, std::function<void()> afterwards) {
  QThread* thread = QThread::create(std::move(work));
  QObject::connect(thread, &QThread::finished, thread, [thread, afterwards = std::move(afterwards)] {
    Clock::After(0, afterwards);
    thread->deleteLater();
  });
  thread->start();
  if (Clock::IsSimulated()) thread->wait();
}
