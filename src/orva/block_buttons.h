// The row of buttons that choose a block of a controller, or a set of a zone link. The bold one is that on
// show.
#pragma once

#include <QPushButton>
#include <map>

#include "orva/values/orva_device.h"

// Blocks go by their slots, so that a choice holds from one controller to the next.
class BlockButtons : public QWidget {
  Q_OBJECT

 public:
  BlockButtons();

  void Offer(const OrvaDevice& device);
  void Mark(OrvaSlot slot);

 signals:
  void Chosen(OrvaSlot slot);

 private:
  std::map<OrvaSlot, QPushButton*> buttons_;
};
