// What every control can do, whatever its kind: its own flags, its colours, its tooltip and its place.
#pragma once

#include <QColor>
#include <QSignalBlocker>
#include <QWidget>

// Gives a control the name that tests and tools find it by.
//   auto* ok = Named("cmdOk", new QPushButton("OK"));
template <class Control>
Control* Named(const QString& name, Control* control) {
  control->setObjectName(name);
  return control;
}

// The control's own flags, whatever the frames and windows around it show.
bool IsShown(const QWidget* control);
bool IsEnabled(const QWidget* control);

// The text that a control shows: a label's, a button's, a text box's, a frame's title.
QString Caption(const QWidget* control);
void SetCaption(QWidget* control, const QString& caption);

// Colours are given as 0x00BBGGRR. A disabled control stays grey.
using Color = quint32;
inline constexpr Color Black = 0x000000;
inline constexpr Color White = 0xFFFFFF;
inline constexpr Color Blue = 0xFF0000;
inline constexpr Color Green = 0x00FF00;
inline constexpr Color Red = 0x0000FF;
QColor ToQColor(Color color);
Color ToColor(const QColor& color);
Color ForeColor(const QWidget* control);
void SetForeColor(QWidget* control, Color color);
void SetBackColor(QWidget* control, Color color);
void SetBold(QWidget* control, bool bold);
bool IsBold(const QWidget* control);

// Plain text always, in lines of 240 pixels at most. toolTip() gives the text back as it was set.
void SetToolTip(QWidget* control, const QString& text);
// The same text as markup, for views that have a tooltip for each cell.
QString ToolTipMarkup(const QString& text);

// Places are given in twips, of which 15 make a pixel, or fewer where the user has the fonts larger.
int PixelsOfTwips(int twips);
int TwipsOfPixels(int pixels);
void Place(QWidget* control, int left, int top, int width, int height);

// So that nothing jumps under the mouse when the control comes and goes.
void KeepRoomFor(QWidget* control);

// Saves a picture of the control or window as it would look on the screen. False when it can't be written.
bool SavePicture(QWidget* widget, const QString& path);

// Changes a control without running its handlers:  Silently(chkAuto)->setChecked(true);
template <class Control>
class SilentAccess {
 public:
  explicit SilentAccess(Control* control) : control_(control), blocker_(control) {}
  Control* operator->() const { return control_; }

 private:
  Control* control_;
  QSignalBlocker blocker_;
};
template <class Control>
SilentAccess<Control> Silently(Control* control) {
  return SilentAccess<Control>(control);
}
template <class Control>
SilentAccess<Control> Silently(Control& control) {
  return SilentAccess<Control>(&control);
}
