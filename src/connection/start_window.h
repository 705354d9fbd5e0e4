// The first window of the program. It shows how connecting gets on, and stays behind the others as long as
// the program runs.
#pragma once

#include <QProgressBar>

#include "connection/connection_window.h"
#include "connection/polling_window.h"
#include "core/address.h"
#include "network_view/network_view.h"

class StartWindow : public Window {
  Q_OBJECT

 public:
  StartWindow();

  // Shows itself, and over itself the window that asks what to connect to.
  void AskForConnection();

 protected:
  void OnLoad() override;
  bool OnUnload() override;

 private:
  void Connect(const ConnectionChoice& choice);
  void ShowProgress(int percent);
  void EndSearch();  // whatever became of it
  void OnDiscoveryComplete();
  void OnSensorStatus(Address unit, int zone);
  void SayOnly(Label* label);

  Label *Wait_, *lblLookingForCS_, *lblShutdown_;
  QProgressBar* ProgressBar_;
  WindowSlot<ConnectionWindow> connection_;
  WindowSlot<PollingWindow> polling_;
  WindowSlot<NetworkView> networkView_;
  QPointer<Window> sensorWindow_;
};
