// How the rest of the program talks to the bus: frames wait in one of two queues, and one leaves every half
// second, the high queue first.
#pragma once

#include <QByteArray>

#include "bus/messages.h"
#include "core/address.h"

enum Priority { Low = 0, High = 1 };

void SendBusMessage(Priority priority, Address receiver, int group, int command, const QByteArray& data = {});

// Asks a device behind a unit through that unit.
void SendThroughUnit(Priority priority, Address unit, Address receiver, int group, int command,
                     const QByteArray& data = {});

// Drops the waiting questions of the high queue, so that the next one is answered soon. Commands stay.
void DropHighQuestions();
void DropLowQuestions();

// Drops everything: another master talks, or the program gives the bus back.
void ClearQueues();

void SendHibernateCommand(Address unit, bool on);
void SendIdentifyRequest(Address address);
