// From bytes to frames and back: the parser, the two queues with their pump, and the log.
#include <QRandomGenerator>

#include "bus/line/frame_log.h"
#include "bus/line/frame_parser.h"
#include "bus/line/send.h"
#include "bus/polling/polling.h"
#include "bus/questions.h"
#include "core/shared_state.h"
#include "tests/bus/bus_support.h"

namespace {

// Each frame that the bytes hold, by its sender.
QList<Address> SendersIn(FrameParser& parser, const QByteArray& bytes) {
  parser.Append(bytes);
  QList<Address> senders;
  while (const auto frame = parser.Next()) senders.append(frame->sender);
  return senders;
}

const QByteArray fromFive = Answer(5, 0, 0x30).Bytes();
const QByteArray fromSix = Answer(6, 6, 0x40, "4.01").Bytes();

}  // namespace

TEST(FrameParser, FindsTheGoodFramesWhateverStandsAroundThem) {
  QByteArray damaged = fromFive;
  damaged[4] = 0x77;
  QByteArray tooLong = Answer(7, 6, 5, QByteArray(202, 'x')).Bytes();
  const struct {
    const char* what;
    QByteArray bytes;
    QList<Address> senders;
    int errors;
  } cases[] = {
      {"two in one piece", fromFive + fromSix, {5, 6}, 0},
      {"a lead-in that begins twice", Hex("AA") + fromFive, {5}, 0},
      {"noise", Hex("00AA1255") + fromFive + Hex("AA"), {5}, 0},
      {"a wrong checksum", damaged + fromSix, {6}, 1},
      {"a frame that breaks off", fromSix.left(5) + fromFive + fromSix, {5, 6}, 1},
      {"a length that covers good frames", Hex("AA5510") + fromFive + fromSix, {5, 6}, 1},
      {"a length that no frame has", Hex("AA5500AA5505") + fromSix, {6}, 2},
      {"a lead-in inside the data", Answer(9, 6, 5, Hex("AA5506")).Bytes() + fromSix, {9, 6}, 0},
      {"more data than any device sends", tooLong + fromSix, {6}, 0},
      {"the most data", Answer(8, 6, 5, QByteArray(201, 'x')).Bytes(), {8}, 0},
  };
  for (const auto& each : cases) {
    FrameParser parser;
    EXPECT_EQ(SendersIn(parser, each.bytes), each.senders) << each.what;
    EXPECT_EQ(parser.Errors(), each.errors) << each.what;
    FrameParser byteByByte;
    QList<Address> senders;
    for (const char byte : each.bytes) senders += SendersIn(byteByByte, QByteArray(1, byte));
    EXPECT_EQ(senders, each.senders) << each.what << ", byte by byte";
  }
}

TEST(FrameParser, NoiseNeverStopsItNorFillsTheMemory) {
  FrameParser parser;
  quint32 random = 1;
  for (int i = 0; i < 20000; ++i) {
    QByteArray noise;
    for (int j = 0; j < 50; ++j) noise += static_cast<char>((random = random * 1664525 + 1013904223) >> 24);
    SendersIn(parser, noise);
  }
  SendersIn(parser, QByteArray(300, 0));  // ends whatever the noise has begun
  EXPECT_EQ(SendersIn(parser, fromFive), QList<Address>{5});
  EXPECT_FALSE(parser.HasBytes());
}

TEST(FrameLog, WritesLinesOfTwentyBytesAndANewOneForEachLeadIn) {
  EXPECT_EQ(FrameLogText(Hex("AA5506C0025EA1C7")), "\r\nAA 55 06 C0 02 5E A1 C7 ");
  const QByteArray digits = FrameLogText(Answer(5, 6, 5, QByteArray(13, '\0')).Bytes());
  EXPECT_EQ(digits.count("\r\n"), 2) << "21 bytes: the last one stands alone";
  EXPECT_EQ(FrameLogText(Answer(5, 6, 5, QByteArray(12, '\0')).Bytes()).count("\r\n"), 1);
  EXPECT_EQ(FrameLogText(Answer(5, 6, 5, Hex("AA55")).Bytes()).count("\r\nAA 55"), 2);
}

TEST(Questions, AreTheFramesThatChangeNothing) {
  const auto isQuestion = [](int group, int command, const QByteArray& data = {}) {
    return IsQuestion({5, group, command, 161, data});
  };
  EXPECT_TRUE(isQuestion(6, 0x86));
  EXPECT_TRUE(isQuestion(4, 0x19));
  EXPECT_TRUE(isQuestion(0xC0, 0x70, Hex("B0C0C205")));
  EXPECT_FALSE(isQuestion(0xC0, 0x70, Hex("B0C0CC01"))) << "a damper command passed on";
  EXPECT_FALSE(isQuestion(4, 0x05));
  EXPECT_FALSE(isQuestion(4, 0x85));
  EXPECT_FALSE(isQuestion(8, 0xD1));
  EXPECT_FALSE(isQuestion(0xE0, 0x22, Hex("0203"))) << "else the next reading is of another register";
}

using ReceiveTest = BusTest;

