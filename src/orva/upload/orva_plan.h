// The frames that bring a set of parameters to controllers, comfort sensors or zone links.
#pragma once

#include "core/zone_contact.h"
#include "orva/upload/upload_plan.h"
#include "orva/upload/upload_targets.h"
#include "orva/working_set.h"

// Only rooftop controllers have factory blocks, which "Load Defaults" brings back.
enum class UploadAs { Service, ServiceAndFactory };

// The box that tells how it went, and its text when no target failed or refused anything.
inline const QString OrvaUploadTitle = "Saving ORVA Parameters";
inline const QString OrvaUploadComplete = "Saving ORVA Parameters complete!";

// The targets are among the owner's UploadCandidates. What the set doesn't hold isn't sent.
UploadPlan PlanOrvaUpload(const WorkingSet& set, const QList<OrvaDevice>& targets,
                          UploadAs as = UploadAs::Service);

Frame SensorParametersFrame(const ZoneContact& sensor, const QByteArray& parameters);
