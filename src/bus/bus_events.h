// What happens on the bus, as signals: nothing in this folder knows who listens. Each reply has been stored
// in the tables of core/ before its signal comes, and names the device that sent it.
#pragma once

#include <QObject>

#include "bus/line/frame.h"
#include "core/orva_number.h"

// What is clear when a unit has told its type and version, from the lightest news to the gravest.
enum class Identified {
  FirstTime,  // until then nobody knew which parameter blocks it has
  Returned,  // the same as before, but it names other option boards, or was silent for so long that its board
             // may have been exchanged for a like one: its parameter blocks count as not read
  Replaced,  // another device has its address: of the one before nothing at all is left
};

class BusEvents : public QObject {
  Q_OBJECT

 signals:
  // The link and the search
  void LinkFailed(const QString& message);  // said to the user already
  void LinkLost();                          // an open link was found closed, not by this program
  void ConnectProgress(int percent);
  void DiscoveryComplete();  // every polled unit has reported as far as the network view needs
  void NoUnitFound();        // nor a single sensor, when that was looked for; said to the user already
  void QueueLevelChanged(int lowQueueCount);
  void LineDisplayChanged();  // bus/line/line_display.h
  // Any good frame, whoever it was meant for; stored already, and in the one form that the router gives it.
  void FrameHeard(const Frame& frame);
  void ShutdownBegan();  // the windows close, then the bus is given back

  // Units
  void UnitIdentified(Address unit, Identified news);
  void StatusArrived(Address unit);
  void BoardListArrived(Address unit);
  void BoardDataArrived(Address unit);
  void OutputTestArrived(Address unit);
  void EconomizerDetailArrived(Address unit, bool sound);  // only a sound one is stored
  void AlarmsCleared(Address unit);

  // Parameter blocks
  void ParameterBlockArrived(Address unit, OrvaSlot slot);  // not of a building controller
  void DefaultsLoaded(Address unit);
  void BlocksNotReady(Address unit);

  // Zone devices; the zone counts from 1. What a network controller says of its own data comes as an answer
  // of the zone link behind the unit for which it was asked.
  void ZoneStatusArrived(Address unit, int zone);
  void ZoneLinkDataArrived(Address unit);
  void RegisterArrived(Address unit, int zone, const QByteArray& data);
};

BusEvents& OnBus();
