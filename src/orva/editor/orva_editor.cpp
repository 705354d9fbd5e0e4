#include "orva/editor/orva_editor.h"

#include <QFocusEvent>
#include <QGridLayout>
#include <QPushButton>
#include <QTextEdit>

#include "core/shared_state.h"
#include "orva/editor/option_dialog.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/controls/scroll_bar.h"

namespace {

// The labels around the bar.
enum ScrollLabel {
  MinimumLabel,
  MaximumLabel,
  ValueLabel,
  MinimumTitle,
  MaximumTitle,
  FirstReading,
  ApplyNote = 12,
  CountLabel = 15,
};

Label* NewLabel(int index, const QString& text = {}, Qt::Alignment alignment = Qt::AlignCenter) {
  auto* label = Named(QString("lblscroll(%1)").arg(index), new Label(text));
  label->setAlignment(alignment | Qt::AlignVCenter);
  return label;
}

QPushButton* NewButton(const QString& name, const QString& caption, const QString& toolTip) {
  auto* button = Named(name, new QPushButton(caption));
  SetToolTip(button, toolTip);
  return button;
}

OptionDialog* NewDialogFor(const ParameterEdit& edit) {
  switch (edit.Dialog()) {
    case OptionDialogKind::SupplyVAV:
      return NewSupplyVAVDialog(edit.Stored());
    case OptionDialogKind::SignalSources:
      return NewSignalSourcesDialog(edit.Stored());
    case OptionDialogKind::ExhaustFan:
      return NewExhaustFanDialog(edit.Stored());
    case OptionDialogKind::DigitalOutput:
      return NewDigitalOutputDialog(edit.Row().place, edit.Stored());
    case OptionDialogKind::OfSensor:
    case OptionDialogKind::None:
      break;
  }
  return nullptr;
}

}  // namespace

OrvaEditor::OrvaEditor(WorkingSet& set, QWidget* parent)
    : QGroupBox("Edit Selected Parameter", parent),
      set_(set),
      title_(Named("lblOrvaName", new Label)),
      lblOrvaDes_(Named("lblOrvaDes", new QTextEdit)),
      vscroll_(Named("vscroll", new ScrollBar(Qt::Horizontal))),
      minimum_(NewLabel(MinimumLabel, {}, Qt::AlignLeft)),
      maximum_(NewLabel(MaximumLabel, {}, Qt::AlignRight)),
      value_(NewLabel(ValueLabel)),
      count_(NewLabel(CountLabel)),
      applyNote_(NewLabel(ApplyNote, "Must Apply Value Changes")),
      cmdOptions_(NewButton("cmdOrvaOptions", "Options...", "choose this parameter's options")),
      cmdDefault_(NewButton("cmdORVA(7)", "Default", "Use the factory default value for this parameter")),
      cmdApply_(NewButton("cmdORVA(8)", "Apply", "save modifications to this parameter for uploading")),
      cmdCancel_(NewButton("cmdORVA(9)", "Cancel", "return to the previously configured value")) {
  for (int reading = 0; reading < MostReadings; ++reading) readings_ << NewLabel(FirstReading + reading);
  LayOut();

  vscroll_->installEventFilter(this);
  connect(vscroll_, &ScrollBar::Changed, this, &OrvaEditor::Move);
  // For a value outside the limits the bar stands at an end already. A step towards that end chooses it.
  connect(vscroll_, &ScrollBar::actionTriggered, this, [this] {
    if (edit_ && edit_->IsOutsideLimits() && vscroll_->Value() == edit_->BarPosition())
      Move(vscroll_->Value());
  });
  connect(cmdOptions_, &QPushButton::clicked, this, &OrvaEditor::OpenOptions);
  connect(cmdDefault_, &QPushButton::clicked, this, &OrvaEditor::Default);
  connect(cmdApply_, &QPushButton::clicked, this, &OrvaEditor::Apply);
  connect(cmdCancel_, &QPushButton::clicked, this, &OrvaEditor::Cancel);
  Clear();
}

OrvaEditor::~OrvaEditor() { CloseOptions(); }

void OrvaEditor::LayOut() {
  SetBold(title_, true);
  title_->setWordWrap(true);
  SetBold(value_, true);
  SetForeColor(applyNote_, Red);
  KeepRoomFor(applyNote_);
  lblOrvaDes_->setReadOnly(true);
  lblOrvaDes_->setTabChangesFocus(true);
  vscroll_->setMinimumHeight(cmdApply_->sizeHint().height());
  vscroll_->setContextMenuPolicy(Qt::NoContextMenu);

  auto* scale = new QGridLayout;
  scale->addWidget(NewLabel(MinimumTitle, "Min", Qt::AlignLeft), 0, 0);
  scale->addWidget(value_, 0, 1);
  scale->addWidget(NewLabel(MaximumTitle, "Max", Qt::AlignRight), 0, 2);
  scale->addWidget(minimum_, 1, 0);
  scale->addWidget(count_, 1, 1);
  scale->addWidget(maximum_, 1, 2);
  for (int column = 0; column < 3; ++column) scale->setColumnStretch(column, 1);

  auto* readings = new QHBoxLayout;
  for (Label* reading : readings_) readings->addWidget(reading);

  auto* buttons = new QHBoxLayout;
  buttons->addWidget(cmdOptions_);
  buttons->addStretch();
  for (QPushButton* button : {cmdDefault_, cmdApply_, cmdCancel_}) buttons->addWidget(button);

  auto* column = new QVBoxLayout(this);
  column->addWidget(title_);
  column->addWidget(lblOrvaDes_, 1);
  column->addLayout(scale);
  column->addWidget(vscroll_);
  column->addLayout(readings);
  column->addWidget(applyNote_);
  column->addLayout(buttons);
}

