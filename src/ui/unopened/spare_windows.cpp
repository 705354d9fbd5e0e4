#include "ui/unopened/spare_windows.h"

#include <QGroupBox>
#include <QLabel>
#include <QPushButton>
#include <QScreen>
#include <QVBoxLayout>

#include "platform/controls/control.h"
#include "platform/program/program_end.h"

frmorvahelp::frmorvahelp() : Window("frmorvahelp") {
  setWindowTitle("ORVA Programming Quick Help");
  setWindowFlags(Qt::Window | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);

  auto* frame = Named("FramePlus1", new QGroupBox(windowTitle(), this));
  auto* text = Named("Label1", new QLabel("Under Construction...", frame));
  QFont large = text->font();
  large.setPointSize(18);
  large.setBold(true);
  text->setFont(large);
  auto* close = Named("ButtonPlus1", new QPushButton("&Close", frame));
  connect(close, &QPushButton::clicked, this, [this] { Unload(); });

  auto* inside = new QVBoxLayout(frame);
  inside->addWidget(text, 1, Qt::AlignCenter);
  inside->addWidget(close, 0, Qt::AlignRight);
  auto* whole = new QVBoxLayout(this);
  whole->addWidget(frame);
  whole->setSizeConstraint(QLayout::SetFixedSize);
  frame->setMinimumSize(440, 220);
}

void frmorvahelp::OnLoad() {
  adjustSize();
  move(screen()->geometry().center() - rect().center());
}

frmEndITAll::frmEndITAll()
    : Window("frmEndITAll"), timer1_(3000, [this] {
        timer1_.SetInterval(500);
        EndProgram();
      }) {
  setWindowTitle("Form1");
  timer1_.SetEnabled(true);
}
