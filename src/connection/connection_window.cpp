#include "connection/connection_window.h"

#include <QFile>

#include "core/shared_state.h"
#include "phone_book/connections.h"
#include "phone_book/current_network.h"
#include "phone_book/field_text.h"
#include "phone_book/phone_book_report.h"
#include "platform/message_box.h"
#include "platform/registry/settings.h"

namespace {

ConnectionChoice::Road RoadOf(const QString& connection, ConnectionChoice::Target target) {
  // A lone sensor hangs on a port.
  if (IsComPort(connection) || target == ConnectionChoice::Target::SingleSensor)
    return ConnectionChoice::Road::Serial;
  return connection == TcpConnection ? ConnectionChoice::Road::Tcp : ConnectionChoice::Road::Modem;
}

void SayNoPhoneBook() {
  QFile file(GetNetworkNamesPath());
  file.open(QIODevice::ReadOnly);
  ShowMessage("Error: " + file.errorString() + "\nUnable to locate " + file.fileName(), "Process Failure",
              MessageIcon::Error);
}

}  // namespace

ConnectionWindow::ConnectionWindow() : Window("frmStartUp") {
  setWindowTitle("Config Connection / Mode Parameters");
  MakeControls();
  ShowUsualHost();

  optNetworkOption_.Connect(&OptionButton::Chosen, this, [this](int) { OnTargetChosen(); });
  connect(cboNetworkName_, &EditableComboBox::Chosen, this,
          [this] { ShowNetwork(cboNetworkName_->currentText()); });
  OnValidate(cboNetworkName_, [this] {
    TakeTypedNetwork();
    return true;
  });
  connect(cmdPhoneBook_, &QPushButton::clicked, this, &ConnectionWindow::OpenPhoneBook);
  connect(cboModemName_, &EditableComboBox::Chosen, this, &ConnectionWindow::OnConnectionEdited);
  connect(cboModemName_->lineEdit(), &QLineEdit::textEdited, this, &ConnectionWindow::OnConnectionEdited);
  connect(cmdDoneParameters_, &QPushButton::clicked, this, &ConnectionWindow::Connect);
  SetDefaultButton(cmdDoneParameters_);
}

void ConnectionWindow::OnLoad() {
  ports_ = GetSerialPorts();
  const QStringList connections = ConnectionNames(ports_);
  cboModemName_->SetLines(connections);
  ShowConnection(connections.first());
  OnConnectionEdited();

  if (!LoadPhoneBook()) SayNoPhoneBook();
  cboNetworkName_->SetLines(NetworksInPhoneBook());
  const QString last = LastNetwork();
  ShowNetwork(!last.isEmpty() && FindNetwork(last) >= 0 ? last : AutoPollNetwork);
  setFixedSize(sizeHint());
}

void ConnectionWindow::ListPortsAgain() {
  ports_ = GetSerialPorts();
  const QString chosen = cboModemName_->currentText();
  const bool network = Target() == ConnectionChoice::Target::Network;
  cboModemName_->SetLines(network ? ConnectionNames(ports_) : SerialPortNames(ports_));
  ShowConnection(chosen);
}

bool ConnectionWindow::OnUnload() {
  if (!ShutdownInProgress) ShutDownProgram();
  return true;
}

void ConnectionWindow::ShowNetwork(const QString& name) {
  shownNetwork_ = StoredNameOf(name);
  // With another line as the current one, this name would count as picked anew when the box is left.
  cboNetworkName_->setCurrentIndex(cboNetworkName_->findText(shownNetwork_));
  cboNetworkName_->setEditText(shownNetwork_);
  for (const PhoneBookEntry& entry : PhoneBook)
    if (entry.name == shownNetwork_) ShowEntry(entry);
}

// When the box is left. Alt+C connects before that.
void ConnectionWindow::TakeTypedNetwork() {
  const QString typed = cboNetworkName_->currentText();
  if (Target() == ConnectionChoice::Target::Network && typed != shownNetwork_) ShowNetwork(typed);
}

void ConnectionWindow::ShowUsualHost() {
  fraTCPIP_->txtHost->setText(ReadSetting("KV/Host", "127.0.0.1").toString());
  fraTCPIP_->txtPort->setText("3001");
}

void ConnectionWindow::ShowEntry(const PhoneBookEntry& entry) {
  txtPhoneNumber_->setText(entry.modemNumber);
  dialing_->Show(entry);
  fraTCPIP_->Show(entry);  // empty where it has none: the last one belongs to another network
  if (entry.name == AutoPollNetwork && entry.Host().isEmpty()) ShowUsualHost();
  const QString connection = ConnectionOf(entry);
  const bool dials = entry.linkType == "Modem";
  if (connection.isEmpty()) {
    OnConnectionEdited();  // what is shown already stays
  } else {
    ShowConnection(connection);
    if (dials || entry.linkType == "Direct") SetDialingUsable(dials);
  }
  if (entry.temperatureUnit == "°C") optTempMode_[0].setChecked(true);
  if (entry.temperatureUnit == "°F") optTempMode_[1].setChecked(true);
}

void ConnectionWindow::ShowConnection(const QString& connection) {
  if (cboModemName_->currentText() != connection) cboModemName_->setEditText(connection);
  linkPages_->setCurrentIndex(connection == TcpConnection ? 1 : 0);
  QString description = connection;
  for (const SerialPortInfo& port : ports_)
    if (port.Port == connection) description = QString("Desc: %1  (%2 )").arg(port.Kind, port.Maker);
  lblPort_->setText(description);
}

