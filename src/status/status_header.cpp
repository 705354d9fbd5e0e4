#include "status/status_header.h"

#include <QGridLayout>

#include "platform/label.h"
#include "status/header.h"

StatusHeader::StatusHeader(QWidget* parent) : QWidget(parent) {
  const struct {
    const char* title;
    const char* value;
    int row, column;
  } places[] = {{"Address:", "lblunitinfo(1)", 0, 0},
                {"Status:", "lblunitinfo(2)", 0, 2},
                {"Type:", "lblunitinfo(3)", 0, 4},
                {"", "lblunitinfo(4)", 0, 5},
                {" Mode:", "lblSystemMode", 1, 0}};
  auto* grid = new QGridLayout(this);
  grid->setContentsMargins(8, 4, 8, 4);
  grid->setHorizontalSpacing(8);
  grid->setVerticalSpacing(2);
  for (const auto& [title, value, row, column] : places) {
    if (*title) grid->addWidget(new Label(QString(title).trimmed()), row, column);
    auto* label = new Label;
    label->setObjectName(value);
    SetBold(label, true);
    grid->addWidget(label, row, column + 1, 1, row == 1 ? 6 : 1);
  }
  grid->setColumnStretch(1, 3);
  grid->setColumnStretch(3, 2);
  grid->setColumnStretch(6, 1);
}

void StatusHeader::Show(Address unit, int zone) {
  const Screen now = Header(unit, zone);
  ShowChanges(this, shown_, now);
}
