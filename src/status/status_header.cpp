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
  const auto addTitle = [grid](int index, const char* caption, int row, int column) {
    auto* title = new Label(caption);
    title->setObjectName(QString("lblTitle(%1)").arg(index));
    grid->addWidget(title, row, column, Qt::AlignRight);
  };
  addTitle(0, "Address:", 0, 0);
  add("lblunitinfo(1)", 0, 1, 2);
  addTitle(3, "Status:", 0, 4);
  add("lblunitinfo(2)", 0, 5);
  addTitle(2, "Type:", 1, 0);
  add("lblunitinfo(3)", 1, 1);
  add("lblunitinfo(4)", 1, 2);
  addTitle(4, " Mode:", 1, 4);
  add("lblSystemMode", 1, 5);
  // Wide enough that nothing moves when another device is selected.
  grid->setColumnMinimumWidth(1, fontMetrics().horizontalAdvance("WWW"));
  grid->setColumnMinimumWidth(
      2, fontMetrics().horizontalAdvance("40 Electric/Electric RTU - CSZ12 - Shoe shop"));
  grid->setColumnMinimumWidth(3, 16);
  grid->setColumnStretch(5, 1);
}

void StatusHeader::Show(Address unit, int zone) { ShowChanges(this, shown_, Header(unit, zone)); }
