#include "connection/connection_window.h"

#include <QApplication>
#include <QFile>
#include <QGridLayout>
#include <QGroupBox>

#include "core/serial_ports.h"
#include "core/shared_state.h"
#include "core/small_services.h"
#include "phone_book/connections.h"
#include "phone_book/current_network.h"
#include "platform/control.h"
#include "platform/message_box.h"
#include "platform/settings.h"
#include "reports/phone_book_report.h"

namespace {

constexpr int Indent = 24;  // what belongs to an option stands below its text
constexpr int BoxDistance = 8;
const char* const TargetNames[] = {"Korvel Network (Trunkline / Branchline)", "Single VRX / NTC / BC",
                                   "Single Comfort Sensor", "Standalone Zone Link"};

template <class Control>
Control* Named(const QString& name, Control* control) {
  control->setObjectName(name);
  return control;
}

// All boxes of the window stand in one column, behind the longest caption.
int CaptionWidth() {
  return QFontMetrics(QApplication::font()).horizontalAdvance("Network Modem Phone Number") + 10;
}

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
  auto* update = Named("lblUpdate", new Label("Check for  Software Update"));
  update->setCursor(Qt::PointingHandCursor);
  SetToolTip(update, SoftwareUpdatePage());
  SetForeColor(update, 0xff0000);
  QFont font = update->font();
  font.setBold(true);
  font.setUnderline(true);
  update->setFont(font);
  connect(update, &Label::Clicked, this, [] { OpenSoftwareUpdatePage(); });

  auto* connectButton = Named("cmdDoneParameters", new QPushButton("&Connect"));
  connectButton->setMinimumSize(140, 36);
  connect(connectButton, &QPushButton::clicked, this, &ConnectionWindow::Connect);
  SetDefaultButton(connectButton);

  auto* last = new QHBoxLayout;
  last->addWidget(CreateTemperatureOptions());
  last->addSpacing(16);
  last->addWidget(update, 0, Qt::AlignBottom);
  last->addStretch();
  last->addWidget(connectButton, 0, Qt::AlignBottom);

  auto* all = new QVBoxLayout(this);
  all->setContentsMargins(16, 16, 16, 16);
  all->setSpacing(12);
  all->addWidget(CreateNetworkOptions());
  all->addWidget(CreateLinkBoxes());
  all->addLayout(last);
}

QWidget* ConnectionWindow::CreateNetworkOptions() {
  auto* frame = new QGroupBox("Network Options");
  auto* rows = new QVBoxLayout(frame);
  rows->setSpacing(10);
  for (int target = 0; target < 4; ++target)
    rows->addWidget(optNetworkOption_.Add(target, new OptionButton(TargetNames[target])), 0, Qt::AlignLeft);
  optNetworkOption_[0].setChecked(true);
  optNetworkOption_[3].setEnabled(false);
  optNetworkOption_.Connect(&OptionButton::Chosen, this, [this](int) { OnTargetChosen(); });

  cboNetworkName_ = Named("cboNetworkName", new EditableComboBox);
  cmdPhoneBook_ = Named("cmdPhoneBook", new QPushButton(" &Phone Book"));
  chkPollAsNewNetwork_ = Named("chkPollAsNewNetwork", new QCheckBox("Check for new controllers"));
  connect(cboNetworkName_, &EditableComboBox::Chosen, this,
          [this] { ShowNetwork(cboNetworkName_->currentText()); });
  connect(cmdPhoneBook_, &QPushButton::clicked, this, &ConnectionWindow::OpenPhoneBook);

  auto* network = new QGridLayout;
  network->setContentsMargins(Indent, 0, 0, 6);
  network->addWidget(new Label("Network Name"), 0, 0);
  network->addWidget(cboNetworkName_, 0, 1);
  network->addWidget(cmdPhoneBook_, 0, 2);
  network->addWidget(chkPollAsNewNetwork_, 1, 1);
  network->setColumnStretch(1, 1);
  network->setHorizontalSpacing(BoxDistance);
  network->setColumnMinimumWidth(0, CaptionWidth() - Indent);
  rows->insertLayout(1, network);
  return frame;
}

