// Everything about the one selected parameter: its description, its limits, the bar and what its position
// means, Default, Apply and Cancel, and the option dialogs. It changes that parameter's byte and no other.
#pragma once

#include <QGroupBox>
#include <QPointer>
#include <functional>
#include <optional>

#include "orva/editor/parameter_edit.h"
#include "orva/working_set.h"
#include "platform/window.h"

class Label;
class QPushButton;
class QTextEdit;
class ScrollBar;

class OrvaEditor : public QGroupBox {
  Q_OBJECT

 public:
  // The set outlives the editor. Whoever fills it anew calls Show or Clear afterwards.
  explicit OrvaEditor(WorkingSet& set, QWidget* parent = nullptr);
  ~OrvaEditor() override;

  // Drops what wasn't applied, and closes an option dialog. It opens none, so it may be called from anywhere.
  void Show(OrvaNumber number);
  void Clear();

  // Opens the shown parameter's option dialog, if it has one, and returns at once. For a user's click only,
  // never from a signal of the bus.
  void OpenOptions();

  // A comfort sensor's dialogs are made of the controls of its setup window, which this folder doesn't know.
  using SensorDialogs = std::function<Window*(const WorkingSet& set, OrvaNumber parameter, QWidget* over,
                                              const std::function<void(quint8 raw)>& accepted)>;
  void UseSensorDialogs(const SensorDialogs& open) { openSensorDialog_ = open; }

 signals:
  void Applied(OrvaNumber number);  // by Apply or a dialog's OK; its byte is in the set
  void Said(const QString& text);   // for the message line

 protected:
  bool eventFilter(QObject* watched, QEvent* event) override;

 private:
  void LayOut();
  void Draw();
  void SayWhatIsShown();
  void Move(int position);
  void Default();
  void Apply();
  void Cancel();
  void Store(quint8 raw, const QString& message);
  void CloseOptions();

  WorkingSet& set_;
  std::optional<ParameterEdit> edit_;
  QPointer<Window> options_;
  SensorDialogs openSensorDialog_;

  Label* title_;
  QTextEdit* lblOrvaDes_;
  ScrollBar* vscroll_;
  Label *minimum_, *maximum_, *value_, *count_, *applyNote_;
  QList<Label*> readings_;
  QPushButton *cmdOptions_, *cmdDefault_, *cmdApply_, *cmdCancel_;
};
