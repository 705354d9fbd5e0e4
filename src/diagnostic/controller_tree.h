// What the controller tree holds: the network, its zone links, its controllers and their zones.
#pragma once

#include <QList>
#include <QString>

#include "core/selection.h"

struct TreeNode {
  Selection device;
  QString text;
  Selection parent;
};

// Parents before their children; the first is the network.
QList<TreeNode> ControllerTree();

// The node's text with the present state of its device. Empty for a node whose text never changes.
QString LiveNodeText(const Selection& node);

// "Controller5", "5Zone2", "ZL5" or "Network": how the tree knows its nodes.
QString KeyOf(const Selection& node);
Selection SelectionOf(const QString& key);
