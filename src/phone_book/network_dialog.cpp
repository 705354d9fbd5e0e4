#include "phone_book/network_dialog.h"

#include <QBoxLayout>
#include <QGridLayout>
#include <QGroupBox>
#include <QPushButton>

#include "core/shared_state.h"
#include "phone_book/connections.h"
#include "phone_book/current_network.h"
#include "phone_book/field_text.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/message_box.h"

namespace {

// The panels have their places; a larger font makes them grow.
QWidget* CreatePanel(const QString& caption, int width, int height, QLayout* content) {
  auto* panel = new QGroupBox(caption);
  panel->setLayout(content);
  panel->setMinimumSize(PixelsOfTwips(width), PixelsOfTwips(height));
  return panel;
}

QLayout* Holding(QWidget* widget) {
  auto* layout = new QVBoxLayout;
  layout->addWidget(widget);
  return layout;
}

}  // namespace

NetworkDialog::NetworkDialog(Task task, int entry)
    : Window("frmKVSWAddNewNetworkX"), task_(task), entry_(task == Task::Edit ? entry : -1) {
  setWindowTitle("Add/Rename Network");

  auto* left = new QVBoxLayout;
  left->setSpacing(15);
  left->addWidget(CreatePanel("Network", 6015, 2535, NetworkBoxes()));
  left->addWidget(CreatePanel("Location", 6015, 2175, LocationBoxes()));
  left->addWidget(CreatePanel("Temperature Mode", 2295, 975, TemperatureOptions()), 0, Qt::AlignLeft);

  cboModemName_ = Named("cboModemName", new ComboBox);
  dialing_ = new DialingBoxes;
  host_ = new HostBoxes;
  auto* right = new QVBoxLayout;
  right->setSpacing(15);
  right->addWidget(CreatePanel("Connection", 4575, 975, Holding(cboModemName_)));
  right->addWidget(CreatePanel("Dialing", 4575, 1695, Holding(dialing_)));
  right->addWidget(CreatePanel("TCP/IP ", 4575, 1695, Holding(host_)));
  right->addStretch();

  auto* done = Named("cmdDone", new QPushButton("Done"));
  auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
  auto* buttons = new QHBoxLayout;
  buttons->setSpacing(31);
  buttons->addStretch();
  for (QPushButton* button : {done, cancel}) {
    button->setMinimumSize(PixelsOfTwips(1335), PixelsOfTwips(375));
    buttons->addWidget(button);
  }
  buttons->addStretch();

  auto* columns = new QHBoxLayout;
  columns->setSpacing(39);
  columns->addLayout(left);
  columns->addLayout(right);
  auto* all = new QVBoxLayout(this);
  all->setContentsMargins(16, 16, 25, 16);
  all->setSpacing(15);
  all->addLayout(columns);
  all->addLayout(buttons);
  all->setSizeConstraint(QLayout::SetFixedSize);

  connect(cboModemName_, &ComboBox::Chosen, this, &NetworkDialog::OnConnectionChosen);
  connect(done, &QPushButton::clicked, this, &NetworkDialog::Done);
  connect(cancel, &QPushButton::clicked, this, &NetworkDialog::Unload);
  SetDefaultButton(done);
  SetCancelButton(cancel);
}

QLayout* NetworkDialog::NetworkBoxes() {
  auto* places = new QGridLayout;
  AddRow(places, "Network Name", txtNetworkName_ = TextBox("txtNetworkName"));
  AddRow(places, "Contact Name", txtContactName_ = TextBox("txtContactName"));
  AddRow(places, "Modem Line Number", txtPhoneNo_ = TextBox("txtPhoneNo"));
  AddRow(places, "Voice Line Number", txtVoiceNumber_ = TextBox("txtVoiceNumber"));
  return places;
}

QLayout* NetworkDialog::LocationBoxes() {
  auto* places = new QGridLayout;
  const auto add = [&](int row, int column, const QString& caption, QLineEdit* box, int span = 1) {
    places->addWidget(new Label(caption), row, column);
    places->addWidget(box, row, column + 1, 1, span);
  };
  add(0, 0, "Street", txtStreet_ = TextBox("txtStreet"), 3);
  add(1, 0, "City", txtCity_ = TextBox("txtCity"));
  add(1, 2, "Zip Code", txtZip_ = TextBox("txtZip"));
  add(2, 0, "State", txtState_ = TextBox("txtState"));
  places->setColumnStretch(1, 3);
  places->setColumnStretch(3, 2);
  return places;
}

