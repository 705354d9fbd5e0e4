// A unit whose parameters have been read, and what its diagrams say.
#pragma once

#include "core/device_types.h"
#include "staging/diagrams.h"
#include "tests/equipment/equipment_support.h"

class StagingTest : public EquipmentTest {
 protected:
  static void Store(int type, const char* version, int compressors) {
    EquipmentTest::Store(type, version);
    EquipmentConfigReply[Unit][1] = quint8(((1 << compressors) - 1) << 4);
  }
  // The kind is 0 for electric heat, 1 and 2 for heat pumps, 3 for gas.
  static void StoreNTC(int kind, int coolStages, int heatStages) {
    EquipmentTest::Store(NTCType, "1.05");
    UnitStatusTable[Unit][0] = quint8(kind | coolStages << 2 | heatStages << 4);
  }
  static void SetValues(std::initializer_list<std::pair<OrvaNumber, double>> values) {
    for (const auto& [number, value] : values) SetValue(number, value);
  }
  void Draw(Diagram (*make)(const StagedUnit&)) { diagram = make(StagedUnit(Unit)); }

  // "1800+480 - ...": top and height, column by column.
  QString Bars(int frame) const {
    QStringList bars;
    for (const StageColumn& column : diagram.frames.at(frame).columns)
      bars << (column.bar ? QString("%1+%2").arg(column.bar->top).arg(column.bar->height) : "-");
    return bars.join(' ');
  }
  // With the tooltip behind a bar. "absent" when there is no such label.
  QString Says(const QString& name) const {
    QList<DiagramText> texts = diagram.texts;
    for (const DiagramFrame& frame : diagram.frames) texts << frame.texts;
    for (const DiagramText& text : texts)
      if (text.name == name) return text.caption + (text.toolTip.isEmpty() ? "" : '|' + text.toolTip);
    return "absent";
  }
  void ExpectTexts(std::initializer_list<std::pair<const char*, const char*>> texts) const {
    for (const auto& [name, says] : texts) EXPECT_EQ(Says(name), says) << name;
  }

  static constexpr int Cooling = 0, Heating = 1;
  Diagram diagram;
};
