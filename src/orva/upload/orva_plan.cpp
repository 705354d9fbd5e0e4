#include "orva/upload/orva_plan.h"

#include "bus/zone_commands.h"
#include "core/orva_blocks.h"

namespace {

const QString Uploading = "Uploading ORVA parameters";
constexpr int TimeForSensor = 500;

struct Pass {
  int firstCommand;
  const char* title;
};
constexpr Pass ServicePass{OrvaBlock::WriteServiceBlock, "Service Block: "};
constexpr Pass FactoryPass{OrvaBlock::WriteFactoryBlock, "Factory Block : "};

// While a unit stores one block, the caption names the next.
constexpr struct {
  OrvaSlot slot;
  int percent;
  const char* subject;
} RooftopSteps[] = {{0, 10, "VAV"},  {HeatingSlot, 20, "Cooling"},
                    {4, 30, "Misc"}, {5, 40, "sys"},
                    {6, 50, "sys2"}, {7, 60, "sys3"},
                    {8, 70, "GP"},   {9, 90, "GP"}};

// Nothing for a block that the set doesn't hold or the unit doesn't have.
std::optional<Frame> FrameOfBlock(const WorkingSet& set, int block, const OrvaDevice& unit,
                                  const Pass& pass) {
  if (!set.Holds(block)) return std::nullopt;
  return BlockFrame(unit.unit, pass.firstCommand, block, set.Block(block));
}

QList<UploadStep> StepsForRooftop(const WorkingSet& set, const OrvaDevice& unit, const Pass& pass) {
  const auto caption = [&](const char* subject) {
    return QString("%1Uploading %2 parameters").arg(pass.title, subject);
  };
  QList<UploadStep> steps;
  for (const auto& row : RooftopSteps) {
    const std::optional<Frame> frame = FrameOfBlock(set, unit.BlockInSlot(row.slot), unit, pass);
    const bool onlyHeatingAhead = row.slot == 0 && !frame;
    steps.append({0, frame, row.percent, caption(onlyHeatingAhead ? "Heating" : row.subject)});
  }
  return steps;
}

QList<UploadStep> StepsForThermostat(const WorkingSet& set, const OrvaDevice& unit) {
  QList<UploadStep> steps;
  for (const int block : unit.Blocks())
    steps.append({0, FrameOfBlock(set, block, unit, ServicePass), 25 * (block - BlockA1 + 1), Uploading});
  steps.last().pause = 0;
  return steps;
}

QList<UploadStep> StepsForZoneLink(const WorkingSet& set, const ZoneContact& link) {
  const auto frame = [&](int command, int block) -> std::optional<Frame> {
    if (!set.Holds(block)) return {};
    return FrameFor(link, GroupNetworkService, command, set.Block(block));
  };
  return {{0, frame(NetworkService::WriteZoneLink, ZoneLinkBlock), 25, Uploading},
          {0, frame(NetworkService::WriteZoneLinkClock, TimeClockBlock), 75, Uploading}};
}

QList<UploadStep> StepsFor(const WorkingSet& set, const OrvaDevice& target, const Pass& pass) {
  if (target.kind == OrvaDevice::Rooftop) return StepsForRooftop(set, target, pass);
  if (target.kind == OrvaDevice::Thermostat) return StepsForThermostat(set, target);
  if (target.kind == OrvaDevice::ZoneLink) return StepsForZoneLink(set, ZoneLinkOf(target.unit));
  const ZoneContact sensor = SensorInSlot(target.unit, target.zoneSlot);
  return {{0, SensorParametersFrame(sensor, set.Block(SensorBlock)), 50, Uploading, TimeForSensor}};
}

void AddPass(UploadPlan& plan, const WorkingSet& set, const Pass& pass) {
  for (int target = 0; target < plan.targets.size(); ++target)
    plan.Add(target, StepsFor(set, plan.targets[target].device, pass));
}

}  // namespace

Frame SensorParametersFrame(const ZoneContact& sensor, const QByteArray& parameters) {
  return FrameFor(sensor, GroupZoneDevice, ZoneDevice::WriteParameters, WithCheckByte(parameters));
}

UploadPlan PlanOrvaUpload(const WorkingSet& set, const QList<OrvaDevice>& targets, UploadAs as) {
  UploadPlan plan;
  for (const OrvaDevice& target : targets) plan.targets.append({UploadTargetName(target), target});
  AddPass(plan, set, ServicePass);
  if (as == UploadAs::ServiceAndFactory && set.Owner().kind == OrvaDevice::Rooftop)
    AddPass(plan, set, FactoryPass);
  return plan;
}