void ConnectionWindow::OnConnectionEdited() {
  const QString connection = cboModemName_->currentText();
  ShowConnection(connection);
  SetDialingUsable(!IsComPort(connection));
}

void ConnectionWindow::SetDialingUsable(bool usable) {
  txtPhoneNumber_->setEnabled(usable);
  dialing_->SetUsable(usable);
}

void ConnectionWindow::OnTargetChosen() {
  const bool network = Target() == ConnectionChoice::Target::Network;
  for (QWidget* control : QList<QWidget*>{cboNetworkName_, cmdPhoneBook_, chkPollAsNewNetwork_})
    control->setEnabled(network);
  if (network) {
    cboModemName_->SetLines(ConnectionNames(ports_));
    ShowNetwork(cboNetworkName_->currentText());
  } else {
    const QStringList ports = SerialPortNames(ports_);
    cboModemName_->SetLines(ports);
    ShowConnection(ports.value(ports.size() - 1));
  }
}

void ConnectionWindow::OpenPhoneBook() {
  TakeTypedNetwork();
  PhoneBookWindow& window = phoneBook_.Open(cboNetworkName_->currentText());
  connect(&window, &PhoneBookWindow::Picked, this, &ConnectionWindow::OnNetworkPicked);
  connect(&window, &PhoneBookWindow::PrintWanted, this,
          [] { PrintOrSay(PhoneBookReport(PhoneBook, ReportFor::Printer)); });
  connect(&window, &PhoneBookWindow::SaveWanted, this, [] {
    SaveReportAs(PhoneBookReport(PhoneBook, ReportFor::File), "Save Network Phone Book As",
                 "NetworkPhoneBook");
  });
  window.PresentOver(this);
}

void ConnectionWindow::OnNetworkPicked(const QString& name) {
  cboNetworkName_->SetLines(NetworksInPhoneBook());
  // The choice between deg C and deg F stays as it is.
  const bool celsius = optTempMode_[0].isChecked();
  ShowNetwork(name);
  optTempMode_[celsius ? 0 : 1].setChecked(true);
  if (FindNetwork(name) >= 0) OnConnectionEdited();
}

ConnectionChoice::Target ConnectionWindow::Target() const {
  if (optNetworkOption_[1].isChecked()) return ConnectionChoice::Target::SingleUnit;
  if (optNetworkOption_[2].isChecked()) return ConnectionChoice::Target::SingleSensor;
  return ConnectionChoice::Target::Network;
}

bool ConnectionWindow::CheckFields() {
  const QString port = fraTCPIP_->txtPort->text();
  const bool soundPort = port.toUShort() > 0;
  const auto missing = FindMissingField(cboModemName_->currentText(), txtPhoneNumber_->text(),
                                        fraTCPIP_->txtHost->text(), soundPort ? port : QString());
  if (!missing) return true;
  QWidget* const boxes[] = {cboModemName_, txtPhoneNumber_, fraTCPIP_->txtHost, fraTCPIP_->txtPort};
  ShowMessage(missing->text, "Field Missing");
  boxes[missing->box]->setFocus();
  return false;
}

// The entry for networks without a name of their own keeps how the latest connection was made.
void ConnectionWindow::RememberSettings(const QString& dialString) {
  const QString connection = cboModemName_->currentText();
  PhoneBookEntries entries = PhoneBook;
  for (PhoneBookEntry& entry : entries) {
    if (entry.name != AutoPollNetwork) continue;
    if (!IsComPort(connection)) {
      entry.modemNumber = dialString;  // holds the prefixes
      entry.outsideLine.clear();
      entry.callWaiting.clear();
    }
    entry.connectUsing = connection;
    entry.temperatureUnit = optTempMode_[0].isChecked() ? "°C" : "°F";
    entry.linkType = LinkTypeOf(connection, fraTCPIP_->txtHost->text(), fraTCPIP_->txtPort->text());
    const QString refused = FirstRefusedCharacter(entry.modemNumber + entry.linkType, {});
    if (refused.isEmpty()) continue;
    ShowMessage(QString("The phone book cannot keep %1. This connection is not remembered.").arg(refused),
                "Network Phone Book");
    return;
  }
  if (entries != PhoneBook && !SavePhoneBook(entries)) SayPhoneBookNotSaved();
}

void ConnectionWindow::Connect() {
  TakeTypedNetwork();
  if (!CheckFields()) return;
  const QString connection = cboModemName_->currentText();
  ConnectionChoice choice;
  choice.target = Target();
  if (choice.target == ConnectionChoice::Target::Network) choice.networkName = cboNetworkName_->currentText();
  choice.checkForNewControllers = chkPollAsNewNetwork_->isChecked();
  choice.road = RoadOf(connection, choice.target);
  choice.device = connection;
  choice.dialString = dialing_->DialString(txtPhoneNumber_->text());
  choice.host = fraTCPIP_->txtHost->text();
  choice.port = fraTCPIP_->txtPort->text().toInt();

  TemperatureUnit = optTempMode_[0].isChecked() ? "C" : "F";
  StoreLastNetwork(choice.networkName);
  RememberSettings(choice.dialString);
  emit ConnectWanted(choice);
}
