#include "bc_setup/bc_header.h"

#include <QHBoxLayout>

#include "core/device_types.h"
#include "core/unit_tables.h"
#include "platform/controls/control.h"
#include "ui/screen.h"

BCHeader::BCHeader(Address controller) : controller_(controller) {
  auto* row = new QHBoxLayout(this);
  row->setContentsMargins(0, 0, 0, 0);
  const auto add = [row](const char* name, const QString& title = {}) {
    auto* label = Named(name, new Label(title));
    SetBold(label, title.isEmpty());
    row->addWidget(label);
    return label;
  };
  add("lblTitle(0)", "Address:");
  lblAD_ = add("lblAD");
  lblDes_ = add("lblDes");
  row->addStretch(2);
  add("lblTitle(2)", "Controller Type:");
  lblControllerType_ = add("lblControllerType");
  lblVersion_ = add("lblVersion");
  row->addStretch(1);
  add("lblTitle(3)", "Status:");
  lblStatus_ = add("lblStatus");
  lblStatus_->setMinimumWidth(lblStatus_->fontMetrics().horizontalAdvance("Offline "));
  tmrRefresh_.SetEnabled(true);
}

void BCHeader::Fill() {
  const int type = GetDeviceType(controller_);
  lblAD_->setText(QString::number(controller_) + ' ' + GetUnitTypeName(type, controller_));
  if (IsControllerType(type)) lblControllerType_->setText(GetDeviceClassName(type).trimmed());
  if (!SingleControllerMode) lblDes_->setText(ZoneDescriptions[controller_][0]);
  lblVersion_->setText(GetVersionText(controller_));
  ShowStatus();
}

void BCHeader::ShowStatus() {
  if (GetDeviceType(controller_) != BCType) return;
  const bool offline = IsOffline(controller_);
  const bool alarm = DeviceAlarmFlag[controller_];
  SetForeColor(lblStatus_, offline || alarm ? Red : DarkGrey);
  lblStatus_->setText(offline ? "Offline" : alarm ? "Alarm" : "Online");
}

BCReportHead BCHeader::ForReport(const QList<BCUnit>& units) const {
  return {.controller = controller_,
          .address = lblAD_->text(),
          .description = lblDes_->text(),
          .type = lblControllerType_->text() + ' ' + lblVersion_->text(),
          .status = lblStatus_->text(),
          .units = units};
}
