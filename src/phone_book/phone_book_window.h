// The window in which the user looks through the known networks and picks one to connect to.
#pragma once

#include <QCheckBox>
#include <QPushButton>

#include "phone_book/network_dialog.h"
#include "platform/controls/control_array.h"
#include "platform/controls/label.h"

class PhoneBookWindow : public Window {
  Q_OBJECT

 public:
  explicit PhoneBookWindow(const QString& shownNetwork);  // is chosen at first

 signals:
  void Picked(const QString& network);  // the phone book has been read anew; no network: none was chosen
  void PrintWanted();
  void SaveWanted();

 protected:
  void OnLoad() override;

 private:
  void CreateDetails();
  QPushButton* AddButton(const QString& name, const QString& caption, int left, int top);
  void ListNetworks(int chosen);
  void ShowDetails();
  void OpenDialog(NetworkDialog::Task task);
  void Done();

  const QString shownNetwork_;
  ListBox* NetworkList_;
  ControlArray<Label> NetworkInfo_{"NetworkInfo"};
  QCheckBox* chkCallWaiting_;
  QPushButton* cmdEdit_;
  WindowSlot<NetworkDialog> dialog_;
};
