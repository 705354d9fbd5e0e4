// Controls of one kind that are known by a common name and an index: lblError(0), lblError(4), ... Indexes
// may have gaps. What is done to one that isn't there has no effect, and fails a test.
#pragma once

#include <QPointer>
#include <QWidget>
#include <map>
#include <memory>

template <class Control>
class ControlArray {
 public:
  explicit ControlArray(const QString& name) : name_(name) {}

  // The control belongs to its parent, as every control does.
  Control* Add(int index, Control* control) {
    control->setObjectName(QString("%1(%2)").arg(name_).arg(index));
    controls_[index] = control;
    return control;
  }

  Control& operator[](int index) const {
    const auto found = controls_.find(index);
    if (found != controls_.end()) return *found->second;
    qCritical("There is no control %s(%d)", qPrintable(name_), index);
    return Spare();
  }

  // Runs the handler with the index of the control that sent the signal. For the controls added so far.
  //   cmdORVA.Connect(&QPushButton::clicked, this, [this](int index) { ShowBlock(index); });
  template <class Signal, class Handler>
  void Connect(Signal signal, const QObject* receiver, Handler handler) const {
    for (const auto& [index, control] : controls_) {
      QObject::connect(control, signal, receiver, [handler, i = index] { handler(i); });
    }
  }

  // for (auto [index, label] : lblError) label->clear();
  auto begin() const { return controls_.begin(); }
  auto end() const { return controls_.end(); }

 private:
  // Stands in for a control that isn't there, in a widget that is never shown.
  Control& Spare() const {
    if (!nowhere_) nowhere_ = std::make_unique<QWidget>();
    if (!spare_) spare_ = new Control(nowhere_.get());
    return *spare_;
  }

  QString name_;
  std::map<int, Control*> controls_;
  mutable QPointer<Control> spare_;
  mutable std::unique_ptr<QWidget> nowhere_;
};
