// The window in which the user says what to connect to and how.
#pragma once

#include <QCheckBox>
#include <QPushButton>
#include <QStackedWidget>

#include "bus/line/connect.h"
#include "phone_book/link_boxes.h"
#include "phone_book/phone_book_window.h"
#include "platform/controls/control_array.h"
#include "platform/controls/option_button.h"
#include "platform/links/serial_ports.h"

class ConnectionWindow : public Window {
  Q_OBJECT

 public:
  ConnectionWindow();

  // For when the window comes back: a converter may have been plugged in meanwhile.
  void ListPortsAgain();

 signals:
  void ConnectWanted(const ConnectionChoice& choice);

 protected:
  void OnLoad() override;
  bool OnUnload() override;

 private:
  void MakeControls();
  QWidget* CreateNetworkOptions();
  QWidget* CreateLinkBoxes();
  QWidget* CreateTemperatureOptions();

  void ShowNetwork(const QString& name);
  void TakeTypedNetwork();
  void ShowUsualHost();
  void ShowEntry(const PhoneBookEntry& entry);
  void ShowConnection(const QString& connection);
  void OnConnectionEdited();  // by the user
  void SetDialingUsable(bool usable);
  void OnTargetChosen();
  void OpenPhoneBook();
  void OnNetworkPicked(const QString& name);

  ConnectionChoice::Target Target() const;
  bool CheckFields();
  void RememberSettings(const QString& dialString);
  void Connect();

  QList<SerialPortInfo> ports_;  // as they were when the window came up
  QString shownNetwork_;         // whose entry the boxes were filled from; the user may be typing another
  ControlArray<OptionButton> optNetworkOption_{"optNetworkOption"};
  ControlArray<OptionButton> optTempMode_{"optTempMode"};
  EditableComboBox* cboNetworkName_;
  QPushButton *cmdPhoneBook_, *cmdDoneParameters_;
  QCheckBox* chkPollAsNewNetwork_;
  EditableComboBox* cboModemName_;
  Label* lblPort_;
  QLineEdit* txtPhoneNumber_;
  QStackedWidget* linkPages_;
  DialingBoxes* dialing_;
  HostBoxes* fraTCPIP_;
  WindowSlot<PhoneBookWindow> phoneBook_;
};
