#include "status/status_frames.h"

#include <QHBoxLayout>
#include <QPushButton>

#include "platform/controls/control.h"
#include "status/status_layout.h"

QWidget* MakeUnitStatusFrames() { return MakeColumns("fraUnitStatus", UnitStatusLayout()); }

QWidget* MakeBCStatusFrames() {
  QWidget* frames = MakeColumns("fraBCStatus(0)", BCStatusLayout());
  auto* setup = Named("cmdBCSetup", new QPushButton("QNP Program Overrides and Setup"));
  static_cast<QHBoxLayout*>(frames->layout())->addWidget(setup, 0, Qt::AlignTop);
  return frames;
}
