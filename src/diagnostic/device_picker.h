// The left side of the diagnostic window: the controller tree, and the list of its controllers.
#pragma once

#include "diagnostic/controller_tree.h"
#include "platform/controls/control.h"
#include "platform/controls/label.h"
#include "platform/controls/lists.h"
#include "platform/controls/resting.h"
#include "platform/controls/tree.h"

class DevicePicker : public QWidget {
  Q_OBJECT

 public:
  explicit DevicePicker(QWidget* parent = nullptr);

  // Builds the tree from what is known now. Devices that are found later aren't added.
  void Fill(const QString& title);
  void ShowStates();
  int WidthOfLongestNode() const;  // with the scroll bar beside it

  void Select(const Selection& node);  // highlights nothing where the tree has no such node
  Selection Selected() const { return selected_; }

  QList<Address> ListedUnits() const { return listed_; }
  void SetListResting(bool resting) { SetResting(lstNetworkUnits_, resting); }

 signals:
  void Picked(const Selection& device);
  void ResetAllAsked();  // by the keys of the list
  void ClearAllDelaysAsked();

 private:
  void PickFromList(int row);

  Label* lblTitle5_;
  Tree* tvwControllers_;
  ListBox* lstNetworkUnits_;
  QList<Address> listed_;
  Selection selected_;
};
