// What a screen says, control by control, before any window shows it. Windows, printed reports and saved
// reports all read the same cells.
#pragma once

#include <QString>

#include <memory>
#include <string_view>
#include <unordered_map>
#include <vector>

// Colours are 0x00BBGGRR. A colour only underlines what the text says already.
inline constexpr int Black = 0x000000;
inline constexpr int Blue = 0xFF0000;  // the unit is busy with it, or waits
inline constexpr int Red = 0x0000FF;
inline constexpr int DarkGrey = 0x202020;
inline int StatusForeColor = Black;  // everything else

struct Cell {
  std::string_view control;  // its object name, such as "lblDemand(3)"
  QString caption;
  QString toolTip;
  int colour = Black;
  bool enabled = true;
  bool visible = true;

  bool operator==(const Cell&) const = default;
};

struct StartCell {
  const char* control;
  const char* caption = "";
  bool enabled = true;
  bool visible = true;
  const char* toolTip = "";
};

class Cells {
 public:
  template <size_t Count>
  explicit Cells(const StartCell (&start)[Count]) : Cells(start, Count) {}

  // A name that isn't there gives a cell that nobody sees.
  Cell& operator[](std::string_view control);
  const Cell& operator[](std::string_view control) const;
  const QString& Caption(std::string_view control) const { return (*this)[control].caption; }

  void Say(std::string_view control, const QString& caption, const QString& toolTip = {}, int colour = Black);

  auto begin() const { return cells_.begin(); }
  auto end() const { return cells_.end(); }
  size_t size() const { return cells_.size(); }
  const Cell& At(size_t index) const { return cells_[index]; }

 private:
  using Index = std::unordered_map<std::string_view, size_t>;
  Cells(const StartCell* start, size_t count);

  std::vector<Cell> cells_;
  std::shared_ptr<const Index> index_;  // the copies of a start state share it
};
