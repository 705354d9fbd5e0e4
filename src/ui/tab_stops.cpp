#include "ui/tab_stops.h"

#include <QPainter>
#include <QStyledItemDelegate>

namespace {

class Columns : public QStyledItemDelegate {
 public:
  Columns(QObject* parent, const QList<TabStop>& stops) : QStyledItemDelegate(parent), stops_(stops) {}

  void paint(QPainter* painter, const QStyleOptionViewItem& given, const QModelIndex& line) const override {
    QStyleOptionViewItem option = given;
    initStyleOption(&option, line);
    const QStringList fields = std::exchange(option.text, QString()).split('\t');
    option.widget->style()->drawControl(QStyle::CE_ItemViewItem, &option, painter, option.widget);

    const bool selected = option.state & QStyle::State_Selected;
    painter->setPen(option.palette.color(selected ? QPalette::HighlightedText : QPalette::Text));
    const QFontMetrics& metrics = option.fontMetrics;
    for (int i = 0; i < std::min(fields.size(), stops_.size()); ++i) {
      const int left = metrics.horizontalAdvance(stops_[i].behind) -
                       (stops_[i].endsThere ? metrics.horizontalAdvance(fields[i]) : 0);
      const QRect room = option.rect.adjusted(left, 0, 0, 0);
      painter->drawText(room, Qt::AlignVCenter, metrics.elidedText(fields[i], Qt::ElideRight, room.width()));
    }
  }

  // A line is as wide as the list.
  QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& line) const override {
    return {0, QStyledItemDelegate::sizeHint(option, line).height()};
  }

 private:
  QList<TabStop> stops_;
};

}  // namespace

void SetTabStops(QListWidget* list, const QList<TabStop>& stops) {
  list->setItemDelegate(new Columns(list, stops));
}
