// The dialog in which a network of the phone book is added or changed.
#pragma once

#include "phone_book/city_line.h"
#include "phone_book/link_boxes.h"
#include "phone_book/phone_book.h"
#include "platform/controls/option_button.h"
#include "platform/window.h"

class QGridLayout;

class NetworkDialog : public Window {
  Q_OBJECT

 public:
  enum class Task {
    Add,
    Edit,
    RenameCurrent,  // gives the connected network a name, or another one
  };
  // The entry's place in the phone book matters for Edit only.
  explicit NetworkDialog(Task task, int entry = -1);

 signals:
  void Stored(const QString& network);
  void CurrentNetworkRenamed();

 protected:
  void OnLoad() override;

 private:
  QLayout* NetworkBoxes();
  QLayout* LocationBoxes();
  QLayout* TemperatureOptions();

  void ShowEntry(const PhoneBookEntry& entry);
  void OnConnectionChosen();
  PhoneBookEntry TypedEntry() const;
  bool CheckFields();
  bool Refuse(QWidget* box, const QString& title, const QString& text);
  bool MayTakeName(const QString& name);
  int EntryToReplace(const QString& typedName) const;
  void Done();

  const Task task_;
  int entry_;               // its place in the phone book; -1: there is none yet
  QString storedCityLine_;  // kept as it is until the user changes one of its three boxes
  CityLine shownCityLine_;

  QLineEdit *txtNetworkName_, *txtContactName_, *txtPhoneNo_, *txtVoiceNumber_;
  QLineEdit *txtStreet_, *txtCity_, *txtState_, *txtZip_;
  OptionButton *celsius_, *fahrenheit_;
  ComboBox* cboModemName_;
  DialingBoxes* dialing_;
  HostBoxes* host_;
};
