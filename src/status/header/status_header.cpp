#include "status/header/status_header.h"

#include <QGridLayout>
#include <QScreen>

#include "platform/controls/label.h"
#include "status/header/header_screen.h"

StatusHeader::StatusHeader(QWidget* parent) : QWidget(parent) {
  auto* grid = new QGridLayout(this);
  grid->setContentsMargins(8, 4, 8, 4);
  grid->setHorizontalSpacing(8);
  grid->setVerticalSpacing(2);
  // Who it is and what it does are read first, from a step away.
  QFont bold = font();
  bold.setBold(true);
  QFont large = bold;
  large.setPointSizeF(std::max(bold.pointSizeF(), 12.0));
  const auto make = [](const char* name, const QFont& letters) {
    auto* label = new Label;
    label->setObjectName(name);
    label->setFont(letters);
    return label;
  };
  const auto addTitle = [grid](int index, const char* caption, int row, int column) {
    auto* title = new Label(caption);
    title->setObjectName(QString("lblTitle(%1)").arg(index));
    grid->addWidget(title, row, column, Qt::AlignRight);
  };
  addTitle(0, "Address:", 0, 0);
  grid->addWidget(make(HeaderField::Name, large), 0, 1);
  addTitle(3, "Status:", 0, 3);
  grid->addWidget(make(HeaderField::Status, large), 0, 4);

  addTitle(2, "Type:", 1, 0);
  auto* kindAndVersion = new QHBoxLayout;
  kindAndVersion->setSpacing(8);
  kindAndVersion->addWidget(make(HeaderField::Kind, bold));
  kindAndVersion->addWidget(make(HeaderField::Version, bold), 1);
  grid->addLayout(kindAndVersion, 1, 1);
  addTitle(4, " Mode:", 1, 3);
  Label* mode = make(HeaderField::Mode, bold);
  mode->setWordWrap(true);  // where the user's letters are large
  grid->addWidget(mode, 1, 4);

  // With room for a long name, nothing moves from one device to the next. A narrow screen hasn't that room.
  const int longName = QFontMetrics(large).horizontalAdvance("40 Electric/Electric RTU - CSZ12 - Shoe shop");
  grid->setColumnMinimumWidth(1, std::min(longName, screen()->availableSize().width() * 3 / 10));
  grid->setColumnMinimumWidth(2, 16);
  grid->setColumnStretch(4, 1);
}

void StatusHeader::Show(Address unit, int zone) { ShowChanges(this, shown_, Header(unit, zone)); }
