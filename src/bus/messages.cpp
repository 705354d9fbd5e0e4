#include "bus/messages.h"

#include <algorithm>

#include "core/byte_tables.h"

namespace {

bool IsForwarded(const Frame& frame, int command) {
  return frame.group == GroupNetworkService && frame.command == command && frame.data.size() >= 3;
}

Frame Inner(const Frame& frame) {
  Frame inner;
  inner.receiver = inner.sender = ByteAt(frame.data, 0);
  inner.group = ByteAt(frame.data, 1);
  inner.command = ByteAt(frame.data, 2);
  inner.data = frame.data.mid(3);
  return inner;
}

}  // namespace

bool IsAboutBlocks(const Frame& frame) {
  return frame.group == GroupOrvaBlock || frame.group == GroupOrvaBlock2;
}

bool IsParameterError(const Frame& reply) {
  constexpr int Errors[] = {OrvaBlock::BlockNotFound, OrvaBlock::OutOfRange, OrvaBlock::ReadWriteError,
                            OrvaBlock::CommandNotFound};
  return IsAboutBlocks(reply) && std::ranges::count(Errors, reply.command);
}

Frame ThroughUnit(Address unit, const Frame& inner) {
  QByteArray data;
  for (const int value : {inner.receiver, inner.group, inner.command}) data += static_cast<char>(value);
  return {unit, GroupNetworkService, NetworkService::CmdForward, OwnAddress, data + inner.data};
}

std::optional<Frame> ToPassOn(const Frame& frame) {
  return IsForwarded(frame, NetworkService::CmdForward) ? std::optional(Inner(frame)) : std::nullopt;
}

Frame Unwrapped(const Frame& reply) {
  return IsForwarded(reply, NetworkService::CmdForwardReply) ? Inner(reply) : reply;
}