QWidget* ConnectionWindow::CreateLinkBoxes() {
  auto* frame = new QGroupBox("Connection");
  cboModemName_ = Named("cboModemName", new EditableComboBox);
  lblPort_ = Named("lblPort", new Label);
  connect(cboModemName_, &EditableComboBox::Chosen, this, &ConnectionWindow::OnConnectionEdited);
  connect(cboModemName_->lineEdit(), &QLineEdit::textEdited, this, &ConnectionWindow::OnConnectionEdited);

  auto* modemBoxes = new QWidget;
  txtPhoneNumber_ = TextBox("txtParameters(10)");
  dialing_ = new DialingBoxes;
  auto* modem = new QGridLayout(modemBoxes);
  modem->setContentsMargins(0, 0, 0, 0);
  modem->addWidget(new Label("Network Modem Phone Number"), 0, 0);
  modem->addWidget(txtPhoneNumber_, 0, 1);
  modem->addWidget(dialing_, 1, 0, 1, 2);

  fraTCPIP_ = Named("fraTCPIP", new HostBoxes);
  fraTCPIP_->txtHost->setText(ReadSetting("KV/Host", "127.0.0.1").toString());
  fraTCPIP_->txtPort->setText("3001");

  // Only one of them is shown; the window keeps its size.
  linkPages_ = new QStackedWidget;
  linkPages_->addWidget(modemBoxes);
  linkPages_->addWidget(fraTCPIP_);

  auto* places = new QGridLayout(frame);
  places->setVerticalSpacing(10);
  places->addWidget(new Label("Connect Using"), 0, 0);
  places->addWidget(cboModemName_, 0, 1);
  places->addWidget(lblPort_, 0, 2);
  places->addWidget(linkPages_, 1, 0, 1, 3);
  places->setColumnMinimumWidth(1, 170);
  places->setColumnMinimumWidth(2, 190);
  for (auto* column : {places, modem, static_cast<QGridLayout*>(fraTCPIP_->layout())}) {
    column->setColumnMinimumWidth(0, CaptionWidth());
    column->setHorizontalSpacing(BoxDistance);
  }
  return frame;
}

QWidget* ConnectionWindow::CreateTemperatureOptions() {
  auto* frame = new QGroupBox("Temp. Mode");
  auto* places = new QHBoxLayout(frame);
  places->addWidget(optTempMode_.Add(0, new OptionButton("°C")));
  places->addWidget(optTempMode_.Add(1, new OptionButton("°F")));
  optTempMode_[1].setChecked(true);
  return frame;
}

void ConnectionWindow::OnLoad() {
  const QStringList connections = ConnectionNames();
  cboModemName_->SetLines(connections);
  ShowConnection(connections.first());
  OnConnectionEdited();

  if (!LoadPhoneBook()) SayNoPhoneBook();
  FillNetworks();
  const QString last = LastNetwork();
  ShowNetwork(!last.isEmpty() && FindNetwork(last) >= 0 ? last : AutoPollNetwork);
  setFixedSize(sizeHint());
}

bool ConnectionWindow::OnUnload() {
  if (!ShutdownInProgress) ShutDownProgram();
  return true;
}

void ConnectionWindow::FillNetworks() {
  QStringList names;
  for (const PhoneBookEntry& entry : PhoneBook) names.append(entry.name);
  cboNetworkName_->SetLines(names);
}

void ConnectionWindow::ShowNetwork(const QString& name) {
  cboNetworkName_->setEditText(name);
  for (const PhoneBookEntry& entry : PhoneBook)
    if (entry.name == name) ShowEntry(entry);
}

void ConnectionWindow::ShowEntry(const PhoneBookEntry& entry) {
  txtPhoneNumber_->setText(entry.modemNumber);
  dialing_->Show(entry);
  if (!entry.Host().isEmpty()) fraTCPIP_->Show(entry);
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
  for (const SerialPortInfo& port : GetSerialPorts())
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
  for (QWidget* control : {static_cast<QWidget*>(cboNetworkName_), static_cast<QWidget*>(cmdPhoneBook_),
                           static_cast<QWidget*>(chkPollAsNewNetwork_)})
    control->setEnabled(network);
  if (network) {
    cboModemName_->SetLines(ConnectionNames());
    ShowNetwork(cboNetworkName_->currentText());
  } else {
    const QStringList ports = SerialPortNames();
    cboModemName_->SetLines(ports);
    ShowConnection(ports.value(ports.size() - 1));
  }
}

void ConnectionWindow::OpenPhoneBook() {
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
  FillNetworks();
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
  }
  if (entries != PhoneBook && !SavePhoneBook(entries)) SayPhoneBookNotSaved();
}

void ConnectionWindow::Connect() {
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
