// What the tabs of the setup window share: controls that show a part of the configuration, and write that
// part when the user changes them. Showing never writes.
#pragma once

#include <QCheckBox>

#include "bc_setup/bc_neighbours.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"
#include "platform/controls/scroll_bar.h"

class ConfigTab : public QWidget {
 public:
  explicit ConfigTab(BCConfig& config) : config_(config) {}

  // Once, before the first configuration is shown.
  virtual void Begin(const QList<BCUnit>&) {}
  void Show();

 protected:
  // What a control shows, and what it does with the user's choice.
  struct Binding {
    std::function<int()> read;
    std::function<void(int)> write;
  };
  Binding Bound(BCField field);

  struct BarForm {
    int minimum, maximum, step;
    std::function<QString(int)> caption;  // of a value of the bar
  };

  QCheckBox* NewCheckBox(const QString& name, const QString& caption, const Binding& binding);
  // A number that has no line picks none.
  ComboBox* NewPicker(const QString& name, const QStringList& lines, const Binding& binding);
  ScrollBar* NewBar(const QString& name, Label* label, const BarForm& form, const Binding& binding);

  void OnShow(std::function<void()> step) { showSteps_.push_back(std::move(step)); }

  static QString Indexed(const QString& name, int index) { return QString("%1(%2)").arg(name).arg(index); }
  static Label* NewNote(const QString& text);
  static QLayout* Ends(QWidget* left, QWidget* right);  // over the two ends of a bar

  BCConfig& config_;

 private:
  std::vector<std::function<void()>> showSteps_;
};
