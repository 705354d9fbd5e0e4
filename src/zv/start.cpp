#include "zv/start.h"

#include <QVBoxLayout>

#include "platform/label.h"
#include "platform/window.h"

void StartTool() {
  auto* window = new Window("frmKVSWSplash");
  window->setWindowTitle("ZV");
  auto* layout = new QVBoxLayout(window);
  layout->addWidget(new Label("ZV " ZV_VERSION));
  window->resize(400, 200);
  window->Present();
}
