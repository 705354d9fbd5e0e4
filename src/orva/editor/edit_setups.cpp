#include "orva/editor/edit_setups.h"

namespace {

using enum OptionDialogKind;

const VersionRange Any, Below303{"", FirstWith::RevisedBlocks}, From303{FirstWith::RevisedBlocks};
const VersionRange Below500{"", FirstWith::Blocks0To9}, From500{FirstWith::Blocks0To9};
const VersionRange From303Below500{From303.from, Below500.below};

constexpr CountReading Volts{'R', 2}, Ppm{'I'}, Percent{'P'}, Milliamps{'J'}, Seconds{'A'}, Minutes{'D'},
    Outdoor{'Y'}, OutdoorSpan{'O'}, Duct{'N', 2}, HalfDuct{'N', 2, 2}, QuarterDuct{'N', 2, 4},
    Building{'M', 2}, BuildingSpan{'L', 2};

const Limit Min = TableMinimum(), Max = TableMaximum();

EditSetup Counts(OrvaNumber number, const QList<CountReading>& readings, const VersionRange& versions = Any) {
  return {.number = number, .versions = versions, .readings = readings};
}

EditSetup Options(OrvaNumber number, OptionDialogKind dialog) {
  return {.number = number, .versions = From500, .dialog = dialog};
}

// Set points, lockouts and differentials that must stay in order with their neighbours.
QList<EditSetup> RooftopLimits() {
  const Limit highestLockout = Fixed(80);
  const Limit changeover = Whole({6, 15});
  const Limit deadbands = Higher(Exact({6, 7}) + Exact({6, 8}), Min);
  const Limit setpointGap = Lower(Exact({6, 4}) - Exact({6, 2}), Exact({6, 5}) - Exact({6, 3}));
  return {
      {{1, 7}, Below303, Min, Whole({1, 8})},
      {{1, 8}, Below303, Whole({1, 7}), Max},
      {{1, 6}, From303, Min, Whole({1, 7})},
      {{1, 7}, From303, Whole({1, 6}), Max},
      {{1, 8}, From303, Min, Whole({1, 9})},
      {{1, 9}, From303, Whole({1, 8}), Max},
      {{1, 18}, From303Below500, Quarters({6, 10}), Exact({1, 19})},
      {{1, 19}, From303Below500, Exact({1, 18}), Max},
      {{1, 18}, From500, Quarters({6, 10}), Whole({1, 19}), true},
      {{1, 19}, From500, Whole({1, 18}), Max, true},

      {{4, 7}, Below303, Min, Whole({4, 8})},
      {{4, 8}, Below303, Whole({4, 7}), Max},
      {{4, 6}, From303, Min, Whole({4, 7})},
      {{4, 7}, From303, Whole({4, 6}), Max},
      {{4, 9}, From303Below500, Whole({4, 8}), Max},
      {{4, 10}, From303Below500, Whole({4, 9}), Max},
      {{4, 8}, From500, Min, highestLockout},
      {{4, 9}, From500, Whole({4, 8}), highestLockout},
      {{4, 10}, From500, Whole({4, 9}), highestLockout},
      {{4, 11}, From303, Whole({4, 10}), Max},

      {{6, 2}, Any, Min, Whole({6, 4}) - changeover},
      {{6, 3}, Any, Min, Whole({6, 5}) - changeover},
      {{6, 4}, Any, Whole({6, 2}) + changeover, Max},
      {{6, 5}, Any, Whole({6, 3}) + changeover, Max},
      {{6, 7}, Any, Min, Lower(Exact({6, 15}) - Exact({6, 8}), Max)},
      {{6, 8}, Any, Min, Lower(Exact({6, 15}) - Exact({6, 7}), Max)},
      {{6, 9}, Any, Min, Exact({6, 11})},
      {{6, 10}, Any, Min, FirstKnown(Quarters({1, 18}), Exact({6, 12}))},  // only a heat pump has block 1
      {{6, 11}, Any, Exact({6, 9}), Max},
      {{6, 12}, Any, Exact({6, 10}), Exact({6, 13})},
      {{6, 13}, Any, Exact({6, 12}), Exact({6, 14})},
      {{6, 14}, Any, Exact({6, 13}), Max},
      {{6, 15}, Below500, deadbands, Lower(setpointGap, Max)},
      {{6, 15}, From500, deadbands, Fixed(10)},
  };
}

QList<EditSetup> ThermostatLimits() {
  const Limit heating = Fixed(100) - Quarters({BlockA1, 1}), cooling = Fixed(100) - Quarters({BlockA2, 1});
  const Limit heatingDeadband = Quarters({BlockA1, 4}), coolingDeadband = Quarters({BlockA2, 5});
  const Limit changeover = Quarters({BlockA4, 3});
  return {
      {{BlockA1, 1}, Any, Min, RoundedDown(cooling) - Nearest(changeover)},
      {{BlockA1, 2}, Any, Min, Exact({BlockA1, 3})},
      {{BlockA1, 3}, Any, Exact({BlockA1, 2}), Max},
      {{BlockA1, 4}, Any, Min, Lower(changeover - coolingDeadband, Max)},
      {{BlockA2, 1}, Any, RoundedDown(heating) + Nearest(changeover), Max},
      {{BlockA2, 2}, Any, Min, Exact({BlockA2, 3})},
      {{BlockA2, 3}, Any, Exact({BlockA2, 2}), Exact({BlockA2, 4})},
      {{BlockA2, 4}, Any, Exact({BlockA2, 3}), Max},
      {{BlockA2, 5}, Any, Min, Lower(changeover - heatingDeadband, Max)},
      {{BlockA4, 3}, Any, heatingDeadband + coolingDeadband, Lower(cooling - heating, Max)},
  };
}

QList<EditSetup> CountsAndOptions() {
  const QList<CountReading> supply = {Duct, HalfDuct, QuarterDuct, Percent};
  const QList<CountReading> outputSetpoint = {Volts, Ppm, Percent, Outdoor, Building, Duct};
  const QList<CountReading> outputDeadband = {Volts, Ppm, Percent, OutdoorSpan, Minutes, BuildingSpan, Duct};
  const QList<CountReading> exhaustSetpoint = {Volts, Building, Percent};
  const QList<CountReading> generalSetpoint = {Volts, Building, Duct, Percent};
  return {
      Options({0, 1}, SupplyVAV),
      Counts({0, 2}, supply),
      Counts({0, 3}, supply),
      Counts({0, 4}, supply),
      Counts({0, 5}, supply),
      Counts({0, 14}, supply),
      Counts({0, 15}, supply),
      Counts({0, 16}, supply),
      Options({0, 23}, DigitalOutput),
      Counts({0, 24}, outputSetpoint),
      Counts({0, 25}, outputDeadband),

      Options({3, 21}, DigitalOutput),
      Counts({3, 22}, outputSetpoint, From500),
      Counts({3, 23}, {Volts, Ppm, Percent, Outdoor, Minutes, BuildingSpan, Duct}, From500),

      Counts({5, 17}, {Ppm, Volts}, From500),
      Counts({5, 18}, {Ppm, Volts}, From500),
      Options({5, 27}, SignalSources),

      Counts({6, 26}, {Milliamps, Outdoor}),

      Options({7, 22}, DigitalOutput),
      Counts({7, 23}, {Ppm, Percent, Outdoor}),
      Counts({7, 24}, {Ppm, Percent, OutdoorSpan, Minutes}),

      Options({8, 16}, ExhaustFan),
      Counts({8, 19}, exhaustSetpoint),
      Counts({8, 20}, exhaustSetpoint),
      Counts({8, 21}, {Percent, BuildingSpan}),
      Counts({8, 22}, {Percent, Seconds}),
      Counts({8, 23}, exhaustSetpoint),
      Counts({8, 24}, {Percent, BuildingSpan}),
      Counts({8, 25}, {Seconds}),

      Counts({9, 2}, generalSetpoint),
      Counts({9, 3}, generalSetpoint),
      Counts({9, 13}, generalSetpoint),
      Counts({9, 14}, generalSetpoint),
      Options({9, 23}, DigitalOutput),
      Counts({9, 24}, {Volts, Ppm, Percent, Outdoor, BuildingSpan, Duct}),
      Counts({9, 25}, outputDeadband),

      {.number = {SensorBlock, 1}, .dialog = OfSensor},  // display options
      {.number = {SensorBlock, 2}, .dialog = OfSensor},  // backlight
  };
}

}  // namespace

const EditSetup& EditSetupOf(OrvaNumber number, const QString& version) {
  static const QList<EditSetup> setups = RooftopLimits() + ThermostatLimits() + CountsAndOptions();
  static const EditSetup standard;
  for (const EditSetup& setup : setups)
    if (setup.number == number && setup.versions.Holds(version)) return setup;
  return standard;
}

BlockMessages MessagesOfBlock(int block) {
  if (IsZoneDeviceBlock(block)) {
    const QString device = block == SensorBlock ? "Comfort Sensor Parameters." : "Zone Link Parameters.";
    return {device, device, device};
  }
  const QString subject = block == BlockA4 ? "System" : OrvaBlockSubject(block);
  const QString plain = subject + " Parameters.", ofBlock = subject + " Block Parameters.";
  const QString shown = block == 2 ? "Heating Block Paramters." : block == 3 ? ofBlock : plain;
  return {shown, block >= 1 && block <= 5 ? ofBlock : plain, ofBlock};
}
