// What could not be finished on a device is never passed over in silence. When the program ends or the link
// is lost, no ordinary box shows any more; so all of it is collected here, and said in one last box.
#pragma once

#include <QList>
#include <QString>

#include "core/address.h"

// Says it after the present handler. What the user hasn't confirmed by the end stands in the last box.
void SayLeftUndone(const QString& text, const QString& title);

// For what may still be finished. The function is asked once, when the last commands have left or the link is
// gone, and gives the empty text when all is well. It may wait for a device as long as MayAskDevices.
void AskAtEnd(QString (*whatIsLeft)());
bool MayAskDevices();

QString ControllerNames(const QList<Address>& units);  // "Controller 1, Controller 32"

// For whoever ends the connection: the first while it still has the bus, the second when it has let it go.
void CollectLeftUndone();
void ShowLeftUndone();

// The system ends the program: no device is waited for, and no box opens or stays open.
void LeaveAllUnsaid();
