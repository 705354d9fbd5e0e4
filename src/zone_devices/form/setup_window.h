// What the windows of comfort sensors and zone links share: the head, a tab of parameters with its files,
// defaults and upload, a tab for service work, the menus, and the question at closing.
#pragma once

#include <QMenuBar>
#include <QProgressBar>
#include <QPushButton>
#include <QStackedWidget>

#include "platform/controls/control_array.h"
#include "platform/controls/tab_strip.h"
#include "platform/window.h"
#include "zone_devices/form/settings_form.h"
#include "zone_devices/form/settings_report.h"

class SetupWindow : public Window {
 protected:
  struct Look {
    QString name, caption;
    QString device;  // "Comfort Sensor"
    QString questionTitle;
    LabelNames labels;
    QString tabStrip, serviceTab;
    QString parametersPage, buttons;
    QString reportItems;  // "DZSReport" for mnuOpenDZSReport, mnuSaveDZSReportAs and mnuPrintDZSReport
  };
  enum class Action { Load, Save, Upload, Default };
  struct Button {
    int index;
    QString caption;
    Action action;
  };

  // The set is usable. What it lacks can't be edited.
  SetupWindow(const Look& look, const WorkingSet& set, const DeviceHead& head,
              const QList<Section>& sections);

  // For the constructor of the window itself, in this order.
  void AddMenus();
  void LayOut(const QList<Button>& buttons, QLayout* frames, QWidget* servicePage);

  virtual PrintDocument Report(ReportFor reader) const = 0;
  virtual void EnterService() = 0;  // its tab was chosen: ShowService or RefuseService is to follow
  virtual void LeaveService() = 0;  // also when it wasn't entered
  virtual void OnClosing() { LeaveService(); }  // it is decided; may come twice
  virtual void BeginUpload();

  void ShowService() { pages_->setCurrentIndex(1); }
  void RefuseService(const QString& text, const QString& title);
  void NoteUpload(const WorkingSet& sent, bool ownerHasAll);

  bool OnUnload() override;
  void OnDismissed() override { OnClosing(); }

  const DeviceHead head_;
  const QList<Section> sections_;
  SettingsForm form_;
  ControlArray<QPushButton> buttons_;
  QProgressBar* const ORVAUploadProgress_;

 private:
  QLayout* MakeHead() const;
  QWidget* MakeParametersPage(const QList<Button>& buttons, QLayout* frames);
  void OnTabChosen(int tab);
  void Do(Action action);
  bool MayClose() const;

  const Look look_;
  std::optional<WorkingSet> uploaded_;  // what the device is known to have been sent last
  QMenuBar* menuBar_ = nullptr;
  TabStrip* const tabs_;
  QStackedWidget* const pages_;
};
