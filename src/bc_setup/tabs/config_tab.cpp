#include "bc_setup/tabs/config_tab.h"

#include <QHBoxLayout>

void ConfigTab::Show() {
  for (const auto& step : showSteps_) step();
}

ConfigTab::Binding ConfigTab::Bound(BCField field) {
  return {[this, field] { return config_[field]; }, [this, field](int value) { config_.Set(field, value); }};
}

QCheckBox* ConfigTab::NewCheckBox(const QString& name, const QString& caption, const Binding& binding) {
  auto* box = Named(name, new QCheckBox(caption));
  OnShow([box, binding] { Silently(box)->setChecked(binding.read()); });
  connect(box, &QCheckBox::toggled, this, binding.write);
  return box;
}

ComboBox* ConfigTab::NewPicker(const QString& name, const QStringList& lines, const Binding& binding) {
  auto* picker = Named(name, new ComboBox);
  picker->SetLines(lines);
  OnShow([picker, binding] { Silently(picker)->setCurrentIndex(binding.read()); });
  connect(picker, &ComboBox::Chosen, this, binding.write);
  return picker;
}

ScrollBar* ConfigTab::NewBar(const QString& name, Label* label, const BarForm& form, const Binding& binding) {
  auto* bar = Named(name, new ScrollBar(Qt::Horizontal));
  bar->SetRange(form.minimum, form.maximum);
  bar->SetSteps(form.step, form.step);
  const auto describe = [label, caption = form.caption](int value) { label->setText(caption(value)); };
  OnShow([bar, binding, describe] {
    Silently(bar)->SetValue(binding.read());
    describe(binding.read());
  });
  connect(bar, &ScrollBar::Scrolled, this, describe);
  connect(bar, &ScrollBar::Changed, this, [binding, describe](int value) {
    describe(value);
    binding.write(value);
  });
  return bar;
}

Label* ConfigTab::NewNote(const QString& text) {
  auto* note = new Label("Note: " + text);
  QFont italic = note->font();
  italic.setItalic(true);
  note->setFont(italic);
  return note;
}

QLayout* ConfigTab::Ends(QWidget* left, QWidget* right) {
  auto* row = new QHBoxLayout;
  row->addWidget(left);
  row->addStretch();
  row->addWidget(right);
  return row;
}
