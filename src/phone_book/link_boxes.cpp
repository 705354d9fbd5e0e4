#include "phone_book/link_boxes.h"

#include <QGridLayout>

#include "phone_book/phone_book.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"

QLineEdit* TextBox(const QString& name) { return Named(name, new QLineEdit); }

void AddRow(QGridLayout* places, const QString& caption, QWidget* box) {
  const int row = places->count() / 2;
  places->addWidget(new Label(caption), row, 0);
  places->addWidget(box, row, 1);
}

DialingBoxes::DialingBoxes(QWidget* parent)
    : QWidget(parent),
      txtOutsideLine_(TextBox("txtOutsideLine")),
      chkCallWaiting_(new QCheckBox("To disable call waiting, dial:")),
      cboCallWaiting_(new EditableComboBox) {
  chkCallWaiting_->setObjectName("chkCallWaiting");
  cboCallWaiting_->setObjectName("cboCallWaiting");
  cboCallWaiting_->SetLines({"*70,", "70#,", "1170,"});

  auto* prompt = new Label("To access an outside line / long distance call, dial:", this);
  prompt->setWordWrap(true);
  auto* places = new QGridLayout(this);
  places->setContentsMargins(0, 0, 0, 0);
  places->addWidget(prompt, 0, 0);
  places->addWidget(txtOutsideLine_, 0, 1);
  places->addWidget(chkCallWaiting_, 1, 0);
  places->addWidget(cboCallWaiting_, 1, 1);
  places->setColumnStretch(0, 1);
  // These hold a few digits.
  for (QWidget* digits : QList<QWidget*>{txtOutsideLine_, cboCallWaiting_})
    digits->setFixedWidth(digits->fontMetrics().horizontalAdvance("1170,0000000"));

  connect(chkCallWaiting_, &QCheckBox::toggled, this, &DialingBoxes::EnableDigits);
  EnableDigits();
}

void DialingBoxes::EnableDigits() {
  cboCallWaiting_->setEnabled(chkCallWaiting_->isChecked() && chkCallWaiting_->isEnabledTo(this));
}

void DialingBoxes::Show(const PhoneBookEntry& entry) {
  txtOutsideLine_->setText(entry.outsideLine);
  chkCallWaiting_->setChecked(!entry.callWaiting.isEmpty());
  cboCallWaiting_->setEditText(entry.callWaiting);
}

void DialingBoxes::SetUsable(bool usable) {
  txtOutsideLine_->setEnabled(usable);
  chkCallWaiting_->setEnabled(usable);
  EnableDigits();
}

QString DialingBoxes::CallWaiting() const {
  return chkCallWaiting_->isChecked() ? cboCallWaiting_->currentText() : QString();
}

QString DialingBoxes::DialString(const QString& number) {
  if (!CallWaiting().isEmpty() && !CallWaiting().endsWith(','))
    cboCallWaiting_->setEditText(CallWaiting() + ',');
  QStringList parts = {CallWaiting(), OutsideLine()};
  parts.removeAll("");
  return (parts << number).join(' ');
}

HostBoxes::HostBoxes(QWidget* parent)
    : QWidget(parent), txtHost(TextBox("txtHost")), txtPort(TextBox("txtPort")) {
  auto* places = new QGridLayout(this);
  places->setContentsMargins(0, 0, 0, 0);
  AddRow(places, "Host Address", txtHost);
  AddRow(places, "Port Number", txtPort);
  places->setRowStretch(places->rowCount(), 1);
}

void HostBoxes::Show(const PhoneBookEntry& entry) {
  txtHost->setText(entry.Host());
  txtPort->setText(entry.TcpPort());
}

void HostBoxes::SetUsable(bool usable) {
  txtHost->setEnabled(usable);
  txtPort->setEnabled(usable);
}
