// The window in which the user says what is to be logged, when and where.
#pragma once

#include <QLineEdit>
#include <QStackedWidget>

#include "datalog/log_run.h"
#include "datalog/start_boxes.h"
#include "platform/timer.h"
#include "platform/window.h"
#include "ui/folder_lists.h"

class LogSetupWindow : public Window {
  Q_OBJECT

 public:
  LogSetupWindow();

 signals:
  void Begun(const LogRun& run);  // its files are made; the window closes next

 protected:
  void OnLoad() override;
  bool OnUnload() override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  // A number, and the list of its units.
  struct DurationBoxes {
    QString name;  // as the messages call it
    TimeUnit firstUnit;
    QLineEdit* count = nullptr;
    ComboBox* unit = nullptr;

    TimeUnit Unit() const;
    void SetUnit(TimeUnit wanted) const;
    std::optional<Duration> Read() const;
    bool Check() const;  // says what is wrong
  };
  struct Entry {
    Address unit;  // 0: a zone, which selects nothing
    DataGroup group;
  };

  void MakeControls();
  QWidget* MakeDataFrames();
  QWidget* MakeTimes();
  QWidget* MakeDestination();

  void ListUnits();
  void ShowDataOf(DataGroup group) { dataFrames_->setCurrentIndex(static_cast<int>(group)); }
  QList<Entry> TickedEntries() const;
  bool CheckUnitPair();
  void Refresh();

  void StartLogging();
  bool CheckFileName();
  std::optional<LogPlan> CheckedPlan();
  bool HasRoom(const LogPlan& plan);

  QList<Entry> entries_;  // line by line
  qint64 estimate_ = 0;   // bytes, by the last numbers that were usable
  Timer tmrUpdatePCTime_{1000, [this] { Refresh(); }};

  ListBox* lstUnitInfo_;
  QStackedWidget* dataFrames_;
  QMap<const DataItem*, QCheckBox*> itemBoxes_;
  DurationBoxes interval_{"interval", TimeUnit::Seconds}, period_{"period", TimeUnit::Minutes};
  StartBoxes* start_;
  FolderLists* folders_;
  QLineEdit* txtFilename_;
  Label* lblFileSize_;
};
