// Who can take a set of parameters, what each is called, and what is out of date when it has got them.
#pragma once

#include "orva/values/orva_device.h"

// The devices of the network in which the owner's parameters mean the same. The owner is among them, unless
// it isn't there any more.
QList<OrvaDevice> UploadCandidates(const OrvaDevice& owner);
// By what it has told last. Of a controller, also a building controller: another type or version has its
// address now, or nobody knows which. One that hadn't told its version goes by its type.
bool IsReplaced(const OrvaDevice& device);
bool IsSameDevice(const OrvaDevice& one, const OrvaDevice& other);  // whatever it has told of itself since

QString UploadTargetName(const OrvaDevice& device);  // "Controller 07", "Controller 3 - CSZ 2", "ZL 3"
QString UploadEntry(const OrvaDevice& device);       // the same, a controller's with its kind and version

// For a target that got a frame: what is stored of it is forgotten.
void NoteUploadedTo(const OrvaDevice& target);
