// A building controller: inputs, temperatures and eight outputs, which a test can force.
#pragma once

#include "simulator/controller.h"

class BuildingController : public Controller {
 public:
  explicit BuildingController(const DeviceDescription& description);

 protected:
  void CatchUp() override;
  std::optional<Message> AnswerBlock(int number) override;
  std::optional<Message> AnswerMore(const Message& message) override;

 private:
  QByteArray overrides_ = QByteArray(3, '\0');  // a byte of its own, the outputs forced on, those forced off
};
