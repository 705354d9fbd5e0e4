#include "diagnostic/device_picker.h"

#include <QScrollBar>
#include <QShortcut>
#include <QTreeWidgetItemIterator>
#include <QVBoxLayout>

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "platform/message_box.h"

namespace {

constexpr int ListedLines = 6;

QString ListLine(Address unit) {
  const int type = GetDeviceType(unit);
  const QString name = GetDeviceClassName(type).trimmed();
  if (!IsControllerType(type)) return QString("%1 - %2").arg(unit, 2, 10, QChar('0')).arg(name);
  const QString state = type == BCType ? GetUnitLinkText(unit) : GetUnitStateText(unit);
  return QString("%1 - %2 %3").arg(unit, 2, 10, QChar('0')).arg(name, state);
}

}  // namespace

DevicePicker::DevicePicker(QWidget* parent)
    : QWidget(parent),
      lblTitle5_(new Label("Network Controllers:")),
      tvwControllers_(new Tree),
      lstNetworkUnits_(new ListBox) {
  lblTitle5_->setObjectName("lblTitle(5)");
  tvwControllers_->setObjectName("tvwControllers");
  lstNetworkUnits_->setObjectName("lstNetworkUnits");
  tvwControllers_->setIndentation(10);
  tvwControllers_->setUniformRowHeights(true);
  lstNetworkUnits_->setUniformItemSizes(true);

  auto* layout = new QVBoxLayout(this);
  layout->setContentsMargins(0, 0, 0, 0);
  layout->setSpacing(4);
  layout->addWidget(lblTitle5_);
  layout->addWidget(tvwControllers_, 1);
  layout->addWidget(lstNetworkUnits_);

  connect(tvwControllers_, &Tree::NodeClicked, this, [this](QTreeWidgetItem* node) {
    const Selection picked = SelectionOf(Tree::KeyOf(node));
    Select(picked.unit ? picked : selected_);  // the network has no screen of its own
    if (picked.unit) emit Picked(picked);
  });
  connect(lstNetworkUnits_, &ListBox::Chosen, this, &DevicePicker::PickFromList);

  const auto addKeys = [this](const QList<QKeySequence>& keys, void (DevicePicker::*asked)()) {
    auto* shortcut = new QShortcut(lstNetworkUnits_);
    shortcut->setKeys(keys);
    shortcut->setContext(Qt::WidgetShortcut);
    connect(shortcut, &QShortcut::activated, this, asked);
  };
  addKeys({QKeySequence("Ctrl+Alt+R"), QKeySequence("Ctrl+Alt+Shift+R")}, &DevicePicker::ResetAllAsked);
  addKeys({QKeySequence("Ctrl+Alt+C"), QKeySequence("Ctrl+Alt+Shift+C")}, &DevicePicker::ClearAllDelaysAsked);
}

void DevicePicker::Fill(const QString& title) {
  lblTitle5_->setText(title);
  tvwControllers_->clear();
  listed_.clear();
  QStringList lines;
  for (const TreeNode& node : ControllerTree()) {
    QTreeWidgetItem* parent =
        node.parent == node.device ? nullptr : tvwControllers_->FindNode(KeyOf(node.parent));
    QTreeWidgetItem* added = tvwControllers_->AddNode(parent, KeyOf(node.device), node.text);
    added->setExpanded(node.device.zone != ZoneLinkNode);  // its units are in the list below, too
    if (!node.device.IsController()) continue;
    listed_.append(node.device.unit);
    lines.append(ListLine(node.device.unit));
  }
  lstNetworkUnits_->SetLines(lines);
  lstNetworkUnits_->setFixedHeight(ListedLines * std::max(1, lstNetworkUnits_->sizeHintForRow(0)) +
                                   2 * lstNetworkUnits_->frameWidth());
  ShowStates();
}

void DevicePicker::ShowStates() {
  for (QTreeWidgetItemIterator node(tvwControllers_); *node; ++node) {
    const QString text = LiveNodeText(SelectionOf(Tree::KeyOf(*node)));
    if (!text.isEmpty() && text != (*node)->text(0)) (*node)->setText(0, text);
  }
  for (int row = 0; row < listed_.size(); ++row) {
    const QString line = ListLine(listed_[row]);
    if (line != lstNetworkUnits_->Line(row)) lstNetworkUnits_->SetLine(row, line);
  }
}

int DevicePicker::WidthOfLongestNode() const {
  constexpr int Depth = 4, Padding = 10;
  return tvwControllers_->fontMetrics().horizontalAdvance("CSZ 31 - Heating Wait") +
         Depth * tvwControllers_->indentation() + Padding + 2 * tvwControllers_->frameWidth() +
         tvwControllers_->style()->pixelMetric(QStyle::PM_ScrollBarExtent);
}

void DevicePicker::Select(const Selection& node) {
  selected_ = node;
  tvwControllers_->setCurrentItem(tvwControllers_->FindNode(KeyOf(node)));
  Silently(lstNetworkUnits_)->setCurrentRow(static_cast<int>(listed_.indexOf(node.unit)));
}

void DevicePicker::PickFromList(int row) {
  const Selection controller{listed_.value(row), 0};
  if (!IsControllerType(GetDeviceType(controller.unit))) {
    Select(selected_);
    ShowMessage("This HVAC unit/controller is not available or not in the network.", "Network Controllers");
    return;
  }
  Select(controller);
  emit Picked(controller);
}
