#include "orva/block_buttons.h"

#include <QHBoxLayout>

#include "core/orva_blocks.h"
#include "platform/controls/control.h"

namespace {

constexpr struct {
  const char* name;
  OrvaSlot slot;
  const char* caption;
} Rows[] = {
    {"cmdORVA(11)", 0, "Block 0-VAV"},
    {"cmdORVA(0)", HeatingSlot, "Block 3-Heating"},
    {"cmdORVA(1)", 4, "Block 4-Cooling"},
    {"cmdORVA(2)", 5, "Block 5-Misc"},
    {"cmdORVA(3)", 6, "Block 6-Sys1"},
    {"cmdORVA(12)", 7, "Block 7-Sys2"},
    {"cmdORVA(13)", 8, "Block 8-Sys3"},
    {"cmdORVA(14)", 9, "Block 9-GP"},
    {"cmdORVA(15)", ZoneLinkBlock, "ZL General"},
    {"cmdORVA(16)", TimeClockBlock, "ZL Gen. Clock SP"},
};

}  // namespace

BlockButtons::BlockButtons() {
  auto* line = new QHBoxLayout(this);
  line->setContentsMargins({});
  for (const auto& row : Rows) {
    auto* button = Named(row.name, new QPushButton(row.caption));
    // With room for bold letters, so that the row stands still.
    SetBold(button, true);
    button->setFixedWidth(button->sizeHint().width());
    SetBold(button, false);
    connect(button, &QPushButton::clicked, this, [this, slot = row.slot] { emit Chosen(slot); });
    line->addWidget(button);
    buttons_[row.slot] = button;
  }
  Offer({});
}

// A zone link's two buttons take the place of a controller's: the row has no room for all ten.
void BlockButtons::Offer(const OrvaDevice& device) {
  for (const auto& [slot, button] : buttons_) {
    button->setEnabled(device.Shows(device.BlockInSlot(slot)));
    button->setVisible(IsZoneDeviceBlock(slot.number) == (device.kind == OrvaDevice::ZoneLink));
  }
  buttons_[HeatingSlot]->setText(
      QString("Block %1-Heating").arg(OrvaBlockOnBus(HeatingBlockOf(device.type))));
}

void BlockButtons::Mark(OrvaSlot slot) {
  for (const auto& [itsSlot, button] : buttons_) SetBold(button, itsSlot == slot);
}
