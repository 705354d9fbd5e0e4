// The vocabulary of the bus: the groups and commands that this program sends or understands, by name. Those
// that only tests send are named beside the tests.
#pragma once

#include <optional>

#include "bus/line/frame.h"

enum BusGroup : quint8 {
  GroupStatusReply = 0x00,
  GroupUnitTest = 0x01,
  GroupBusControl = 0x02,
  GroupOutputTest = 0x03,
  GroupOrvaBlock = 0x04,
  GroupUnitCommand = 0x05,
  GroupStatusRequest = 0x06,
  GroupSystemMode = 0x08,
  GroupNetworkService = 0xC0,
  GroupBCTest = 0xD0,
  GroupZoneDevice = 0xE0,
  GroupOrvaBlock2 = 0xFE,  // parameter blocks come in this group as well
};

// Commands are named for what they ask or say. Their numbers repeat from group to group.
inline constexpr int AnyCommand = -1;  // in tables of frames
namespace BusControl {
enum : quint8 {
  ReleaseBus = 0x5E,
  RequestBus = 0x5F,
  GrantBus = 0x62,
  BoardList = 0x66,
  EconomizerAfterShortStatus = 0x85,
  AskIdentity = 0x90,  // from a master to all: its announcement
  AskBoards = 0x91,
};
}
// What a BoardList names.
enum BoardCode : quint8 { SiccavelCode = 0x30, VAVCode = 0xA0, GPCode = 0xD0, MGVCode = 0xF0 };

namespace StatusRequest {
enum : quint8 {
  ShortStatus = 0x00,
  Status = 0x05,
  AlarmsCleared = 0x20,
  AlarmPage = 0x22,
  AlarmPointer = 0x25,
  EconomizerDetail = 0x31,
  Version = 0x40,
  BoardData = 0x61,
  BoardDataWanted = 0x62,
  SetConversions = 0x68,
  AnswerBoardDataWanted = 0x69,
  AskBoardData = 0x6A,
  AskShortStatus = 0x80,
  AskEconomizerDetail = 0x85,
  AskStatus = 0x86,
  BlowerData = 0x96,
  BoardRecords = 0x97,
  AskBlowerData = 0x9E,
  AskBoardRecords = 0x9F,
  AskAlarmPage0 = 0xA0,  // and the two behind it
  AskAlarmPointer = 0xA7,
  ClearAlarms = 0xA8,
  AskVersion = 0xC0,
};
}
namespace UnitTest {
enum : quint8 {
  AskOutputTest = 0x09,
  OutputTest = 0x0A,
  SetThermostatInputs = 0x2E,  // data: as byte 4 of the status
  AskEquipment = 0x38,
  Equipment = 0x84,
  MGVTestAccepted = 0x89,
  TestMGV = 0xF7,
};
}
namespace OrvaBlock {
enum : quint8 {
  WriteServiceBlock = 0x00,  // + the block's number
  AskBlock = 0x10,           // + the block's number
  BlockNotFound = 0x41,
  OutOfRange = 0x43,
  ReadWriteError = 0x44,
  CommandNotFound = 0x46,
  DefaultsLoaded = 0x49,
  AskDefaultsState = 0x4B,
  LoadFactoryDefaults = 0x4C,
  NotReady = 0x4D,
  BlockOfTGx = 0x50,
  BlockOfTCx = 0x51,
  BlockOfTHx = 0x52,
  BlockOfNTC = 0x54,
  BlockOfBC = 0x55,
  WriteFactoryBlock = 0x80,  // + the block's number
  LoadRomDefaults = 0xA0,
};
}
// Older devices, and older software, number the blocks in their replies from here on.
inline constexpr int OldBlockNumbers = 7;

namespace UnitCommand {
enum : quint8 { Hibernate = 0x20, EndHibernation = 0x21, ClearDelays = 0x80, Reset = 0xF0 };
}
namespace NetworkService {
enum : quint8 {
  ZoneStatus = 0x06,
  WriteZoneLink = 0x40,
  WriteZoneLinkClock = 0x41,
  AskZoneLink = 0x42,
  AskZoneLinkClock = 0x43,
  ZoneLink = 0x44,
  ZoneLinkClock = 0x45,
  CmdForward = 0x70,       // data: inner receiver, group, command, data
  CmdForwardReply = 0x71,  // data: inner sender, group, command, data
  AskZoneStatus = 0x86,
  AskVersions = 0xC0,
  Versions = 0xC1,
  AskZonePresence = 0xC2,
  ZonePresence = 0xC3,
  AskUnitList = 0xC8,
  UnitList = 0xC9,
  AskZoneLinkData = 0xCA,
  ZoneLinkData = 0xCB,
  SetZoneLinkModes = 0xCC,  // data: of its dampers, then of its two inputs and two relays
};
}
namespace ZoneDevice {
enum : quint8 {
  Status = 0x06,
  WriteParameters = 0x12,
  AskParameters = 0x13,
  Parameters = 0x14,
  WriteParameter = 0x15,  // data: its place, its byte
  ChooseRegister = 0x22,
  AskRegister = 0x23,  // the answer has the same number
  AskStatus = 0x86,
};
}

bool IsAboutBlocks(const Frame& frame);     // in either of their groups
bool IsParameterError(const Frame& reply);  // a device hasn't done what it was told about them

// The frame that asks the unit to pass this one on to a device behind it.
Frame ThroughUnit(Address unit, const Frame& inner);

// What such a frame holds; nothing when the unit itself is meant.
std::optional<Frame> ToPassOn(const Frame& frame);

// What a unit has passed on from a device behind it, with that device as its sender. Any other frame stays as
// it is.
Frame Unwrapped(const Frame& reply);