QLayout* NetworkDialog::TemperatureOptions() {
  auto* places = new QHBoxLayout;
  places->addWidget(celsius_ = new OptionButton("°C"));
  places->addWidget(fahrenheit_ = new OptionButton("°F"));
  celsius_->setObjectName("optTempMode(0)");
  fahrenheit_->setObjectName("optTempMode(1)");
  fahrenheit_->setChecked(true);
  return places;
}

void NetworkDialog::OnLoad() {
  cboModemName_->SetLines(ConnectionNames(GetSerialPorts()));
  dialing_->SetUsable(false);
  if (task_ == Task::RenameCurrent) {
    LoadPhoneBook();
    entry_ = FindNetwork(NetworkName);
  } else {
    setWindowTitle(task_ == Task::Edit ? "Edit Network" : "Add New Network");
  }
  if (entry_ < 0 || entry_ >= PhoneBook.size()) return;
  ShowEntry(PhoneBook[entry_]);
  if (task_ == Task::Edit) {
    const QString name = PhoneBook[entry_].name;
    txtNetworkName_->setEnabled(name != AutoPollNetwork && name != LastPollNetwork);
  } else if (NetworkName == AutoPollNetwork) {
    entry_ = -1;  // it lends its settings to the network that gets a name of its own now
  } else {
    setWindowTitle("Edit Network");
  }
}

void NetworkDialog::ShowEntry(const PhoneBookEntry& entry) {
  txtNetworkName_->setText(entry.name);
  txtContactName_->setText(entry.contact);
  txtPhoneNo_->setText(entry.modemNumber);
  txtVoiceNumber_->setText(entry.voiceNumber);
  txtStreet_->setText(entry.street);
  storedCityLine_ = entry.cityLine;
  shownCityLine_ = SplitCityLine(entry.cityLine);
  txtCity_->setText(shownCityLine_.city);
  txtState_->setText(shownCityLine_.state);
  txtZip_->setText(shownCityLine_.zip);
  celsius_->setChecked(entry.temperatureUnit == "°C");
  fahrenheit_->setChecked(entry.temperatureUnit != "°C");
  dialing_->Show(entry);
  host_->Show(entry);
  cboModemName_->setCurrentIndex(cboModemName_->findText(ConnectionOf(entry)));
  host_->SetUsable(cboModemName_->currentText() == TcpConnection);
  // Without a modem in this PC the choice falls on TCP/IP. What the entry has for a modem stays at hand.
  if (entry.UsesModem()) dialing_->SetUsable(true);
}

void NetworkDialog::OnConnectionChosen() {
  const QString connection = cboModemName_->currentText();
  dialing_->SetUsable(!IsComPort(connection) && connection != TcpConnection);
  host_->SetUsable(connection == TcpConnection);
}

PhoneBookEntry NetworkDialog::TypedEntry() const {
  const CityLine cityLine{txtCity_->text(), txtState_->text(), txtZip_->text()};
  const QString connection = cboModemName_->currentText();
  PhoneBookEntry entry;
  entry.name = txtNetworkName_->text();
  entry.contact = txtContactName_->text();
  entry.modemNumber = txtPhoneNo_->text();
  entry.voiceNumber = txtVoiceNumber_->text();
  entry.street = txtStreet_->text();
  // The three boxes may not show the whole line.
  entry.cityLine =
      !storedCityLine_.isNull() && cityLine == shownCityLine_ ? storedCityLine_ : JoinCityLine(cityLine);
  entry.connectUsing = connection;
  entry.linkType = LinkTypeOf(connection, host_->txtHost->text(), host_->txtPort->text());
  entry.temperatureUnit = celsius_->isChecked() ? "°C" : "°F";
  entry.outsideLine = dialing_->OutsideLine();
  entry.callWaiting = dialing_->CallWaiting();
  return entry;
}

