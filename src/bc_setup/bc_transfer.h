// How a configuration comes from a building controller, and how it goes there.
#pragma once

#include <bitset>

#include "bc_setup/bc_config.h"
#include "bus/download.h"
#include "orva/upload/upload_plan.h"

// First asks the other controllers around it which units they hold, then this one for its six blocks.
class BCDownload : public QObject {
  Q_OBJECT

 public:
  explicit BCDownload(Address controller);

  void Start();
  void DoWithoutOwnBlocks();  // neither signal comes any more; the others are still asked
  void Stop();

 signals:
  void Completed(const BCConfig& config);  // once, and only with blocks that came since Start
  void Failed(int block);                  // it was asked for twice

 private:
  void OnBlock(Address sender, int block);
  void OnSilence(const Frame& question);

  const Address controller_;
  BCConfig config_;
  std::bitset<BC::Blocks> received_, repeated_;
  Download download_;
  QMetaObject::Connection listening_;
};

// The six blocks between two calls, then the reset that makes them take effect. Nothing follows a failure.
UploadPlan PlanBCUpload(const OrvaDevice& controller, const BCConfig& config);
