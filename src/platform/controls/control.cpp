#include "platform/controls/control.h"

#include <QGuiApplication>
#include <QHelpEvent>
#include <QScreen>
#include <QToolTip>
#include <QVariant>

namespace {

constexpr int ToolTipWidth = 240;

// Labels, buttons and text boxes call it their text, frames their title.
const char* CaptionProperty(const QWidget* control) {
  for (const char* name : {"text", "title"}) {
    if (control->metaObject()->indexOfProperty(name) >= 0) return name;
  }
  return "windowTitle";
}

void SetColors(QWidget* control, std::initializer_list<QPalette::ColorRole> roles, Color color) {
  QPalette palette = control->palette();
  const QColor wanted = ToQColor(color);
  if (palette.color(QPalette::Active, *roles.begin()) == wanted &&
      control->testAttribute(Qt::WA_SetPalette)) {
    return;
  }
  for (const QPalette::ColorRole role : roles) {
    palette.setColor(QPalette::Active, role, wanted);
    palette.setColor(QPalette::Inactive, role, wanted);
  }
  control->setPalette(palette);
}

QString Wrapped(const QString& text) {
  const QFontMetrics metrics(QToolTip::font());
  QStringList lines;
  for (const QString& paragraph : text.split('\n')) {
    QString line;
    for (const QString& word : paragraph.split(' ')) {
      const QString longer = line.isEmpty() ? word : line + ' ' + word;
      if (!line.isEmpty() && metrics.horizontalAdvance(longer) > ToolTipWidth) {
        lines.append(line);
        line = word;
      } else {
        line = longer;
      }
    }
    lines.append(line);
  }
  return lines.join('\n');
}

// Qt would take a text that looks like markup for markup, and names come from the bus.
class PlainToolTips : public QObject {
 public:
  bool eventFilter(QObject* object, QEvent* event) override {
    if (event->type() != QEvent::ToolTip) return false;
    const auto* control = static_cast<QWidget*>(object);
    if (control->toolTip().isEmpty()) return false;
    QToolTip::showText(static_cast<QHelpEvent*>(event)->globalPos(), ToolTipMarkup(control->toolTip()),
                       nullptr, {}, control->toolTipDuration());
    return true;
  }
};

double TwipsInPixel() {
  constexpr double TwipsInInch = 1440;
  return TwipsInInch / QGuiApplication::primaryScreen()->logicalDotsPerInch();
}

}  // namespace

bool IsShown(const QWidget* control) { return !control->isHidden(); }

bool IsEnabled(const QWidget* control) { return control->isEnabledTo(control->parentWidget()); }

QString Caption(const QWidget* control) { return control->property(CaptionProperty(control)).toString(); }

void SetCaption(QWidget* control, const QString& caption) {
  control->setProperty(CaptionProperty(control), caption);
}

Color ToColor(const QColor& color) {
  return Color(color.red()) | Color(color.green()) << 8 | Color(color.blue()) << 16;
}

QColor ToQColor(Color color) { return QColor(color & 0xff, color >> 8 & 0xff, color >> 16 & 0xff); }

Color ForeColor(const QWidget* control) {
  return ToColor(control->palette().color(QPalette::Active, QPalette::WindowText));
}

void SetForeColor(QWidget* control, Color color) {
  SetColors(control, {QPalette::WindowText, QPalette::Text, QPalette::ButtonText}, color);
}

void SetBackColor(QWidget* control, Color color) {
  control->setAutoFillBackground(true);
  SetColors(control, {QPalette::Window, QPalette::Base, QPalette::Button}, color);
}

void SetBold(QWidget* control, bool bold) {
  if (IsBold(control) == bold) return;
  QFont font = control->font();
  font.setBold(bold);
  control->setFont(font);
}

bool IsBold(const QWidget* control) { return control->font().bold(); }

void SetToolTip(QWidget* control, const QString& text) {
  static PlainToolTips* const filter = new PlainToolTips;
  if (control->toolTip() == text) return;
  control->setToolTip(text);
  control->installEventFilter(filter);  // once: installing it again moves it to the front
}

QString ToolTipMarkup(const QString& text) {
  if (text.isEmpty()) return {};
  return "<span style='white-space:pre'>" + Wrapped(text).toHtmlEscaped() + "</span>";
}

int PixelsOfTwips(int twips) { return static_cast<int>(twips / TwipsInPixel()); }
int TwipsOfPixels(int pixels) { return static_cast<int>(pixels * TwipsInPixel()); }

void Place(QWidget* control, int left, int top, int width, int height) {
  control->setGeometry(PixelsOfTwips(left), PixelsOfTwips(top), PixelsOfTwips(width), PixelsOfTwips(height));
}

void KeepRoomFor(QWidget* control) {
  QSizePolicy policy = control->sizePolicy();
  policy.setRetainSizeWhenHidden(true);
  control->setSizePolicy(policy);
}

bool SavePicture(QWidget* widget, const QString& path) { return widget->grab().save(path, "PNG"); }
