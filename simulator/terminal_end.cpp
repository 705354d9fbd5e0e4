#include "simulator/terminal_end.h"

#include <fcntl.h>
#include <poll.h>
#include <stdlib.h>
#include <string.h>
#include <termios.h>
#include <unistd.h>

TerminalEnd::TerminalEnd() : watch_(50, [this] { WatchForTool(); }) {}

void TerminalEnd::Open() {
  file_ = posix_openpt(O_RDWR | O_NOCTTY | O_NONBLOCK);
  if (file_ < 0 || grantpt(file_) != 0 || unlockpt(file_) != 0) {
    emit Failed(errno, QString::fromLocal8Bit(strerror(errno)));
    return;
  }
  // Raw: no echo, which would look like another PC, and no byte changed on its way.
  termios settings;
  tcgetattr(file_, &settings);
  cfmakeraw(&settings);
  tcsetattr(file_, TCSANOW, &settings);
  toolsDevice_ = QString::fromLocal8Bit(ptsname(file_));
  // Only a terminal that was open once says that nobody is there.
  close(open(ptsname(file_), O_RDWR | O_NOCTTY));
  watch_.SetEnabled(true);
}

void TerminalEnd::WatchForTool() {
  pollfd state{file_, POLLIN, 0};
  poll(&state, 1, 0);
  const bool toolIsThere = !(state.revents & POLLHUP);
  if (toolIsThere == static_cast<bool>(reader_)) return;
  if (toolIsThere) {
    reader_ = std::make_unique<QSocketNotifier>(file_, QSocketNotifier::Read);
    connect(reader_.get(), &QSocketNotifier::activated, this, &TerminalEnd::Read);
    emit Opened();
  } else {
    reader_.reset();
    emit ClosedByPeer();
  }
}

void TerminalEnd::Read() {
  char bytes[512];
  const ssize_t count = read(file_, bytes, sizeof(bytes));
  if (count > 0) {
    emit BytesArrived(QByteArray(bytes, count));
  } else {
    reader_->setEnabled(false);  // the tool has left; the watch will notice
  }
}

void TerminalEnd::Write(const QByteArray& bytes) {
  if (reader_ && write(file_, bytes.constData(), bytes.size()) < 0)
    qWarning("The terminal takes no more bytes");
}

void TerminalEnd::Close() {
  watch_.SetEnabled(false);
  reader_.reset();
  if (file_ >= 0) close(file_);
  file_ = -1;
}

Link::State TerminalEnd::CurrentState() const {
  return reader_ ? State::Open : file_ >= 0 ? State::Opening : State::Closed;
}
