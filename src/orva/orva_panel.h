// The ORVA Parameters tab: a controller's parameters block by block, the editor for the selected one, their
// files and their upload. All of these work on one set, which is filled anew at each entry.
#pragma once

#include <QGroupBox>
#include <QProgressBar>
#include <QPushButton>
#include <set>

#include "core/orva_blocks.h"
#include "orva/block_download.h"
#include "orva/factory_defaults.h"
#include "orva/list_lines.h"
#include "orva/pending_resets.h"
#include "platform/controls/drop_down_button.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"
#include "ui/device_panel.h"

class BlockButtons;
class OrvaEditor;
struct LoadedOrvaFile;

class OrvaPanel : public DevicePanel {
  Q_OBJECT

 public:
  explicit OrvaPanel(QWidget* parent = nullptr);

  std::optional<Notice> WhyNotAvailable(const Selection& node, Arrival) const override;
  void Enter(const Selection& node, Arrival) override;
  void Leave(Departure why, Address unit) override;
  bool StaysAfter(Identified news) override;
  void Refresh() override;
  Commands Offers() const override;
  bool PrintReport() override;
  bool SaveReport() override;

 signals:
  // The parameters of the comfort sensor or zone link are there, at least its first set. Such a device is set
  // up in a window of its own. The zone is that of its node.
  void ZoneDeviceRead(const OrvaDevice& device, int zone);

 private:
  // orva_layout.cpp
  void MakeControls();
  void PlaceControls();

  // orva_panel.cpp
  void ResetUnits(Departure why, Address left);
  void Empty(const OrvaDevice& owner);
  void Fetch();
  void ShowOrvaDownload(bool running);
  void ShowWaiting(bool waiting);
  void ShowStored();
  void ShowBlock(OrvaSlot slot);
  void ReportMissing(OrvaSlot slot);
  void SayMissing();
  void OnApplied();
  void OpenUpload();

  // orva_file_menu.cpp
  void MakeFileMenu();
  void OfferFileActions();
  void OnFileAction(const QString& key);
  void LoadFile(LoadedOrvaFile (*load)(WorkingSet));
  void ShowFileName(const QString& name);  // the empty text hides its frame
  void LoadDefaults();
  void OnDefaultsEnded(Address unit, bool loaded);

  WorkingSet set_;                    // nobody's while the tab isn't entered
  WorkingSet held_;                   // the same without the user's changes, as its owner holds it
  int zone_ = 0;                      // of the node that was entered
  std::optional<Selection> unknown_;  // the node, until its unit has told its version
  OrvaSlot slot_ = HeatingSlot;
  QList<OrvaListLine> lines_;
  std::set<OrvaSlot> foundMissing_;  // the second time it is said in a box
  BlockDownload download_;
  FactoryDefaults defaults_;
  PendingResets resets_;
  Timer tmrShowDownload_;

  QWidget* controls_;  // all but the download indicator
  BlockButtons* blockButtons_;
  ListBox* ORVAList_;
  OrvaEditor* editor_;
  DropDownButton* mnuFileAction_;
  QPushButton* cmdUpload_;
  Label* uploadNote_;
  QGroupBox* importedFile_;
  Label* fileName_;
  QPushButton* cmdUploadFile_;
  QGroupBox* indicator_;
  QProgressBar* ORVAUploadProgress_;
};
