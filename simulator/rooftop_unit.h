// A rooftop controller or a thermostat control: what it says of its unit, and the tests that it lets the
// tool do with it.
#pragma once

#include <map>
#include <memory>

#include "simulator/controller.h"
#include "simulator/day.h"
#include "simulator/expansion_boards.h"
#include "simulator/rooftop_plant.h"

struct RooftopFamily;

class RooftopUnit : public Controller {
 public:
  explicit RooftopUnit(const DeviceDescription& description);

  std::map<Address, std::shared_ptr<Device>> zoneDevices;  // those that the tool reaches through this unit
  ExpansionBoards boards;

 protected:
  void CatchUp() override;
  void Restart() override;
  std::optional<Message> AnswerBlock(int number) override;
  std::optional<Message> AnswerMore(const Message& message) override;

 private:
  struct Reply;
  static const Reply Replies[];

  void SetMode(int mode);
  void TakeMode(int mode);  // at once, or in a while
  bool IsInTest() const;
  void Obey(const Message& message);
  std::optional<Message> Forward(const QByteArray& relayed);

  QByteArray Equipment() const;
  QByteArray EconomizerDetail() const;
  QByteArray Blower() const;
  QByteArray AirSetpoints() const;

  const RooftopFamily& family_;
  RooftopPlant plant_;
  const int homeMode_;
  const int ownRHSetpoint_ = status.At(GetRHSetpoint.byte);
  PassedTime time_;
  bool balancing_ = false;
  std::optional<int> nextMode_;
  qint64 modeChangesAt_ = 0;
  QByteArray testedAir_ = QByteArray(2, '\0');  // set points of the discharge air: heating, cooling
};
