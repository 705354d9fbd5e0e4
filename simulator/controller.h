// What rooftop controllers, thermostats and building controllers have in common: they say who they are and
// how they do, keep their alarms, and have blocks of parameters.
#pragma once

#include <QMap>

#include "core/versions.h"
#include "simulator/alarm_ring.h"
#include "simulator/device.h"
#include "simulator/network_file.h"
#include "simulator/reported_bytes.h"

class Controller : public Device {
 public:
  std::optional<Message> Answer(const Message& message) override;

  void RaiseAlarm(int code);
  // With the version written out: the devices mustn't follow the tool where its own borders are wrong.
  bool IsFrom(const char* firstVersion) const { return ::IsFrom(version_, firstVersion); }

  ReportedBytes status{72};
  AlarmRing alarms;
  QMap<int, QByteArray> blocks;  // by number, 28 bytes each

  // By block number, the answer that takes the place of reading or writing it: OrvaBlock::BlockNotFound,
  // OutOfRange, ReadWriteError, CommandNotFound or NotReady, or else NoAnswer.
  static constexpr int NoAnswer = -1;
  QMap<int, int> refusedReads, refusedWrites;
  QMap<int, int> refusedCommands;  // the same by command, such as OrvaBlock::LoadFactoryDefaults
  QList<int> ignoredQuestions;     // commands of the status and test groups

 protected:
  Controller(const DeviceDescription& description, int type);

  virtual void CatchUp() = 0;  // brings the status up to now
  virtual void Restart() {}
  virtual std::optional<Message> AnswerBlock(int number) = 0;
  // For whatever only some kinds know.
  virtual std::optional<Message> AnswerMore(const Message&) { return {}; }

  void SetBlocks(const QMap<int, QByteArray>& itsBlocks) { blocks = factoryBlocks_ = romBlocks_ = itsBlocks; }
  Message Block(int command, int number, int code) const;

  const Address address_;
  const QString version_;
  const int type_;
  const DeviceDescription description_;

 private:
  int TypeNow() const;
  std::optional<Message> AnswerOrvaBlock(const Message& message);
  std::optional<Message> StoreBlock(const Message& message);

  QMap<int, QByteArray> factoryBlocks_, romBlocks_;
  qint64 startedAt_ = 0;  // it says nothing before
  qint64 loadedAt_ = 0;   // its parameters are not ready before
};
