// The boxes for what to dial and for the host, as the connection window and the network dialog both have
// them.
#pragma once

#include <QCheckBox>
#include <QLineEdit>

#include "platform/controls/lists.h"

class QGridLayout;
struct PhoneBookEntry;

QLineEdit* TextBox(const QString& name);
// One more row: a caption and its box.
void AddRow(QGridLayout* places, const QString& caption, QWidget* box);

class DialingBoxes : public QWidget {
  Q_OBJECT

 public:
  explicit DialingBoxes(QWidget* parent = nullptr);

  void Show(const PhoneBookEntry& entry);
  void SetUsable(bool usable);  // what is dialled matters for a modem only

  QString OutsideLine() const { return txtOutsideLine_->text(); }
  QString CallWaiting() const;  // the digits that switch it off; empty when it stays on

  // The whole of what a modem dials to reach the number. A pause is put behind the call-waiting digits.
  QString DialString(const QString& number);

 private:
  void EnableDigits();

  QLineEdit* txtOutsideLine_;
  QCheckBox* chkCallWaiting_;
  EditableComboBox* cboCallWaiting_;
};

class HostBoxes : public QWidget {
  Q_OBJECT

 public:
  explicit HostBoxes(QWidget* parent = nullptr);

  void Show(const PhoneBookEntry& entry);
  void SetUsable(bool usable);

  QLineEdit* const txtHost;
  QLineEdit* const txtPort;
};
