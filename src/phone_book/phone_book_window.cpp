#include "phone_book/phone_book_window.h"

#include "platform/controls/control.h"

namespace {

constexpr int InfoLeft = 4080;
constexpr int InfoRight = 8175;
constexpr int LeftButtons = 240;
constexpr int RightButtons = 4440;

// The details of a network, from the top. Where the value stands beside its caption, both have the same top.
struct Detail {
  int index;
  const char* caption;
  int captionTop;
  int left, top, height;
  QString (*value)(const PhoneBookEntry&);
};

using Entry = const PhoneBookEntry&;
const Detail Details[] = {
    {0, "Network Name", 240, InfoLeft, 480, 255, [](Entry e) { return e.name; }},
    {9, "Contact Name", 840, InfoLeft, 1080, 255, [](Entry e) { return e.contact; }},
    {1, "Modem Line Number", 1440, InfoLeft, 1680, 255, [](Entry e) { return e.modemNumber; }},
    {8, "Voice Line Number", 2040, InfoLeft, 2280, 255, [](Entry e) { return e.voiceNumber; }},
    {2, "Address", 2640, InfoLeft, 2880, 495, [](Entry e) { return e.street + '\n' + e.cityLine; }},
    {3, "Connect Using", 3480, 5400, 3480, 255, [](Entry e) { return e.connectUsing; }},
    {5, "Temp. Mode", 3840, 5400, 3840, 255, [](Entry e) { return e.temperatureUnit; }},
    {10, "Host Address", 4200, 5400, 4200, 255, [](Entry e) { return e.Host(); }},
    {11, "Port Number", 4560, 5400, 4560, 255, [](Entry e) { return e.TcpPort(); }},
    {6, "To access an outside line / long distance call, dial:", 4920, InfoLeft, 5160, 255,
     [](Entry e) { return e.outsideLine; }},
    {7, nullptr, 0, 7200, 5520, 255, [](Entry e) { return e.callWaiting; }},
};

void SetHeadingFont(QWidget* control) {
  QFont font = control->font();
  font.setBold(true);
  font.setItalic(true);
  control->setFont(font);
}

}  // namespace

PhoneBookWindow::PhoneBookWindow(const QString& shownNetwork)
    : Window("frmKVSWNetworkPhoneBookX"), shownNetwork_(shownNetwork) {
  setWindowTitle("Network Phone Book");
  setFixedSize(PixelsOfTwips(8355), PixelsOfTwips(7575));

  NetworkList_ = Named("NetworkList", new ListBox(this));
  Place(NetworkList_, 240, 240, 3615, 5580);
  connect(NetworkList_, &ListBox::Chosen, this, &PhoneBookWindow::ShowDetails);
  CreateDetails();

  cmdEdit_ = AddButton("cmdEdit", "&Edit Network", LeftButtons, 6000);
  QPushButton* add = AddButton("cmdAdd", "&Add New Network", LeftButtons, 6480);
  AddButton("cmdDelete", "&Remove Network", LeftButtons, 6960)->setEnabled(false);
  QPushButton* save =
      AddButton("cmdSaveNetworkPhoneBookAs", "&Save Network Phone Book As", RightButtons, 6000);
  QPushButton* print = AddButton("cmdPrintNetworkPhoneBook", "&Print Network Phone Book", RightButtons, 6480);
  QPushButton* done = AddButton("cmdDone", "&Done", RightButtons, 6960);

  connect(cmdEdit_, &QPushButton::clicked, this, [this] { OpenDialog(NetworkDialog::Task::Edit); });
  connect(add, &QPushButton::clicked, this, [this] { OpenDialog(NetworkDialog::Task::Add); });
  connect(save, &QPushButton::clicked, this, &PhoneBookWindow::SaveWanted);
  connect(print, &QPushButton::clicked, this, &PhoneBookWindow::PrintWanted);
  connect(done, &QPushButton::clicked, this, &PhoneBookWindow::Done);
  SetDefaultButton(done);
}

void PhoneBookWindow::CreateDetails() {
  for (const Detail& detail : Details) {
    if (detail.caption) {
      auto* caption = new Label(detail.caption, this);
      SetHeadingFont(caption);
      const int right = detail.top == detail.captionTop ? detail.left : InfoRight;
      Place(caption, InfoLeft, detail.captionTop, right - InfoLeft, 255);
    }
    Label* value = NetworkInfo_.Add(detail.index, new Label(this));
    value->setFrameShape(QFrame::Box);
    value->setMargin(0);
    SetBackColor(value, White);
    Place(value, detail.left, detail.top, InfoRight - detail.left, detail.height);
  }
  chkCallWaiting_ = Named("chkCallWaiting", new QCheckBox("To disable call waiting, dial:", this));
  SetHeadingFont(chkCallWaiting_);
  Place(chkCallWaiting_, InfoLeft, 5520, 3015, 255);
}

QPushButton* PhoneBookWindow::AddButton(const QString& name, const QString& caption, int left, int top) {
  auto* button = Named(name, new QPushButton(caption, this));
  Place(button, left, top, 3615, 375);
  return button;
}

void PhoneBookWindow::OnLoad() {
  LoadPhoneBook();
  ListNetworks(static_cast<int>(NetworksInPhoneBook().lastIndexOf(shownNetwork_)));
}

void PhoneBookWindow::ListNetworks(int chosen) {
  NetworkList_->SetLines(NetworksInPhoneBook());
  NetworkList_->setCurrentRow(chosen);
  ShowDetails();
}

void PhoneBookWindow::ShowDetails() {
  const PhoneBookEntry entry = PhoneBook.value(NetworkList_->currentRow());
  for (const Detail& detail : Details) {
    const QString text = detail.value(entry);
    NetworkInfo_[detail.index].setText(text);
    SetToolTip(&NetworkInfo_[detail.index], text.trimmed());  // long ones don't fit
  }
  chkCallWaiting_->setChecked(!entry.callWaiting.isEmpty());
  cmdEdit_->setEnabled(NetworkList_->currentRow() >= 0);
}

void PhoneBookWindow::OpenDialog(NetworkDialog::Task task) {
  NetworkDialog& dialog = dialog_.Open(task, NetworkList_->currentRow());
  connect(&dialog, &NetworkDialog::Stored, this,
          [this](const QString& network) { ListNetworks(FindNetwork(network)); });
  dialog.PresentOver(this);
}

void PhoneBookWindow::Done() {
  const QString picked = NetworkList_->Line(NetworkList_->currentRow());
  LoadPhoneBook();
  emit Picked(picked);
  Unload();
}
