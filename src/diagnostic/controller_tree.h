// What the controller tree holds: the network, its zone links, its controllers and their zones.
#pragma once

#include <QList>
#include <QString>

#include "core/address.h"

// A node of the tree, and what the window shows of it. Unit 0 is the network itself.
struct Selection {
  Address unit = 0;
  int zone = 0;  // 0: the controller, ZoneLinkNode (status/header.h): the zone link
  bool operator==(const Selection&) const = default;
  bool IsController() const { return unit != 0 && zone == 0; }
};

struct TreeNode {
  Selection device;
  QString text;
  Selection parent;
};

// Parents before their children; the first is the network.
QList<TreeNode> ControllerTree();

// The node's text with the present state of its device. Empty for a node whose text never changes.
QString LiveNodeText(const Selection& node);

// The place of the zone's comfort sensor in the tables of zones, and in the row of their addresses. -1: it
// has none and is only another name for its unit.
int SensorSlotOf(const Selection& node);
inline bool IsComfortSensor(const Selection& node) { return SensorSlotOf(node) >= 0; }

// "Controller5", "5Zone2", "ZL5" or "Network": how the tree knows its nodes.
QString KeyOf(const Selection& node);
Selection SelectionOf(const QString& key);
