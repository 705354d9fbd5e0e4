// What units say of themselves: type, version, status, boards, equipment, and the answers to tests.
#include "bus/economizer_loop.h"
#include "bus/polling/identity.h"
#include "bus/router/follow_up.h"
#include "bus/router/routes.h"
#include "core/device_types.h"
#include "core/shared_state.h"
#include "core/status_accessors.h"
#include "core/unit_tables.h"
#include "core/versions.h"

namespace {

// A reply tells by its size what it is.
void StoreReply(const Frame& frame) {
  StoreReplyOf(frame.sender, frame.data);
  const bool status = frame.data.size() == ShortStatusKnown || frame.data.size() == StatusKnown;
  if (status) emit OnBus().StatusArrived(frame.sender);
}

void ShortStatus(const Frame& frame) {
  if (frame.data.size() == ShortStatusKnown) StoreReply(frame);
  AskEconomizerAfterStatus(frame.sender, GroupBusControl);
}

// Older rooftop controllers fill the bytes that they don't know with anything.
QByteArray KnownBytes(Address unit, QByteArray status) {
  if (!IsVRXType(GetDeviceType(unit)) || IsFrom(unit, FirstWith::FullStatus)) return status;
  const int first = IsFrom(unit, FirstWith::FreshAirHeating) ? 35 : 34;
  for (int i = first; i <= 59 && i < status.size(); ++i) status[i] = 0;
  return status;
}

void Status(const Frame& frame) {
  const Address unit = frame.sender;
  const bool twoStageBlower = ByteAt(frame.data, IsTwoStageEcmUnit.byte) & IsTwoStageEcmUnit.mask;
  if (twoStageBlower) FollowUp(unit, GroupStatusRequest, StatusRequest::AskBlowerData, "0");

  CurrentAlarmCode[unit] = ByteAt(frame.data, GetCurrentErrorCode.byte);
  UnitHasAlarm[unit] = CurrentAlarmCode[unit] != 0;
  if (frame.data.size() == StatusKnown) {
    Frame known = frame;
    known.data = KnownBytes(unit, frame.data);
    StoreReply(known);
  }
  AskEconomizerAfterStatus(unit, GroupStatusRequest);
}

void EconomizerDetail(const Frame& frame) {
  const Address unit = frame.sender;
  if (frame.data.size() != EconomizerDetailReply[unit].size()) return;
  const bool sound = ByteAt(frame.data, 0) == SoundEconomizerDetail;
  if (sound) StoreBytes(EconomizerDetailReply[unit], frame.data);
  emit OnBus().EconomizerDetailArrived(unit, sound);
  AskStatusAfterEconomizer(unit);
}

// A board that was seen once stays; the last byte closes the list.
void BoardList(const Frame& frame) {
  constexpr struct {
    int code;
    PerUnit<bool>& present;
  } boards[] = {{SiccavelCode, SiccavelBoardPresent},
                {VAVCode, VAVBoardPresent},
                {GPCode, GPBoardPresent},
                {MGVCode, MGVBoardPresent}};
  for (int i = 0; i < frame.data.size() - 1; ++i) {
    for (const auto& board : boards) {
      if (board.code == ByteAt(frame.data, i)) board.present[frame.sender] = true;
    }
  }
  emit OnBus().BoardListArrived(frame.sender);
}

void BoardRecords(const Frame& frame) { StoreExpansionBoardReply(frame.sender, frame.data); }

void BoardData(const Frame& frame) {
  auto& reply = GPBoardReply[frame.sender];
  reply = {};
  StoreBytes(reply, frame.data.mid(2));
  emit OnBus().BoardDataArrived(frame.sender);
}

void BoardDataWanted(const Frame& frame) {
  FollowUp(frame.sender, GroupStatusRequest, StatusRequest::AnswerBoardDataWanted, QByteArray("\0\0\x78", 3));
}

void BlowerData(const Frame& frame) {
  if (frame.data.size() < 2) return;
  StoreBytes(UnitReply150Table[frame.sender], frame.data);
  BlowerDataReceived[frame.sender] = true;
}

void Equipment(const Frame& frame) {
  if (frame.data.count('\0') == frame.data.size()) return;  // it can't tell yet
  EquipmentConfigReply[frame.sender] = {};
  StoreBytes(EquipmentConfigReply[frame.sender], frame.data);
}

void OutputTest(const Frame& frame) {
  OutputTestReply[frame.sender] = {};
  StoreBytes(OutputTestReply[frame.sender], frame.data);
  emit OnBus().OutputTestArrived(frame.sender);
}

void MGVTestAccepted(const Frame& frame) { MGVTestAcknowledged[frame.sender] = true; }

constexpr Route Routes[] = {
    {GroupStatusReply, AnyCommand, &StoreReply},
    {GroupStatusRequest, StatusRequest::Status, &Status},
    {GroupStatusRequest, StatusRequest::ShortStatus, &ShortStatus},
    {GroupStatusRequest, StatusRequest::Version, &StoreReply},
    {GroupStatusRequest, StatusRequest::BoardRecords, &BoardRecords},
    {GroupStatusRequest, StatusRequest::BoardData, &BoardData},
    {GroupStatusRequest, StatusRequest::BoardDataWanted, &BoardDataWanted},
    {GroupStatusRequest, StatusRequest::BlowerData, &BlowerData},
    {GroupStatusRequest, StatusRequest::EconomizerDetail, &EconomizerDetail},
    {GroupBusControl, BusControl::BoardList, &BoardList},
    {GroupUnitTest, UnitTest::Equipment, &Equipment},
    {GroupUnitTest, UnitTest::OutputTest, &OutputTest},
    {GroupUnitTest, UnitTest::MGVTestAccepted, &MGVTestAccepted},
};

}  // namespace

std::span<const Route> UnitRoutes() { return Routes; }
