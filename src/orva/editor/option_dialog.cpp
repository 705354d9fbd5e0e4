#include "orva/editor/option_dialog.h"

#include <QPushButton>
#include <QScreen>

#include "platform/controls/control.h"
#include "platform/controls/label.h"

OptionDialog::OptionDialog(const QString& name, const QString& title, int stored)
    : Window(name), stored_(stored) {
  setWindowTitle(title);
  setWindowFlags(Qt::Dialog | Qt::CustomizeWindowHint | Qt::WindowTitleHint | Qt::WindowCloseButtonHint);
}

void OptionDialog::OnLoad() { codeAtOpening_ = Code(); }

void OptionDialog::OpenOver(QWidget* owner) {
  layout()->setSizeConstraint(QLayout::SetFixedSize);
  layout()->activate();
  const QWidget* below = owner->window();
  const QRect free = below->screen()->availableGeometry();
  const QSize frame = below->frameSize() - below->size();
  QRect place(QPoint(), size() + frame);
  place.moveBottomRight(below->frameGeometry().intersected(free).bottomRight());
  move(std::max(place.left(), free.left()), std::max(place.top(), free.top()));
  PresentOver(owner);
}

QBoxLayout* OptionDialog::NewButtons(QBoxLayout::Direction direction, const QString& okCaption,
                                     const QString& okName) {
  auto* ok = Named(okName, new QPushButton(okCaption));
  auto* cancel = Named("cmdCancel", new QPushButton("Cancel"));
  connect(ok, &QPushButton::clicked, this, &OptionDialog::Accept);
  connect(cancel, &QPushButton::clicked, this, [this] { Unload(); });
  SetDefaultButton(ok);
  SetCancelButton(cancel);

  auto* buttons = new QBoxLayout(direction);
  buttons->addStretch();
  buttons->addWidget(ok);
  buttons->addWidget(cancel);
  return buttons;
}

QWidget* OptionDialog::NewNote(const QString& text) {
  auto* note = new Label(text);
  note->setWordWrap(true);
  return note;
}

void OptionDialog::Accept() {
  const int raw = Code() == codeAtOpening_ ? stored_ : Code();
  Unload();
  emit Accepted(static_cast<quint8>(raw));
}
