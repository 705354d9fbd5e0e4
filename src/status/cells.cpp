#include "status/cells.h"

Cells::Cells(const StartCell* start, size_t count) {
  auto index = std::make_shared<Index>();
  for (const StartCell* cell = start; cell != start + count; ++cell) {
    index->emplace(cell->control, cells_.size());
    cells_.push_back({.control = cell->control,
                      .caption = QLatin1String(cell->caption),
                      .toolTip = QLatin1String(cell->toolTip),
                      .enabled = cell->enabled,
                      .visible = cell->visible});
  }
  index_ = std::move(index);
}

const Cell& Cells::operator[](std::string_view control) const {
  static const Cell nobody;
  const auto found = index_->find(control);
  Q_ASSERT_X(found != index_->end(), "Cells", std::string(control).c_str());
  return found == index_->end() ? nobody : cells_[found->second];
}

Cell& Cells::operator[](std::string_view control) {
  const Cell& cell = std::as_const(*this)[control];
  if (!cell.control.empty()) return const_cast<Cell&>(cell);
  static Cell nobody;
  return nobody = {};
}

void Cells::Say(std::string_view control, const QString& caption, const QString& toolTip, int colour) {
  Cell& cell = (*this)[control];
  cell.caption = caption;
  cell.toolTip = toolTip;
  cell.colour = colour;
}
