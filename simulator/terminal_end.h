// The far end of a pseudo-terminal: the tool opens the other one as a serial port.
#pragma once

#include <QSocketNotifier>
#include <memory>

#include "platform/links/link.h"
#include "platform/timer.h"

class TerminalEnd : public Link {
  Q_OBJECT

 public:
  TerminalEnd();
  ~TerminalEnd() override { Close(); }

  void Open() override;
  void Close() override;
  void Write(const QByteArray& bytes) override;
  State CurrentState() const override;
  QString ToolsDevice() const { return toolsDevice_; }  // once it is open

 private:
  void WatchForTool();
  void Read();

  int file_ = -1;
  QString toolsDevice_;
  Timer watch_;                              // nothing tells that a tool comes, so this looks for it
  std::unique_ptr<QSocketNotifier> reader_;  // while a tool is there
};
