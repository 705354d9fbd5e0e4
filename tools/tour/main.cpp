// Goes through the tool without a display, on a simulated network, and leaves a picture of each window:
//   zv_tour FOLDER
#include <QAbstractButton>
#include <QApplication>
#include <QDir>
#include <QSettings>
#include <QTemporaryDir>
#include <QTemporaryFile>
#include <cstdio>

#include "bus/connect.h"
#include "core/shared_state.h"
#include "platform/clock.h"
#include "platform/control.h"
#include "platform/grid.h"
#include "platform/message_box.h"
#include "platform/program_end.h"
#include "platform/settings.h"
#include "platform/tab_strip.h"
#include "platform/window.h"
#include "simulator/shipped_networks.h"
#include "simulator/simulated_link.h"
#include "zv/start.h"

namespace {

class Tour {
 public:
  explicit Tour(const QString& folder) : folder_(folder) {}

  void Click(const QString& window, const QString& button) {
    const Window* opened = FindWindow(window);
    auto* found = opened ? opened->findChild<QAbstractButton*>(button) : nullptr;
    if (!found) return Fail("There is no " + button + " in " + window);
    found->click();
    Clock::Run(500);
  }

  void Show(const QString& window) {
    Window* opened = FindWindow(window);
    const QString name = QString("%1-%2.png").arg(++taken_, 2, 10, QChar('0')).arg(window);
    if (!opened || !opened->isVisible() || !SavePicture(opened, folder_.filePath(name)))
      return Fail("There is no picture of " + window);
    std::printf("%s\n", qPrintable(name));
  }

  // The device with that address, from the network view.
  void Open(const QString& address) {
    const Window* view = FindWindow("frmZVNetwork");
    auto* grid = view ? view->findChild<Grid*>("GridCtl") : nullptr;
    for (int row = 0; grid && row < grid->RowCount(); ++row) {
      if (grid->Text(row, 0) == address) emit grid->CellClicked(row, 0);
    }
    Clock::Run(15000);
  }

  void ChooseTab(const QString& caption) {
    const Window* diagnostic = FindWindow("frmZVDiagnostic");
    auto* tabs = diagnostic ? diagnostic->findChild<TabStrip*>("UnitInfo") : nullptr;
    for (int tab = 0; tabs && tab < tabs->count(); ++tab) {
      if (tabs->tabText(tab) == caption) tabs->setCurrentIndex(tab);
    }
    Clock::Run(15000);
  }

  void Fail(const QString& reason) {
    std::fprintf(stderr, "zv_tour: %s\n", qPrintable(reason));
    failed_ = true;
  }
  bool Failed() const { return failed_; }

 private:
  QDir folder_;
  int taken_ = 0;
  bool failed_ = false;
};

}  // namespace

int main(int argc, char** argv) {
  if (argc != 2) {
    std::fprintf(stderr, "usage: zv_tour FOLDER\n");
    return 2;
  }
  // A screen as small notebooks have it.
  QTemporaryFile screen;
  if (!screen.open()) return 1;
  screen.write(R"({"screens": [{"name": "notebook", "x": 0, "y": 0, "width": 1366, "height": 768,
                   "logicalDpi": 96, "logicalBaseDpi": 96, "dpr": 1}]})");
  screen.flush();
  qputenv("QT_QPA_PLATFORM", "offscreen:configfile=" + screen.fileName().toLocal8Bit());
  QApplication application(argc, argv);
  QTemporaryDir home;  // the user's own phone book and settings have no part in it
  QSettings::setPath(QSettings::NativeFormat, QSettings::UserScope, home.path() + "/settings");
  WriteSetting("KV/Location", home.path() + "/user/");
  ScriptedDialogs dialogs;  // nobody is there to answer
  Clock::Simulate(QDateTime::currentDateTime());
  SimulatedNetwork network(ShippedNetwork("full"));
  UseLinkForTests([&](const ConnectionChoice&) { return std::make_unique<SimulatedLink>(network); });

  Tour tour(QString::fromLocal8Bit(argv[1]));
  AtProgramEnd([&] {
    home.remove();
    std::fflush(nullptr);
    if (tour.Failed()) std::_Exit(EXIT_FAILURE);
  });
  if (!StartTool()) return 1;
  tour.Show("frmStartUp");
  tour.Click("frmStartUp", "cmdPhoneBook");
  tour.Show("frmKVSWNetworkPhoneBookX");
  tour.Click("frmKVSWNetworkPhoneBookX", "cmdEdit");
  tour.Show("frmKVSWAddNewNetworkX");
  tour.Click("frmKVSWAddNewNetworkX", "cmdCancel");
  tour.Click("frmKVSWNetworkPhoneBookX", "cmdDone");
  tour.Click("frmStartUp", "cmdDoneParameters");
  Clock::Run(60000);
  tour.Show("frmKVSWSplash");
  if (!WaitUntil([] { return NetworkEstablished; }, 3600000)) tour.Fail("The search for devices has no end");
  Clock::Run(600000);
  tour.Show("frmZVNetwork");
  tour.Open("04");
  for (const char* tab : {"Status", "Errors"}) {
    tour.ChooseTab(tab);
    tour.Show("frmZVDiagnostic");
  }
  UnloadWindow("frmZVDiagnostic");
  Clock::Run(15000);
  UnloadWindow("frmZVNetwork");  // and with it the program
  tour.Fail("The program doesn't end");
  return EXIT_FAILURE;
}
