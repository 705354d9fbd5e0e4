// "Save ORVA Parameters": the technician ticks the devices that are to get a set of parameters, and the
// dialog sends it, says how it went, and closes.
//
//   if (UploadDialog* dialog = OpenUploadDialog(set_, this))
//     connect(dialog, &UploadDialog::Begun, this, [this] { download_.Stop(); });
#pragma once

#include <QCheckBox>
#include <QGroupBox>
#include <QProgressBar>
#include <QPushButton>

#include "orva/upload/upload.h"
#include "orva/working_set.h"
#include "platform/controls/lists.h"
#include "platform/window.h"

class UploadDialog : public Window {
  Q_OBJECT

 public:
  explicit UploadDialog(const WorkingSet& set);

 signals:
  void Begun();                       // before the first frame; no block may be asked for until Ended
  void ProgressChanged(int percent);  // of the whole upload
  // The targets' stored blocks are forgotten, and the controllers that were served are flagged for a reset.
  void Ended(bool ownerHasAll);

 protected:
  bool OnUnload() override { return !upload_.IsRunning(); }
  void OnDismissed() override { upload_.Stop(); }

 private:
  void LayOut();
  void Begin();
  void ShowStep(const UploadStep& step, int percentOfAll);
  void ShowRunning(bool running);
  void End(const UploadResult& result);

  const WorkingSet set_;
  const QList<OrvaDevice> candidates_;  // one for each line of the list
  QList<OrvaDevice> targets_;
  Upload upload_;
  Timer tmrUploadProgress_;

  ListBox* lstUnits_;
  QCheckBox* chkFactory_;
  QPushButton* cmdSelectall_;
  QPushButton* cmdOk_;
  QPushButton* cmdCancel_;
  QGroupBox* fraShowupload_;
  QProgressBar* progress_;
};

// Comes up over the window and returns at once. Nothing, after a message, where nothing has been read.
UploadDialog* OpenUploadDialog(const WorkingSet& set, QWidget* over);
