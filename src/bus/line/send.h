// How the rest of the program talks to the bus: frames wait in one of two queues, and one leaves every half
// second, the high queue first.
#pragma once

#include "bus/line/receipt.h"
#include "bus/messages.h"
#include "core/address.h"

enum Priority { Low = 0, High = 1 };

// A frame that can't be sent, for too much data, counts as dropped at once.
Receipt SendBusMessage(Priority priority, Address receiver, int group, int command,
                       const QByteArray& data = {});

Receipt SendFrame(Priority priority, const Frame& frame);

// Another master talks: the questions that wait now are held until it lends the bus, equal ones as one.
// Commands still leave, and each device gets the frames of a queue in their order: a later frame for it takes
// its held questions along.
void HoldQuestions();
void ReleaseQuestions();

// Drops the waiting questions of the high queue, so that the next one is answered soon. Commands stay, and so
// do the questions that would have left by now but for another master.
void DropHighQuestions();
void DropLowQuestions();

// Takes back a question whose answer nobody needs any more, if it still waits.
void Withdraw(Priority priority, const Frame& question);
// The same for the very frame of the high queue that this receipt was given for, also a command.
void Withdraw(const Receipt& frame);

// Drops everything, commands too: the program gives the bus back, or the line is closed.
void ClearQueues();

Receipt SendHibernateCommand(Address unit, bool on);
void SendIdentifyRequest(Address address);

// Past the queues and the log: how the masters of the bus come to terms.
void SendAtOnce(const Frame& frame);

// A controller that was reset hears nothing until it has started anew. What the user waits for, and every
// command, stays in the high queue until then.
inline constexpr int SecondsToStart = 10;
bool IsStarting(Address unit);  // also while its reset still waits

// The pump takes a frame from the queues half a second after the last one in either direction.
void SetPump(bool on);
void RestartPump();

int WaitingFrames(Priority priority);
bool IsWaiting(Priority priority, const Frame& frame);
bool CommandsAreWaiting();  // not only questions

// Until they have left or the line is closed; ten seconds at most for each.
void WaitForCommands();

// For a program whose event loop has gone: the waiting commands leave at the pace of the bus, and it stands
// still meanwhile.
void SendCommandsWithoutEvents();
