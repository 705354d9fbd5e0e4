// The window around a diagram: whose it is, and the buttons that print it, save it and go back. It only
// reads.
#pragma once

#include "bus/download.h"
#include "core/orva_number.h"
#include "platform/window.h"
#include "staging/diagram.h"

enum class StagedBy { ZoneSensor, Thermostat, DischargeAir, FreshAir };

struct StagingDesign;

class StagingWindow : public Window {
  Q_OBJECT

 public:
  StagingWindow(StagedBy control, Address unit);

 protected:
  void OnLoad() override;
  bool OnUnload() override;

 private:
  void PlaceHeader();
  void PlaceButtons();
  void Ask(const QList<int>& blocks);
  void OnBlock(Address unit, OrvaSlot slot);
  void Show(const Diagram& diagram);

  const StagingDesign& design_;
  const Address unit_;
  QList<int> blocks_;  // those whose arrival draws the diagram anew
  Download download_;
  QWidget* view_ = nullptr;
};
