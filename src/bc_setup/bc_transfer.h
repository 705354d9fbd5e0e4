// How a configuration comes from a building controller, and how it goes there.
#pragma once

#include "bc_setup/bc_config.h"
#include "bus/download.h"
#include "orva/upload/upload_plan.h"

// First asks the other controllers around it which units they hold, then this one for its six blocks.
class BCDownload : public QObject {
  Q_OBJECT

 public:
  explicit BCDownload(Address controller);

  void Start();
  void Stop() { download_.Stop(); }

 signals:
  void Completed(const BCConfig& config);
  void Failed(int block);  // it was asked for twice

 private:
  void OnAnswer(const Frame& question);
  void OnSilence(const Frame& question);

  const Address controller_;
  BCConfig config_;
  Frame repeated_;  // the last question that was asked again
  Download download_;
};

// The six blocks between two calls, then the reset that makes them take effect.
// A controller that is gone gets nothing more.
UploadPlan PlanBCUpload(const OrvaDevice& controller, const BCConfig& config);
