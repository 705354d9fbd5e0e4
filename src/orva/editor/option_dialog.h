// What the dialogs share that edit a byte of flags or an option's number: OK and Cancel, their place on the
// screen, and that OK without a change gives the byte back as it came, also one that the controls can't show.
#pragma once

#include <QBoxLayout>

#include "core/orva_number.h"
#include "platform/window.h"

class OptionDialog : public Window {
  Q_OBJECT

 public:
  // Over the lower right corner of the owner's window.
  void OpenOver(QWidget* owner);

 signals:
  void Accepted(quint8 raw);

 protected:
  OptionDialog(const QString& name, const QString& title, int stored);

  virtual int Code() const = 0;  // the byte that the controls stand for
  void OnLoad() override;

  QBoxLayout* NewButtons(QBoxLayout::Direction direction, const QString& okCaption = "OK",
                         const QString& okName = "cmdOk");
  static QWidget* NewNote(const QString& text);

 private:
  void Accept();

  int stored_;
  int codeAtOpening_ = 0;
};

// Each is filled from the stored byte.
OptionDialog* NewSupplyVAVDialog(int stored);
OptionDialog* NewSignalSourcesDialog(int stored);
OptionDialog* NewExhaustFanDialog(int stored);
OptionDialog* NewDigitalOutputDialog(OrvaNumber number, int stored);
