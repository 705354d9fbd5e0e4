// Goes through the tool without a display and leaves a picture of each window:  zv_tour FOLDER
#include <QApplication>
#include <QDir>
#include <cstdio>

#include "platform/clock.h"
#include "platform/control.h"
#include "platform/message_box.h"
#include "zv/start.h"

namespace {

class Tour {
 public:
  explicit Tour(const QString& folder) : folder_(folder) {}

  // Saves every window that is on the screen now.
  void TakePictures() {
    for (QWidget* window : QApplication::topLevelWidgets()) {
      if (!window->isVisible()) continue;
      const QString name = QString("%1-%2.png").arg(++taken_, 2, 10, QChar('0')).arg(window->objectName());
      if (!SavePicture(window, folder_.filePath(name))) failed_ = true;
      std::printf("%s\n", qPrintable(name));
    }
  }

  bool Succeeded() const { return taken_ > 0 && !failed_; }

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
  qputenv("QT_QPA_PLATFORM", "offscreen");
  QApplication application(argc, argv);
  ScriptedDialogs dialogs;  // nobody is there to answer
  Tour tour(QString::fromLocal8Bit(argv[1]));
  if (!StartTool()) return 1;
  WaitHalfSecond();
  tour.TakePictures();
  return tour.Succeeded() ? 0 : 1;
}
