// The controls of the connection window and their places.
#include <QApplication>
#include <QGridLayout>
#include <QGroupBox>

#include "connection/connection_window.h"
#include "datalog/show_workbook.h"
#include "platform/controls/control.h"
#include "ui/software_update.h"

namespace {

constexpr int Indent = 24;  // what belongs to an option stands below its text
constexpr int BoxDistance = 8;
const char* const TargetNames[] = {"Korvel Network (Trunkline / Branchline)", "Single VRX / NTC / BC",
                                   "Single Comfort Sensor", "Standalone Zone Link"};

// All boxes of the window stand in one column, behind the longest caption.
int CaptionWidth() {
  return QFontMetrics(QApplication::font()).horizontalAdvance("Network Modem Phone Number") + 10;
}

}  // namespace

void ConnectionWindow::MakeControls() {
  auto* update = Named("lblUpdate", SoftwareUpdateLink());
  SetToolTip(update, SoftwareUpdatePage());
  cmdDoneParameters_ = Named("cmdDoneParameters", new QPushButton("&Connect"));
  cmdDoneParameters_->setMinimumSize(140, 36);
  auto* browseLog = Named("cmdBrowseLogFile", new QPushButton("Browse Log"));
  browseLog->setMinimumHeight(36);
  connect(browseLog, &QPushButton::clicked, this, [browseLog] { BrowseLogReport(browseLog); });

  auto* last = new QHBoxLayout;
  last->addWidget(CreateTemperatureOptions());
  last->addSpacing(16);
  last->addWidget(update, 0, Qt::AlignBottom);
  last->addStretch();
  last->addWidget(browseLog, 0, Qt::AlignBottom);
  last->addWidget(cmdDoneParameters_, 0, Qt::AlignBottom);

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

  cboNetworkName_ = Named("cboNetworkName", new EditableComboBox);
  cmdPhoneBook_ = Named("cmdPhoneBook", new QPushButton(" &Phone Book"));
  chkPollAsNewNetwork_ = Named("chkPollAsNewNetwork", new QCheckBox("Check for new controllers"));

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

  auto* modemBoxes = new QWidget;
  txtPhoneNumber_ = TextBox("txtParameters(10)");
  dialing_ = new DialingBoxes;
  auto* modem = new QGridLayout(modemBoxes);
  modem->setContentsMargins(0, 0, 0, 0);
  modem->addWidget(new Label("Network Modem Phone Number"), 0, 0);
  modem->addWidget(txtPhoneNumber_, 0, 1);
  modem->addWidget(dialing_, 1, 0, 1, 2);

  fraTCPIP_ = Named("fraTCPIP", new HostBoxes);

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
