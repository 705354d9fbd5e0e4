#include "diagnostic/controller_tree.h"

#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/zone_tables.h"
#include "status/header.h"
#include "status/zone_source.h"

namespace {

// How the zones of a unit are shown.
enum class Zones {
  Plain,      // one node, which stands for the unit's thermostat
  OwnSensor,  // one comfort sensor that hangs on the unit
  Several,    // those of its zone link
};

bool RunsZonesOfController(Address unit) { return NetworkControllerMaster && IsRunByZones(unit); }

Zones ZonesOf(Address unit) {
  const int config = GetZoneDeviceConfig(unit);
  const bool behindController = ZoneLinkPresent[unit] && NetworkControllerMaster;
  if (behindController) return RunsZonesOfController(unit) ? Zones::Several : Zones::Plain;
  if (config & OwnSensorBit) return Zones::OwnSensor;
  return ZoneLinkPresent[unit] && config & ZoneLinkBit ? Zones::Several : Zones::Plain;
}

// Several units can share a zone link. It stands in the tree once, under the first of them.
bool HasZoneLinkNode(Address unit) {
  if (!ZoneLinkPresent[unit]) return false;
  const int config = GetZoneDeviceConfig(unit);
  const bool itsOwn = NetworkControllerMaster ? RunsZonesOfController(unit)
                                              : !(config & OwnSensorBit) && config & ZoneBlockBits;
  return itsOwn || ZoneReplyValues[unit] >= unit;
}

Selection ParentOf(Address unit, const QList<TreeNode>& nodes) {
  const bool isBC = GetDeviceType(unit) == BCType;
  const bool behindOwnLink = !isBC && ZoneLinkPresent[unit] && ZonesOf(unit) == Zones::Several;
  if (behindOwnLink) return {unit, ZoneLinkNode};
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
  if (ZonesOf(unit) != Zones::Several) return {1};
  QList<int> numbers;
  for (int slot = 0; slot < UnitsInBlock; ++slot) {
    if (ZonePresent[unit][slot]) numbers.append(slot + 1);
  }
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
  const int unitIndex = node.unit - 1;
  if (node.IsController() && GetDeviceType(node.unit) == BCType)
    return ControllerText(node.unit, "BC") + " - " + GetUnitLinkText(unitIndex);
  if (node.zone <= 0) return {};
  const int slot = SensorSlotOf(node);
  const bool zoning = slot >= 0 && RunsZoning(node.unit, slot);
  return ZoneText(node) + " - " + (zoning ? GetZoneStateText(unitIndex, slot) : GetUnitStateText(unitIndex));
}

// The nodes stay as they were built, while a unit goes from zone to thermostat control and back: so its mode
// doesn't count here.
int SensorSlotOf(const Selection& node) {
  if (node.zone <= 0) return -1;
  const int config = GetZoneDeviceConfig(node.unit);
  const bool hasOwnSensor = config & OwnSensorBit;
  const bool hasNumberedZones = NetworkControllerMaster || (config & ZoneLinkBit && !hasOwnSensor);
  if (hasNumberedZones && ZonePresent[node.unit][node.zone - 1]) return node.zone - 1;
  return hasOwnSensor ? OwnSensorSlot(node.unit) : -1;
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
