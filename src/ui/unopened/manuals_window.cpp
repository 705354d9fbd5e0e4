#include "ui/unopened/manuals_window.h"

#include <QGridLayout>
#include <QScreen>

#include "core/manuals.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "ui/help_menu.h"

namespace {

const char* FirstGuide() {
  for (const Manual& manual : Manuals) {
    if (manual.group == ManualGroup::VrxGuide) return manual.file;
  }
  return "";
}

}  // namespace

frmKVSWUserManual::frmKVSWUserManual() : Window("frmKVSWUserManual") {
  setWindowTitle("Korvel Software");
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
  SetBackColor(this, Black);
  auto* places = new QGridLayout(this);
  places->setContentsMargins(40, 40, 40, 24);
  places->setSpacing(20);
  places->setColumnStretch(1, 1);

  const auto addLink = [&](const QString& name, const QString& text, double size, int row, int column) {
    auto* link = new Label(text);
    link->setObjectName(name);
    SetForeColor(link, White);
    QFont font("Arial Black");
    font.setPointSizeF(size);
    link->setFont(font);
    link->setCursor(Qt::PointingHandCursor);
    places->addWidget(link, row, column, column ? Qt::AlignLeft : Qt::AlignCenter);
    return link;
  };
  int row = 0;
  for (const auto& [name, text, file] :
       {std::tuple("ZVManual", "ZV Software Manual", "Zelvo_First_Steps.pdf"),
        {"VRXManual", "VRX User Manual", FirstGuide()}}) {
    for (Label* link : {addLink(QString("imgZVButton(%1)").arg(row), "▶", 14.25, row, 0),
                        addLink(name, text, 14.25, row, 1)}) {
      connect(link, &Label::Clicked, this, [manual = file] { OpenManual(manual); });
    }
    ++row;
  }
  Label* back = addLink("Quit", "BACK", 11.25, row, 1);
  places->setAlignment(back, Qt::AlignRight | Qt::AlignBottom);
  connect(back, &Label::Clicked, this, [this] { Unload(); });
  setFixedSize(480, 260);
}

void frmKVSWUserManual::OnLoad() { move(screen()->geometry().center() - rect().center()); }
