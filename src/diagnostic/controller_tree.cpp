#include "diagnostic/controller_tree.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/unit_tables.h"
#include "core/unit_zones.h"
#include "core/zone_contact.h"
#include "core/zone_tables.h"
#include "status/zone_source.h"

namespace {

// Any other unit has one node, for its own comfort sensor or its thermostat.
bool ListsZonesOfLink(Address unit) {
  return ZoneLinkPresent[unit] && ZonesOf(unit, AsListed) == Zones::Numbered;
}

// Several units can share a zone link. It stands in the tree once, under the first of them.
bool HasZoneLinkNode(Address unit) {
  if (!ZoneLinkPresent[unit]) return false;
  return ZonesOf(unit, AsPolled) == Zones::Numbered || ZoneReplyValues[unit] >= unit;
}

Selection ParentOf(Address unit, const QList<TreeNode>& nodes) {
  const bool isBC = GetDeviceType(unit) == BCType;
  if (!isBC && ListsZonesOfLink(unit)) return {unit, ZoneLinkNode};
  const Selection sharedLink{ZoneReplyValues[unit], ZoneLinkNode};
  const bool isShared = (isBC || ZoneLinkPresent[unit]) &&
                        std::any_of(nodes.begin(), nodes.end(),
                                    [&](const TreeNode& node) { return node.device == sharedLink; });
  return isShared ? sharedLink : Selection{};
}

QString ControllerText(Address unit, const QString& kind) {
  return QString("%1 %2 v%3").arg(unit, 2, 10, QChar('0')).arg(kind, GetStoredVersionText(unit));
}

QString ZoneText(const Selection& zone) {
  const int slot = SensorSlotOf(zone);
  const char* kind = slot < 0 ? "ZON" : RunsZoning(zone.unit, slot) ? "CSZ" : "CS";
  return QString("%1 %2").arg(kind).arg(zone.zone);
}

QList<int> ZoneNumbers(Address unit) {
  if (!ListsZonesOfLink(unit)) return {1};
  QList<int> numbers;
  for (const int slot : PresentSlots(unit)) numbers.append(slot + 1);
  return numbers;
}

}  // namespace

QList<TreeNode> ControllerTree() {
  QList<TreeNode> nodes{{{}, NetworkName, {}}};
  for (Address unit = FirstUnit; unit <= LastUnit; ++unit) {
    const Selection zoneLink{unit, ZoneLinkNode};
    const bool hasZoneLinkNode = HasZoneLinkNode(unit);
    if (hasZoneLinkNode) nodes.append({zoneLink, QString("ZL %1").arg(unit), {}});

    const int type = GetDeviceType(unit);
    if (!UnitPresent[unit] || !IsControllerType(type)) continue;
    const Selection parent = ParentOf(unit, nodes);
    if (parent == zoneLink && !hasZoneLinkNode) continue;
    const Selection controller{unit, 0};
    nodes.append({controller, ControllerText(unit, GetDeviceClassName(type)), parent});
    if (type == BCType) continue;
    for (const int number : ZoneNumbers(unit)) {
      const Selection zone{unit, number};
      nodes.append({zone, ZoneText(zone), controller});
    }
  }
  return nodes;
}

QString LiveNodeText(const Selection& node) {
  const int type = GetDeviceType(node.unit);
  if (node.IsController() && type == BCType)
    return ControllerText(node.unit, "BC") + " - " + GetUnitLinkText(node.unit);
  if (node.IsController() && IsControllerType(type) && IsVersionKnown(node.unit))
    return ControllerText(node.unit, GetDeviceClassName(type));  // it may have been replaced
  if (node.zone <= 0) return {};
  const int slot = SensorSlotOf(node);
  const bool zoning = slot >= 0 && RunsZoning(node.unit, slot);
  const QString state = zoning ? GetZoneStateText(node.unit, slot) : GetUnitStateText(node.unit);
  return state.isEmpty() ? ZoneText(node) : ZoneText(node) + " - " + state;
}

QString KeyOf(const Selection& node) {
  if (node.unit == 0) return "Network";
  if (node.zone == ZoneLinkNode) return QString("ZL%1").arg(node.unit);
  return node.zone ? QString("%1Zone%2").arg(node.unit).arg(node.zone)
                   : QString("Controller%1").arg(node.unit);
}

Selection SelectionOf(const QString& key) {
  if (key.startsWith("Controller")) return {key.mid(10).toInt(), 0};
  if (key.startsWith("ZL")) return {key.mid(2).toInt(), ZoneLinkNode};
  const qsizetype zone = key.indexOf("Zone");
  return zone < 0 ? Selection{} : Selection{key.left(zone).toInt(), key.mid(zone + 4).toInt()};
}
