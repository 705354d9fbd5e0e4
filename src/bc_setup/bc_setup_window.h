// The setup of one building controller. The window has its own copy of the configuration: it comes whole,
// from that controller or from a file, and after that only the user changes it.
#pragma once

#include "bc_setup/bc_neighbours.h"
#include "bc_setup/bc_transfer.h"
#include "orva/upload/upload.h"
#include "platform/window.h"
#include "ui/report.h"

class BCHeader;
class ConfigTab;
class QMenuBar;

class BCSetupWindow : public Window {
 public:
  explicit BCSetupWindow(Address controller);

  const BCConfig& Config() const { return config_; }

  // These say nothing: that is for whoever asked for the file's name. False changes nothing.
  bool OpenBCConfigFile(const QString& path);
  bool SaveBCConfigurationFile(const QString& path) const;
  bool BCUploadAfterLoad = false;

 protected:
  void OnLoad() override;
  bool OnUnload() override;
  void OnDismissed() override;

 private:
  void LayOut();
  QMenuBar* MakeMenus();

  void TakeDownload(const BCConfig& config);
  void GiveUpDownload(int block);
  void Take(const BCConfig& config);
  void DisplayBCConfigData();
  bool UserMayLeave();

  // False, and the user has been told why, when a command can't run now.
  bool RequireConfig();
  bool RequireNoUpload();

  void LoadFromFile();
  void SaveToFile();
  void BeginUpload();
  void EndUpload(const UploadResult& result);
  PrintDocument Report(ReportFor reader) const;
  void SaveReport();
  void PrintReport();

  const Address controller_;
  const OrvaDevice device_ = OrvaDevice::Controller(controller_);  // for which the configuration is meant
  BCConfig config_;
  bool hasConfig_ = false;
  BCConfig uploaded_;            // what the last upload sends or has sent
  bool ConfigUploaded_ = false;  // it went through
  QList<BCUnit> units_;          // as they were when the first configuration came

  BCHeader* header_ = nullptr;
  QList<ConfigTab*> tabs_;
  BCDownload download_{controller_};
  Upload upload_;
};