// A mobile converter may bring a long frame in pieces, with any pause between them.
TEST_F(ReceiveTest, AFrameMayComeInPiecesAndABrokenOneGivesWayToTheNext) {
  ConnectTo("5");
  QList<Address> senders;
  QObject listener;
  QObject::connect(&OnBus(), &BusEvents::FrameHeard, &listener,
                   [&](const Frame& frame) { senders.append(frame.sender); });
  Bring(Hex("AA5586") + fromFive + Hex("AA5586") + fromSix);
  Elapse(100);
  EXPECT_EQ(senders, (QList<Address>{5, 6}));
  Bring(fromFive.left(4));
  Elapse(3000);
  Bring(fromFive.mid(4));
  EXPECT_EQ(senders, (QList<Address>{5, 6, 5}));
  Bring(fromSix.left(8));
  Elapse(3000);
  Bring(fromFive.left(6));
  Elapse(3000);
  Bring(fromFive.mid(6));
  EXPECT_EQ(senders, (QList<Address>{5, 6, 5, 5}));
}

// Filled up with the next one, it would have a good checksum once in 256 times, and hold a device's wrong
// bytes.
TEST_F(ReceiveTest, AFrameThatHasLostAByteIsNotFilledUpWithTheNextOne) {
  ConnectTo("5");
  QObject listener;
  int wrong = 0, right = 0;
  QRandomGenerator any(1);
  for (int i = 0; i < 2000; ++i) {
    QByteArray block(28, '\0');
    for (char& byte : block) byte = static_cast<char>(any.bounded(256));
    const Frame next = Answer(5, 4, 0x50, block);
    const auto heard = QObject::connect(&OnBus(), &BusEvents::FrameHeard, &listener,
                                        [&](const Frame& frame) { frame == next ? ++right : ++wrong; });
    Bring(Answer(6, 4, 0x50, block).Bytes().remove(10 + i % 20, 1));
    Elapse(500);
    Bring(next.Bytes());
    Elapse(500);
    QObject::disconnect(heard);
  }
  EXPECT_EQ(wrong, 0);
  EXPECT_EQ(right, 2000);
}

using SendTest = BusTest;

TEST_F(SendTest, OneFrameLeavesEachHalfSecondTheHighQueueFirst) {
  ConnectTo("5");
  const qint64 start = Clock::Milliseconds();
  SendBusMessage(Low, 1, 3, 0x01);
  SendBusMessage(Low, 2, 3, 0x02);
  SendBusMessage(High, 3, 3, 0x03);
  Elapse(700);
  Say(Answer(9, 3, 0));  // starts the half second anew
  Elapse(1000);
  ASSERT_EQ(sent.size(), 3);
  EXPECT_EQ(sent[1].time - start, 1200);
  EXPECT_EQ(TakeSent(), (QStringList{"3:03/03", "1:03/01", "2:03/02"}));
  EXPECT_TRUE(FileText("log.txt").startsWith("\nAA 55 06 03 03 03 A1 B0 \nAA 55 06 A1 03 00 09 B3 "))
      << FileText("log.txt").toStdString();
}

// It hears nothing meanwhile. A lost question is asked again, but a command goes unheard without a word.
TEST_F(SendTest, WhatIsMeantForAUnitThatStartsAnewWaitsAndACommandLonger) {
  ConnectTo("5");
  BusBusy.Hold();  // no polls
  const Frame reset{5, 5, 0xF0}, question{5, 6, 0x86}, command{5, 8, 0xD0};
  const struct {
    QList<Frame> frames;
    int seconds;  // until the first of them leaves
  } cases[] = {{{question}, 9}, {{command, question}, 10}, {{question, command}, 10}};
  for (const auto& [frames, seconds] : cases) {
    Elapse(20'000);
    sent.clear();
    for (const Frame& frame : QList{reset} + frames) SendFrame(High, frame);
    Elapse(15'000);
    ASSERT_EQ(sent.size(), 1 + frames.size());
    EXPECT_NEAR(sent[1].time - sent[0].time, seconds * 1000, 500);
    for (int i = 0; i < frames.size(); ++i) EXPECT_EQ(sent[1 + i].frame, frames[i]) << "in their order";
  }
}

TEST_F(SendTest, DroppedQuestionsLeaveTheCommandsThatWait) {
  ConnectTo("5");
  SendBusMessage(High, 5, 4, 0x14);
  SendBusMessage(High, 5, 4, 0x04, QByteArray(27, 'b'));
  SendBusMessage(High, 5, 6, 0x86);
  DropHighQuestions();
  EXPECT_EQ(WaitingFrames(High), 1);
  Elapse(1500);
  EXPECT_EQ(sent.size(), 1);
  EXPECT_EQ(sent.first().frame.command, 0x04);
}

TEST_F(SendTest, AFullQueueSaysSoAndLosesAllThatWaits) {
  ConnectTo("5");
  for (int i = 0; i < 100; ++i) EXPECT_TRUE(SendBusMessage(Low, 5, 6, 0x86));
  EXPECT_EQ(WaitingFrames(Low), 100);
  EXPECT_FALSE(SendBusMessage(Low, 5, 6, 0x86));
  EXPECT_EQ(WaitingFrames(Low), 0);
  Elapse(0);
  EXPECT_EQ(dialogs.AskedTexts(),
            QStringList{"Low Message queue overflow. All messages in the queue will be deleted"});
}

TEST_F(SendTest, RefusesWhatNoFrameCanHold) {
  ConnectTo("5");
  EXPECT_TRUE(SendBusMessage(High, 5, 6, 0x86, QByteArray(249, 'x')));
  EXPECT_FALSE(SendBusMessage(High, 5, 6, 0x86, QByteArray(250, 'x')));
  EXPECT_EQ(WaitingFrames(High), 1);
}