bool NetworkDialog::Refuse(QWidget* box, const QString& title, const QString& text) {
  ShowMessage(text, title);
  box->setFocus();
  return false;
}

bool NetworkDialog::CheckFields() {
  const QString name = txtNetworkName_->text();
  if (name.isEmpty())
    return Refuse(txtNetworkName_, "Field Missing",
                  "A Network Name must be provided. Please enter a Network Name.");
  QWidget* const boxes[] = {cboModemName_, txtPhoneNo_, host_->txtHost, host_->txtPort};
  if (const auto missing = FindMissingField(cboModemName_->currentText(), txtPhoneNo_->text(),
                                            host_->txtHost->text(), host_->txtPort->text()))
    return Refuse(boxes[missing->box], "Field Missing", missing->text);
  if (task_ == Task::RenameCurrent && entry_ < 0 && name == AutoPollNetwork)
    return Refuse(txtNetworkName_, "Field Error",
                  "New_Network_AutoPoll is reserved as default networks. Please enter another Network Name.");

  // The file has no way to keep these.
  for (QLineEdit* box : findChildren<QLineEdit*>()) {
    QString marks;
    if (box == txtNetworkName_) marks = "°";
    if (box == txtPhoneNo_ || box == host_->txtHost) marks = "&";
    const QString refused = FirstRefusedCharacter(box->text(), marks);
    if (refused.isEmpty()) continue;
    return Refuse(box, "Field Error",
                  QString("The phone book cannot keep %1 in this field. Please remove it.").arg(refused));
  }
  return true;
}

int NetworkDialog::EntryToReplace(const QString& typedName) const {
  // What was found at the last poll stays as it is: the new name gets an entry of its own.
  const bool keepsOld =
      task_ == Task::RenameCurrent && NetworkName == LastPollNetwork && typedName != LastPollNetwork;
  return entry_ >= 0 && !keepsOld ? entry_ : FindNetwork(typedName);
}

// Another network may have the name already, or its files. What is known of it is lost only when the user
// says so.
bool NetworkDialog::MayTakeName(const QString& name) {
  const QString ownName = PhoneBook.value(entry_).name;
  QStringList others = NetworksWithFilesOf(name);
  others.removeOne(ownName);
  const bool taken = FindNetwork(name) >= 0;
  if (name == ownName || (!taken && others.isEmpty())) return true;
  const QString question =
      taken
          ? QString("The phone book has a network named \"%1\" already. Do you want to replace it?").arg(name)
          : QString(
                "\"%1\" and \"%2\" would share one list of units and one set of descriptions, and those of "
                "\"%2\" may be replaced. Do you want to use this name?")
                .arg(name, others.first());
  if (ShowMessage(question, windowTitle(), MessageIcon::Question, Buttons::YesNo) == Answer::Yes) return true;
  txtNetworkName_->setFocus();
  return false;
}

void NetworkDialog::Done() {
  if (!CheckFields()) return;
  if (PhoneBook.isEmpty()) LoadPhoneBook();  // the file may have been out of reach before

  const PhoneBookEntry typed = TypedEntry();
  if (!MayTakeName(typed.name)) return;
  PhoneBookEntries entries = PhoneBook;
  const int index = EntryToReplace(typed.name);
  const QString oldName = index < 0 ? typed.name : entries.takeAt(index).name;
  if (typed.name != oldName) entries.removeIf([&](const auto& entry) { return entry.name == typed.name; });
  entries.append(typed);
  SortPhoneBook(entries);
  if (!SavePhoneBook(entries)) {
    SayPhoneBookNotSaved();
    return;
  }
  MoveBalancingSetting(task_ == Task::RenameCurrent ? NetworkName : oldName, typed.name);
  if (typed.name != oldName) RenameNetworkFiles(oldName, typed.name);
  if (task_ == Task::RenameCurrent) {
    CopyZoneDescriptions(NetworkName, typed.name);
    NetworkName = typed.name;
    StoreLastNetwork(NetworkName);
    emit CurrentNetworkRenamed();
  }
  emit Stored(typed.name);
  Unload();
}
