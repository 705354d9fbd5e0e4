#include "ui/screen.h"

static bool IsEmpty(const Cell& cell) {
  return !cell.caption && !cell.toolTip && !cell.foreColor && !cell.bold && !cell.enabled && !cell.shown;
}

Screen::Screen(const QList<StartCell>& start) {
  auto index = std::make_shared<Index>();
  for (const StartCell& cell : start) {
    if (!index->emplace(cell.control, cells_.size()).second)
      qCritical("The screen has two controls %s", cell.control);  // which fails a test
    cells_.push_back({.control = cell.control,
                      .caption = QLatin1String(cell.caption),
                      .toolTip = QLatin1String(cell.toolTip),
                      .enabled = cell.enabled,
                      .visible = cell.visible});
  }
  index_ = std::move(index);
}

const ScreenCell& Screen::operator[](std::string_view control) const {
  static const ScreenCell nobody;
  const auto found = index_->find(control);
  if (found != index_->end()) return cells_[found->second];
  qCritical("The screen has no control %s", std::string(control).c_str());  // which fails a test
  return nobody;
}

ScreenCell& Screen::operator[](std::string_view control) {
  const ScreenCell& cell = std::as_const(*this)[control];
  if (!cell.control.empty()) return const_cast<ScreenCell&>(cell);
  static ScreenCell nobody;
  return nobody = {};
}

void Screen::Say(std::string_view control, const QString& caption, const QString& toolTip, Color colour) {
  ScreenCell& cell = (*this)[control];
  cell.caption = caption;
  cell.toolTip = toolTip;
  cell.colour = colour;
  cell.bold = false;
}

void Screen::Enable(Controls controls, bool enabled) {
  for (const std::string_view control : controls) (*this)[control].enabled = enabled;
}

void Screen::Hide(Controls controls) {
  for (const std::string_view control : controls) (*this)[control].visible = false;
}

Cells Screen::ChangesSince(const std::optional<Screen>& earlier) const {
  Cells changes;
  for (size_t i = 0; i < cells_.size(); ++i) {
    const ScreenCell& now = cells_[i];
    const ScreenCell* before = earlier ? &earlier->cells_[i] : nullptr;
    Cell change;
    if (!before || before->caption != now.caption) change.caption = now.caption;
    if (!before || before->toolTip != now.toolTip) change.toolTip = now.toolTip;
    if (!before || before->colour != now.colour) change.foreColor = now.colour;
    if ((before && before->bold) != now.bold) change.bold = now.bold;
    if (!before || before->enabled != now.enabled) change.enabled = now.enabled;
    if (!before || before->visible != now.visible) change.shown = now.visible;
    if (IsEmpty(change)) continue;
    change.control = QLatin1String(now.control.data(), qsizetype(now.control.size()));
    changes.append(change);
  }
  return changes;
}

void ShowChanges(QWidget* panel, std::optional<Screen>& shown, const Screen& now) {
  const Cells changes = now.ChangesSince(shown);
  if (changes.isEmpty()) return;
  ShowCells(panel, changes);
  shown = now;
}