void OrvaEditor::Show(OrvaNumber number) {
  const std::optional<ParameterEdit> edit = ParameterEdit::Begin(set_, number);
  if (!edit) return Clear();
  CloseOptions();
  edit_ = edit;
  title_->setText(edit->Row().ParamNumber + "  " + edit->Row().ParamName);
  lblOrvaDes_->setPlainText(edit->Description());
  applyNote_->hide();
  Draw();
  SayWhatIsShown();
}

void OrvaEditor::Clear() {
  CloseOptions();
  edit_.reset();
  title_->clear();
  lblOrvaDes_->clear();
  applyNote_->hide();
  Draw();
}

void OrvaEditor::Draw() {
  const EditLabels labels = edit_ ? edit_->Labels(TemperatureUnit) : EditLabels();
  minimum_->setText(labels.minimum);
  maximum_->setText(labels.maximum);
  value_->setText(labels.value);
  count_->setText(labels.count);
  for (int i = 0; i < readings_.size(); ++i) {
    readings_[i]->setText(labels.readings.value(i));
    readings_[i]->setVisible(i == 0 || i < labels.readings.size());  // the first keeps the line open
  }
  for (QWidget* control : QList<QWidget*>{vscroll_, cmdDefault_, cmdApply_, cmdCancel_})
    control->setEnabled(edit_.has_value());
  cmdOptions_->setVisible(edit_ && edit_->Dialog() != OptionDialogKind::None);

  const QSignalBlocker silent(vscroll_);  // only the user's own move counts as one
  vscroll_->SetRange(edit_ ? edit_->Minimum() : 0, edit_ ? edit_->Maximum() : 0);
  if (!edit_) return;
  vscroll_->SetValue(edit_->BarPosition());
  vscroll_->SetSteps(edit_->SmallStep(), edit_->LargeStep());
}

void OrvaEditor::SayWhatIsShown() {
  if (!edit_->IsOutsideLimits()) return emit Said(MessagesOfBlock(edit_->Row().place.block).shown);
  emit Said(QString("The stored value of %1, %2, is outside its limits.")
                .arg(edit_->Row().ParamNumber, value_->text()));
}

bool OrvaEditor::eventFilter(QObject* watched, QEvent* event) {
  if (event->type() == QEvent::FocusIn) {
    const Qt::FocusReason reason = static_cast<QFocusEvent*>(event)->reason();
    if (reason != Qt::ActiveWindowFocusReason && reason != Qt::PopupFocusReason) applyNote_->show();
  }
  return QGroupBox::eventFilter(watched, event);
}

void OrvaEditor::Move(int position) {
  if (!edit_ || !edit_->MoveTo(position)) return;
  applyNote_->show();
  Draw();
  emit Said(MessagesOfBlock(edit_->Row().place.block).moved);
}

void OrvaEditor::Default() {
  if (!edit_->MoveToDefault())
    return emit Said("The default value of " + edit_->Row().ParamNumber + " is outside its present limits.");
  Move(edit_->BarPosition());
}

void OrvaEditor::Apply() {
  const std::optional<quint8> raw = edit_->Raw();
  if (!raw)
    return emit Said("The value of " + edit_->Row().ParamNumber +
                     " can't be converted. Nothing was changed.");
  Store(*raw, MessagesOfBlock(edit_->Row().place.block).applied);
}

void OrvaEditor::Cancel() {
  edit_->Rest(edit_->Stored());
  applyNote_->hide();
  Draw();
  SayWhatIsShown();
}

void OrvaEditor::Store(quint8 raw, const QString& message) {
  const OrvaNumber number = edit_->Row().place;
  if (!edit_->BelongsTo(set_)) {
    Show(number);
    return emit Said("The parameters were replaced meanwhile. Nothing was changed.");
  }
  set_.SetRaw(number, raw);
  edit_->Rest(raw);
  applyNote_->hide();
  Draw();
  emit Applied(number);
  emit Said(message);
}

void OrvaEditor::OpenOptions() {
  if (!edit_ || (options_ && options_->IsLoaded())) return;
  const auto accepted = [this](quint8 raw) { Store(raw, MessagesOfBlock(edit_->Row().place.block).shown); };
  if (edit_->Dialog() == OptionDialogKind::OfSensor && openSensorDialog_) {
    options_ = openSensorDialog_(set_, edit_->Row().place, this, accepted);
  } else if (OptionDialog* dialog = NewDialogFor(*edit_)) {
    options_ = dialog;
    connect(dialog, &OptionDialog::Accepted, this, accepted);
    dialog->OpenOver(this);
  }
}

void OrvaEditor::CloseOptions() {
  if (options_) options_->Unload();
}
