// The expansion boards of a rooftop controller: which it has, what they measure, how their inputs read.
#pragma once

#include <array>

#include "simulator/device.h"
#include "simulator/network_file.h"
#include "simulator/reported_bytes.h"

class ExpansionBoards {
 public:
  explicit ExpansionBoards(const DeviceDescription& description);

  std::optional<Message> Answer(const Message& message);
  void Measure(bool blowerOn);
  void TestOutput(const Message& message);
  void EndTest();
  std::optional<int> ForcedGasValve() const { return gasValve_; }
  bool Has(ExpansionBoard board) const { return records_.contains(board); }
  ReportedBytes& Record(ExpansionBoard board) { return records_[board]; }

 private:
  struct Record12 : ReportedBytes {
    Record12() : ReportedBytes(12) { Put(0, 12); }
  };
  QByteArray codes_;
  QMap<ExpansionBoard, Record12> records_;  // in the order in which a unit reports them
  QByteArray conversions_ = QByteArray(122, '\0');
  // What a test holds: the modulating gas valve in percent, the two outputs of the VAV board in volts.
  std::optional<int> gasValve_;
  std::array<std::optional<double>, 2> vavOutputs_;
};
