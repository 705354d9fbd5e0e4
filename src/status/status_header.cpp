#include "status/status_header.h"

#include <QGridLayout>

#include "platform/label.h"
#include "status/header.h"

StatusHeader::StatusHeader(QWidget* parent) : QWidget(parent) {
  auto* grid = new QGridLayout(this);
  grid->setContentsMargins(8, 4, 8, 4);
  grid->setHorizontalSpacing(8);
  grid->setVerticalSpacing(2);
  const auto add = [this, grid](const char* name, int row, int column, int columns = 1) {
    auto* label = new Label;
    label->setObjectName(name);
    SetBold(label, true);
    grid->addWidget(label, row, column, 1, columns);
  };
  grid->addWidget(new Label("Address:"), 0, 0);
  add("lblunitinfo(1)", 0, 1, 2);
  grid->addWidget(new Label("Status:"), 0, 4);
  add("lblunitinfo(2)", 0, 5);
  grid->addWidget(new Label("Type:"), 1, 0);
  add("lblunitinfo(3)", 1, 1);
  add("lblunitinfo(4)", 1, 2);
  grid->addWidget(new Label("Mode:"), 1, 4);
  add("lblSystemMode", 1, 5);
  grid->setColumnMinimumWidth(
      2, fontMetrics().horizontalAdvance("40 Electric/Electric RTU - CSZ12 - Shoe shop"));
  grid->setColumnMinimumWidth(3, 16);
  grid->setColumnStretch(5, 1);
}

void StatusHeader::Show(Address unit, int zone) { ShowChanges(this, shown_, Header(unit, zone)); }
